/*
 * Plays moves at a small table and checks who is hit, for how much, and what the result reports. A
 * test seats fighters, gives them stances, chances or perks, builds a move or takes one from the
 * balancing data, and hands it to the table with actor and target. A plain blow costs 21 of 100
 * health, so 79 is the reading after one hit and 58 after a doubled one. When the result carries a
 * QuicktimeAction, the blow waits until that is invoked with whether the player tapped in time.
 */
using ORV.Combat;
using ORV.Objectives.Events;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.CombatEffectType;
using static ORV.Tests.Battle.Table;

namespace ORV.Tests.Battle;

/// <summary>What a move does, and to whom.</summary>
public sealed class BlowTests : IDisposable
{
    private readonly Table _table = new();

    private CombatParticipant Player => _table.Player;

    public void Dispose() => _table.Dispose();

    /// <summary>
    /// Damage is multiplied before it is added to, even though the row lists the addition first: 21
    /// × 0.5 + 8 = 18.5, cut to 18, where adding first would give 14. A result other than zero
    /// counts for at least one point either way, so 0.21 becomes 1 and -0.21 heals by 1, while a
    /// multiplier of exactly 0 does nothing.
    /// </summary>
    [Theory]
    [InlineData("", 21)]
    [InlineData("AttackAdditional=5 AttackMultiplier=2", 126)]
    [InlineData("AttackMultiplier=1.25", 34)]
    [InlineData("DamageAdditional=8 DamageMultiplier=0.5", 18)]
    [InlineData("DamageMultiplier=0.01", 1)]
    [InlineData("DamageMultiplier=-0.01", -1)]
    [InlineData("DamageMultiplier=0", 0)]
    public void EffectsChangeTheDamageInTheirOwnOrder(string effects, int damage)
    {
        var enemy = _table.Enemy(kind => kind.HitPoints = 500);
        // Below the maximum, so that a negative blow has room to heal, and high enough to survive
        // 126.
        enemy.Health = 400;
        var parsed = effects.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(effect => effect.Split('='));

        _table.Play(Player,
            Move(CombatTarget.Enemy, [.. parsed.Select(part => Effect(Enum.Parse<CombatEffectType>(part[0]), part[1]))]), enemy);

        // The model's tally has to match the health lost, even when that is negative.
        Assert.Equal((damage, damage), (400 - enemy.Health, _table.Model.DamageDealt));
    }

    [Fact]
    public void AfterTwoMinutesEveryBlowHurtsMore()
    {
        var enemy = _table.Enemy();
        // Together the ticks make 120.5 seconds, just past the two minutes. The blow then costs 31
        // instead of 21.
        _table.Rules.TickDoomTimer(120);
        _table.Rules.TickDoomTimer(0.5f);

        _table.Play(enemy, Move(CombatTarget.Enemy), Player);

        Assert.Equal(100 - 31, Player.Health);
    }

    [Theory]
    [InlineData(true, 58)]
    [InlineData(false, 79)]
    public void ACriticalHitWaitsForThePlayersTapAndThenCountsForAllTargets(bool tapped, int health)
    {
        var (first, second) = (_table.Enemy(), _table.Enemy());
        Player.Model.AttributeCurrent.Crit = 100;

        var result = _table.Play(Player, Move(CombatTarget.Enemies), first);
        // Nothing is lost while the ring is open, not even by the enemy that was aimed at.
        Assert.Equal(100, first.Health);
        result.QuicktimeAction!(tapped);

        // One tap decides for both targets: in time it costs each of them 42, otherwise the plain
        // 21. HasCrit is read only now, because it follows the tap and not the roll.
        Assert.Equal((health, health, tapped), (first.Health, second.Health, result.HasCrit));
    }

