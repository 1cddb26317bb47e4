/*
 * Puts hazards under or away from the player, lets time pass and counts the strikes. One
 * EndModifierBlimpSessionAndShowEvent is taken as one strike; the constructor begins to record
 * them before a hazard exists, and the list grows as the rig runs. Tests may change a hazard's
 * definition once Hazard has returned, then move the player or the clock and compare strikes,
 * health, injuries and whether she takes orders. FightElsewhere imitates a battle by switching the
 * hazard off and on again.
 */
using ORV.Controller;
using ORV.Game.NPC;
using ORV.Hazards.Base;

namespace ORV.Tests.Figures;

/// <summary>When each kind of hazard strikes, and what a strike does.</summary>
public sealed class HazardTests : IDisposable
{
    private static readonly Vector3 Here = Vector3.Zero;
    private static readonly Vector3 Near = new(0, 0, 2.9f);
    private static readonly Vector3 Far = new(0, 0, 15);

    private readonly Clearing _clearing = new();
    private readonly List<EndModifierBlimpSessionAndShowEvent> _strikes;

    public HazardTests() => _strikes = _clearing.Rig.Record<EndModifierBlimpSessionAndShowEvent>();

    private bool TakesOrders => _clearing.Player.RequireComponent<CharacterInputController>().IsEnabled;

    public void Dispose() => _clearing.Dispose();

    [Theory]
    [InlineData("thornBush", 4, 1)]
    [InlineData("bearTrap", 4, 1)]
    [InlineData("spikeTrap", 4, 1)]
    [InlineData("bomb", 1.8f, 0)]
    [InlineData("bomb", 7, 1)]
    [InlineData("mushrooms", 0.8f, 0)]
    [InlineData("mushrooms", 5, 2)] // swells 1 s, bursts 2 s
    [InlineData("geyserSmall", 5.9f, 1)]
    [InlineData("geyserSmall", 9, 2)] // first within 2 s, then every 6
    [InlineData("puddle", 6, 2)]
    public void WhoStandsInAHazardIsStruckInItsRhythm(string kind, float seconds, int strikes)
    {
        int health = _clearing.Character.Health;
        var hazard = DefinitionOf(_clearing.Hazard(kind, Here));
        hazard.InjuryBuff = ""; // a burn would go on hurting

        _clearing.Pass(seconds);

        Assert.Equal(strikes, _strikes.Count);
        // Each strike costs the full Damage once: two from the mushrooms must leave health - 2 *
        // Damage, and no strike leaves it untouched.
        Assert.Equal(health - strikes * hazard.Damage, _clearing.Character.Health);
    }

    [Theory]
    [InlineData("quicksand")]
    [InlineData("lavaVent")]
    public void WhoWalksThroughWithoutLookingIsStruckOneTimeInThreeOrFour(string kind)
    {
        const int Walks = 40;
        // Without damage or injury the player outlasts all 40 walks, and the strike count is what
        // remains to be measured.
        var hazard = DefinitionOf(_clearing.Hazard(kind, Here));
        (hazard.Damage, hazard.InjuryBuff) = (0, "");

        for (int walk = 0; walk < Walks; walk++)
        {
            // Moves her from 4 m on one side to 4 m on the other, one frame's walk at a time, so
            // she is within reach for as long as a real walk would take.
            for (float way = 4; way > -4; way -= _clearing.Character.AttributeCurrent.WalkingSpeed * TestGame.FrameSeconds)
            {
                _clearing.Player.Position = _clearing.Start + way * Vector3.UnitZ;
                _clearing.Rig.Step();
            }
            _clearing.Pass(2.8f);
        }

        // The bounds are 8 and 20 strikes, with room on both sides of one in four (10) and one in
        // three (13).
        Assert.InRange(_strikes.Count, Walks / 5, Walks / 2);
    }

    [Fact]
    public void AGeyserStrikesOnlyAsItBeginsToErupt()
    {
        // She leaves before the geyser is made; otherwise it could strike her while the test waits
        // for the jet.
        _clearing.StandAt(Far);
        var geyser = _clearing.Hazard("geyserSmall", Here);
        var jet = geyser.Transform.Find("Jet")!;
        _clearing.Rig.PlayUntil(() => jet.GameObject.ActiveSelf);

        _clearing.StandAt(Here);
        _clearing.Pass(1.5f);

        Assert.Empty(_strikes);
        Assert.False(geyser.RequireComponent<BaseHazardBehaviour>().AOEWarning!.ActiveSelf);
    }