    [Fact]
    public void ACriticalHitThatIsDodgedBringsNoRing()
    {
        var enemy = _table.Enemy();
        // Both chances are certain, and the dodge wins. A ring would offer a bonus on a blow that
        // does no damage.
        Player.Model.AttributeCurrent.Crit = enemy.Model.AttributeCurrent.Dodge = 100;

        var result = _table.Play(Player, Move(CombatTarget.Enemy), enemy);

        Assert.Equal((null, 100), (result.QuicktimeAction, enemy.Health));
    }

    [Fact]
    public void ABlowThatIsBlockedAnywayBringsNoRing()
    {
        var enemy = _table.Enemy();
        Player.Model.AttributeCurrent.Crit = Player.Model.AttributeCurrent.Dodge = 100;
        Put(Player, CombatStance.Invincible);
        Put(enemy, CombatStance.Invincible);

        // Both kinds of ring are tried: the player's blow could ask for a critical tap, the
        // enemy's for a dodge. Behind a guard neither tap would change anything.
        Assert.Null(_table.Play(Player, Move(CombatTarget.Enemy), enemy).QuicktimeAction);
        Assert.Null(_table.Play(enemy, Move(CombatTarget.Enemy), Player).QuicktimeAction);
    }

    [Fact]
    public void FlamesAreHeavyAndBringNoRingAndOnlyAGuardKeepsThemOut()
    {
        var (enemy, pet) = (_table.Enemy(), _table.Pet());
        var flames = _table.Rig.Get<BalancingService>().GetCombatActionDefinition("FireBreath");
        // A certain dodge brings a ring for an ordinary blow, so its absence here is down to the
        // move itself.
        Player.Model.AttributeCurrent.Dodge = 100;
        Put(pet, CombatStance.Invincible);
        int healthOfPet = pet.Health;

        var result = _table.Play(enemy, flames, Player);

        Assert.Equal((true, null), (HeavyBlow.IsHeavy(flames), result.QuicktimeAction));
        // The player's loss is left open, as the strength of the move comes from the balancing
        // data.
        Assert.Equal((true, healthOfPet), (Player.Health < 100, pet.Health));
    }

    [Theory]
    [InlineData("FireBreath")]
    [InlineData("Embers")]
    [InlineData("VenomCloud")]
    [InlineData("Rampage")]
    public void AGuardSaysThatItHasKeptOutWhatNoRingWardsOff(string move)
    {
        var enemy = _table.Enemy();
        Put(Player, CombatStance.Invincible);

        var result = _table.Play(enemy, _table.Rig.Get<BalancingService>().GetCombatActionDefinition(move), Player);

        // The list is compared as a whole, so the block has to be the sole effect. Anything else
        // the move brought along would fail the test too.
        Assert.Equal([new CombatEffectDamage(Player, 0, Crit: false, Block: true, Dodged: false)], result.Effects);
    }

    [Theory]
    [InlineData(true, 100)]
    [InlineData(false, 79)]
    public void ABlowThatCouldBeDodgedOnlyGrazes(bool tapped, int health)
    {
        var enemy = _table.Enemy(kind => kind.InjuryChance = 99);
        Player.Model.AttributeCurrent.Dodge = 100;
        // A missed tap costs only 21, although the multiplier of 2 would make a full hit 42, and
        // the stun stays away. With an injury chance of 99, a low chance cannot be what kept it
        // off.
        var move = Move(CombatTarget.Enemy, Effect(DamageMultiplier, "2"), Effect(Stance, "stance_Stunned"));

        _table.Play(enemy, move, Player).QuicktimeAction!(tapped);

        Assert.Equal((health, false), (Player.Health, Player.Stance.Has(CombatStance.Stunned)));
    }

    /// <summary>
    /// The attacker's InjuryChance is also the chance for the effects of its move. As 11 lands and
    /// 10 does not, the roll here is 10 and has to be strictly below the chance. At 99 only the
    /// guard can be the reason, and it keeps health at 100 as well.
    /// </summary>
    [Theory]
    [InlineData(11, false, true)]
    [InlineData(10, false, false)]
    [InlineData(99, true, false)]
    public void AnEffectLandsOnAnOpponentWhoRollsBelowTheChanceAndIsNotInvincible(int chance, bool invincible, bool lands)
    {
        var enemy = _table.Enemy(kind => kind.InjuryChance = chance);
        if (invincible)
            Put(Player, CombatStance.Invincible);

        _table.Play(enemy, Move(CombatTarget.Enemy, Effect(Buff, "buff_combat_Poison")), Player);

        Assert.Equal((lands, invincible ? 100 : 79), (Player.Model.CombatBuffs.ContainsKey("buff_combat_Poison"), Player.Health));
    }

    [Theory]
    [InlineData(false, 100, 1)]
    [InlineData(true, 79, 0)]
    public void TheTurnaboutPerkHealsFromABlowAndSparesItsBannerWhereNothingLands(bool invincible, int health, int banners)
    {
        var perk = _table.Rig.Models.Get<BalancingModel>().Perks.Values.First(perk => perk.Perk == PerkType.InverseDamage);
        _table.Rig.Models.Get<CharacterModel>().Perks[perk.Perk] = new() { Definition = perk, Chance = 100 };
        var triggered = _table.Rig.Record<PerkTriggeredEvent>();
        // Leaves room for the heal: the 21 of the blow are added instead of taken, 79 + 21 = 100.
        // Behind the guard there is nothing to turn around, so health stays at 79 and no event is
        // published.
        Player.Health = 79;
        if (invincible)
            Put(Player, CombatStance.Invincible);

        _table.Play(_table.Enemy(), Move(CombatTarget.Enemy), Player);

        Assert.Equal((health, banners), (Player.Health, triggered.Count));
    }

    [Theory]
    [InlineData(false, 0, 1)]
    [InlineData(true, 0, 0)]
    [InlineData(false, 100, 0)]
    public void OnlyABlowThatCostsHealthIsReportedAsDamage(bool invincible, int chanceToHeal, int reports)
    {
        var perk = _table.Rig.Models.Get<BalancingModel>().Perks.Values.First(perk => perk.Perk == PerkType.InverseDamage);
        // The perk is owned in each row and only its chance varies. At 100 the blow heals and must
        // not be reported as damage; at 0 it stays an ordinary blow, which is reported unless the
        // guard stops it.
        _table.Rig.Models.Get<CharacterModel>().Perks[perk.Perk] = new() { Definition = perk, Chance = chanceToHeal };
        var reported = _table.Rig.Record<PlayerReceivedDamageEvent>();
        if (invincible)
            Put(Player, CombatStance.Invincible);

        _table.Play(_table.Enemy(), Move(CombatTarget.Enemy), Player);

        Assert.Equal(reports, reported.Count);
    }

    [Fact]
    public void NoGuardIsSeenToBlockAFriendsHelp()
    {
        Put(Player, CombatStance.Invincible);

        // The player is both actor and target, with her guard up. The multiplier of 0 leaves the
        // buff as the only thing the cry does.
        var cry = Move(CombatTarget.Party, Effect(DamageMultiplier, "0"), Effect(Buff, "buff_combat_Fury"));
        var result = _table.Play(Player, cry, Player);

        Assert.DoesNotContain(result.Effects, effect => effect is CombatEffectDamage { Block: true });
        Assert.Contains(result.Effects, effect => effect is CombatEffectBuff);
    }

    [Fact]
    public void ABlowAtSomebodyHiddenIsSeenToMiss()
    {
        var enemy = _table.Enemy();
        Put(enemy, CombatStance.Invisible);

        var result = _table.Play(Player, Move(CombatTarget.Enemy), enemy);

        // Hiding is reported as a dodge and not as a block, and the miss is the only effect that
        // comes back.
        Assert.Equal(new CombatEffectDamage(enemy, 0, Crit: false, Block: false, Dodged: true), Assert.Single(result.Effects));
        Assert.Equal(100, enemy.Health);
    }