    [Theory]
    [InlineData("puddle")]
    [InlineData("quicksand")]
    public void GroundSparklesBeforeItStrikesAndIsUnmarkedAfterwards(string kind)
    {
        var warning = _clearing.Hazard(kind, Here).RequireComponent<BaseHazardBehaviour>().AOEWarning!;
        _clearing.Rig.PlayUntil(() => warning.Transform.Find("Step3")!.GameObject.ActiveInHierarchy);
        // Drops the strikes recorded up to the last step of the warning, so the single one found
        // below fell between that step and the warning's end.
        _strikes.Clear();

        _clearing.Rig.PlayUntil(() => !warning.ActiveSelf);

        Assert.Single(_strikes);
    }

    [Theory]
    [InlineData("thornBush")]
    [InlineData("bearTrap")]
    [InlineData("lavaVent")]
    [InlineData("quicksand")]
    public void AHazardWarnsWhoIsNearAndHurtsNobodyOutside(string kind)
    {
        var warning = _clearing.Hazard(kind, Here + Far).RequireComponent<BaseHazardBehaviour>().AOEWarning!;
        _clearing.Pass(1);
        Assert.False(warning.ActiveSelf);

        // The hazard lies 15 m out and she stands at 12.1, so 2.9 m part them: near enough for the
        // warning, too far for harm.
        _clearing.StandAt(Far - Near);
        _clearing.Rig.PlayUntil(() => warning.ActiveSelf);
        _clearing.Pass(8);

        Assert.Empty(_strikes);
    }

    [Fact]
    public void ABombSparesWhoRunsAndNeverGoesOffTwice()
    {
        var bomb = _clearing.Hazard("bomb", Here);
        _clearing.Pass(0.5f);
        _clearing.StandAt(Near);
        _clearing.Pass(2);
        // The hidden mesh shows that the bomb went off while she was away; without this check, an
        // empty strike list could mean a bomb that never burst.
        Assert.False(bomb.RequireComponent<BombBehaviour>().MeshRend.IsEnabled);

        FightElsewhere(bomb, Here);
        _clearing.Pass(3);

        Assert.Empty(_strikes);
    }

    [Fact]
    public void ATrapInjuresHoldsThePlayerForThreeSecondsAndIsSetAgainByABattle()
    {
        var trap = _clearing.Hazard("bearTrap", Here);
        _clearing.Pass(3);
        Assert.False(TakesOrders);
        Assert.Contains("buff_injury_Sprain", Injuries());
        _clearing.Pass(0.4f);
        Assert.True(TakesOrders);

        // Leaving and coming back must not spring the trap a second time; after the battle below,
        // the same two moves must.
        _clearing.StandAt(Near);
        _clearing.StandAt(Here);
        Assert.Single(_strikes);
        FightElsewhere(trap, Here);
        _clearing.StandAt(Near);
        _clearing.StandAt(Here);
        Assert.Equal(2, _strikes.Count);
    }

    [Theory]
    [InlineData("bearTrap")]
    [InlineData("spikeTrap")]
    [InlineData("thornBush")]
    public void WhoHasBeenStruckIsNotStruckAgainWhereSheStandsAfterABattle(string kind)
    {
        var trap = _clearing.Hazard(kind, Here);
        _clearing.Pass(1);

        FightElsewhere(trap, Here);
        _clearing.Pass(4);

        Assert.Single(_strikes);
    }

    [Fact]
    public void AResistedStrikeCostsNothing()
    {
        int health = _clearing.Character.Health;
        // Overrides the chance that Hazard has set. The trap lies at Near, so she is not in it yet
        // when the chance changes.
        DefinitionOf(_clearing.Hazard("bearTrap", Near)).InjuryChance = 0;

        _clearing.StandAt(Near);
        _clearing.Pass(1);

        Assert.Single(_strikes);
        Assert.Equal((health, true), (_clearing.Character.Health, TakesOrders));
        Assert.Empty(Injuries());
    }

    [Fact]
    public void AnUnknownInjuryIsLoggedAndTheStrikeStillEnds()
    {
        DefinitionOf(_clearing.Hazard("thornBush", Near)).InjuryBuff = "gout";

        _clearing.StandAt(Near);

        Assert.Contains("gout", Assert.Single(_clearing.Rig.TakeErrors()));
        Assert.Single(_strikes);
    }