    [Fact]
    public void WhoeverTauntsDrawsTheAttackerNotOnlyTheBlow()
    {
        var (enemy, pet) = (_table.Enemy(), _table.Pet());
        Put(pet, CombatStance.Taunt);

        var result = _table.Play(enemy, Move(CombatTarget.Enemy), Player);

        // The action's own Target is changed, so whatever reads it afterwards follows the blow to
        // the pet.
        Assert.Equal((pet, 100), (result.Action.Target, Player.Health));
    }

    [Fact]
    public void AConfusedEnemysCryWoundsNobody()
    {
        var enemy = _table.Enemy();
        Put(enemy, CombatStance.Confused);
        const int Opponents = 0, OwnSide = 1;
        // The queued choices decide where confusion sends the cry. Even when it is turned on the
        // opponents, a multiplier of 0 must cost nothing, not the minimum of one point.
        _table.Dice.Choices.Enqueue(Opponents);
        _table.Dice.Choices.Enqueue(OwnSide);

        _table.Play(enemy, Move(CombatTarget.Party, Effect(DamageMultiplier, "0")), Player);

        Assert.Equal(100, Player.Health);
    }

    [Fact]
    public void AConfusedEnemyWhoDodgesHisOwnBlowBringsNoRing()
    {
        var enemy = _table.Enemy();
        Put(enemy, CombatStance.Confused);
        enemy.Model.AttributeCurrent.Dodge = 100;
        _table.Enemy();
        // The choice is an index into the participants, here that of the confused enemy himself.
        // The ring is for the player's own dodges, so his is settled without a tap and nobody is
        // hurt.
        _table.Dice.Choices.Enqueue(_table.Model.Participants.IndexOf(enemy));

        var result = _table.Play(enemy, Move(CombatTarget.Enemy), Player);

        Assert.Equal((null, 100, 100), (result.QuicktimeAction, enemy.Health, Player.Health));
    }

    [Fact]
    public void WhoeverIsConfusedGetsNoRingToHitHerselfHarder()
    {
        var enemy = _table.Enemy();
        Player.Model.AttributeCurrent.Crit = 100;
        Put(Player, CombatStance.Confused);
        // Turns the blow back on the player. Her certain critical hit would otherwise bring a
        // ring; here it is left out and she takes the plain 21.
        _table.Dice.Choices.Enqueue(_table.Model.Participants.IndexOf(Player));

        var result = _table.Play(Player, Move(CombatTarget.Enemy), enemy);

        Assert.Equal((null, 79), (result.QuicktimeAction, Player.Health));
    }

    [Fact]
    public void CleansingEndsOnlyWhatHarms()
    {
        // Keeps both moves from wounding the player, so that only buffs and stances are at work.
        var none = Effect(DamageMultiplier, "0");
        var afflictions = Move(CombatTarget.Self, none, Effect(Buff, "buff_combat_Poison"), Effect(Buff, "buff_combat_Fury"),
            Effect(Stance, "stance_Winded"), Effect(Stance, "stance_Taunting"));
        _table.Play(Player, afflictions, Player);

        // One removal covers buffs and stances alike: the poison and the winded stance go, while
        // fury and the taunt stay.
        _table.Play(Player, Move(CombatTarget.Self, none, Effect(BuffRemove, "debuff")), Player);

        Assert.Equal(["buff_combat_Fury"], Player.Model.CombatBuffs.Keys);
        Assert.Equal((false, true), (Player.Stance.Has(CombatStance.ExhaustedS), Player.Stance.Has(CombatStance.Taunt)));
    }