    [Theory]
    [InlineData("geyserSmall")]
    [InlineData("puddle")]
    [InlineData("mushrooms")]
    [InlineData("snapVine")]
    public void APlayerWhoLeftDuringABattleIsNotStruckFromAfar(string kind)
    {
        var hazard = _clearing.Hazard(kind, Here);
        _clearing.Rig.Step(3);
        FightElsewhere(hazard, Far);
        // She stood in the hazard during the first frames. Strikes from then are dropped, and
        // injuries from then are kept as the mark to compare with.
        _strikes.Clear();
        var injuries = Injuries();

        _clearing.Pass(10);

        Assert.Empty(_strikes);
        Assert.Equal(injuries, Injuries());
    }

    [Fact]
    public void WhoHasFoughtInAPuddleHasTimeToStepOut()
    {
        var puddle = _clearing.Hazard("puddle", Here);
        puddle.SetActive(false);
        _clearing.Pass(10);
        _strikes.Clear();

        puddle.SetActive(true);
        // Half a second short of the cool-down she must be unhurt, and half a second past it
        // struck once. The ten seconds spent switched off do not count towards it.
        _clearing.Pass(DefinitionOf(puddle).CoolDown - 0.5f);
        Assert.Empty(_strikes);
        _clearing.Pass(1);
        Assert.Single(_strikes);
    }

    [Fact]
    public void AVineBitesAsOftenAsItHasLoadsThenWiltsForGood()
    {
        var vine = _clearing.Hazard("snapVine", Vector3.Right);
        var animator = vine.RequireComponent<Animator>();
        _clearing.Pass(1);
        Assert.Empty(Injuries());

        _clearing.Pass(0.4f);
        Assert.True(Flinches());
        // This brings the clock to 8.5 s, between two bites, where the vine is back in Ready.
        // Three seconds more make 11.5, past the third bite, and it wilts.
        _clearing.Pass(7.1f); // the third bite is due after 9.2 s
        Assert.Contains("buff_injury_Cut", Injuries());
        Assert.Equal("Ready", animator.GetCurrentState()!.Name);
        _clearing.Pass(3);
        Assert.Equal("Wilt", animator.GetCurrentState()!.Name);

        FightElsewhere(vine, Here);
        _clearing.Pass(0.1f);
        Assert.Equal("Wilted", animator.GetCurrentState()!.Name);
    }

    [Fact]
    public void ASpiderLeapsOnlyAtWhoStandsBeforeItsNest()
    {
        var nest = _clearing.Hazard("spiderNest", Far);
        var spider = nest.RequireComponent<SpidersBehaviour>().Spider;
        _clearing.StandAt(Far + nest.Transform.Right * 1.5f);
        _clearing.Pass(7);
        Assert.Empty(Injuries());

        _clearing.Rig.PlayUntil(() => spider.ActiveSelf);
        // The front of the nest is the side of its negative Forward. Beside it she was left alone
        // for 7 s; here, with the spider already out, she must be bitten.
        _clearing.StandAt(Far - nest.Transform.Forward * 1.5f);
        Assert.Contains("buff_injury_Fever", Injuries());
        _clearing.Rig.PlayUntil(Flinches);
        _clearing.Pass(0.5f);
        Assert.False(spider.ActiveSelf);
    }

    /// <summary>
    /// Tests write damage, chance and injury into the returned object and rely on the hazard to
    /// follow the change.
    /// </summary>
    private static BalancingModel.HazardDefinition DefinitionOf(GameObject hazard) =>
        hazard.RequireComponent<BaseHazardBehaviour>().EncounterDefinition!.Definition;

    private bool Flinches()
    {
        var body = _clearing.Player.RequireComponent<CharacterCustomizationController>().BodyPartAnimators[0]!;
        return Enumerable.Range(0, body.LayerCount).Any(layer => body.GetCurrentState(layer)?.Name == "Hazard_DealDamage");
    }

    /// <summary>
    /// The spread makes a new list, so a snapshot taken earlier does not change when buffs come or
    /// go.
    /// </summary>
    private List<string> Injuries() =>
        [.. _clearing.Character.StageBuffs.Keys.Where(type => type.Contains("injury"))];

    /// <summary>A battle switches the stage off, and may put the player back anywhere.</summary>
    private void FightElsewhere(GameObject hazard, Vector3 backAt)
    {
        // The hazard is off before she is moved and stays off for the three frames that StandAt
        // runs, so the move takes place while it is inactive.
        hazard.SetActive(false);
        _clearing.StandAt(backAt);
        hazard.SetActive(true);
        _clearing.Rig.Step(3);
    }
}