    [Theory]
    [InlineData(DamageMultiplier)]
    [InlineData(Initiative)]
    [InlineData(Stance)]
    [InlineData(Buff)]
    public void AnEffectThatMakesNoSenseIsLeftOut(CombatEffectType type)
    {
        var enemy = _table.Enemy();

        var result = _table.Play(Player, Move(CombatTarget.Enemy, Effect(type, "nonsense")), enemy);

        // The effect that cannot be read is dropped and its value named in one error, while the
        // rest of the move goes on. The blow still costs 21 and is the only effect reported, even
        // when the multiplier was the part dropped.
        Assert.Equal((79, 1), (enemy.Health, result.Effects.Count));
        Assert.Contains("nonsense", Assert.Single(_table.Rig.TakeErrors()));
    }

    [Fact]
    public void ABlowThatFollowsABurnIsSeenInFull()
    {
        var enemy = _table.Enemy();
        var burn = _table.Rig.Get<BalancingService>().GetBuffDefinition("buff_injury_Burn")!;
        _table.Rig.Get<BuffService>().ObtainBuff(enemy.Model, burn);

        _table.Play(Player, Move(CombatTarget.Enemy), enemy);

        // The burn shifts health by its MaxHitpoints modifier before the blow falls, so the
        // expected value reads that from the definition. The full 21 come off on top of it.
        Assert.Equal(100 + burn.Modifier.MaxHitpoints - 21, enemy.Health);
    }

    [Fact]
    public void AnInjuryThreatensEverybodyInTheArenaAndReachesTheServer()
    {
        var enemy = _table.Enemy(kind => (kind.InjuryBuff, kind.InjuryChance) = ("buff_injury_Cut", 11));
        // Sits out, and so has to be missing from the injured below, although the attacker itself
        // is among them.
        _table.Enemy().IsCurrentlyParticipating = false;

        var result = _table.Play(enemy, Move(CombatTarget.Enemy), Player);

        Assert.Equal([Player, enemy], result.Effects.OfType<CombatEffectBuff>().Select(injury => injury.Target));
        // Two fighters are injured, yet exactly one request to this path is expected.
        Assert.Single(_table.Rig.Settle().Line.Paths, "/buff/receive");
    }

    /// <summary>
    /// Each digit in reached is a seat: 0 the player, 1 the chosen enemy, 2 another, 3 one who sits
    /// out. A taunt on 2 draws the blow away from 1. Hiding 1 leaves a single blow without a
    /// target, but not one at all enemies. Without a pet, a move for a friend finds nobody.
    /// Confusion turns the blow on the player and the party's help on the enemies, and a confused
    /// move for everybody reaches even seat 3. A bearer of -1 puts no stance on.
    /// </summary>
    [Theory]
    [InlineData(-1, -1, CombatTarget.Enemy, "1")]
    [InlineData(2, CombatStance.Taunt, CombatTarget.Enemy, "2")]
    [InlineData(1, CombatStance.Invisible, CombatTarget.Enemy, "")]
    [InlineData(1, CombatStance.Invisible, CombatTarget.Enemies, "12")]
    [InlineData(-1, -1, CombatTarget.Friend, "")]
    [InlineData(0, CombatStance.Confused, CombatTarget.Enemy, "0")]
    [InlineData(0, CombatStance.Confused, CombatTarget.Party, "12")]
    [InlineData(0, CombatStance.Confused, CombatTarget.Everybody, "0123")]
    public void StancesTurnAMoveOfThePlayerAside(int bearer, int stance, CombatTarget kind, string reached)
    {
        var (chosen, _) = (_table.Enemy(), _table.Enemy());
        _table.Enemy().IsCurrentlyParticipating = false;
        var everybody = _table.Model.Participants;
        if (bearer >= 0)
            Put(everybody[bearer], stance);

        var targets = _table.Rig.Get<CombatTargetingService>()
            .GetTargets(new CombatAction { Actor = Player, Target = chosen, Definition = Move(kind) }, CombatTarget.Default);

        Assert.Equal(reached, string.Concat(targets.Select(target => everybody.IndexOf(target))));
    }
}
