/*
 * Stages battles for the start screen, the HUD, the victory screen and the defeat screen. A sample
 * first waits for Meet or Fight from BattleSample, and then changes the running battle's
 * CombatModel until the wanted state shows. That order matters, because Combat, its participants
 * and Manager are used here only once Fight has seen everyone arrive. HUD states that would pass
 * end with HoldAfter, which stops the clock, while victory and defeat leave it running and wait
 * for their screen to appear.
 */
using ORV.Combat;

namespace ORV.Samples;

/// <summary>The start screen with each of its layouts.</summary>
public sealed class BattleStartSample() : BattleSample(ScreenType.BattleStart)
{
    public IEnumerator<Wait> Duel() => Meet(withPartner: false, "enemy_boar_boss");

    public IEnumerator<Wait> Pair() => Meet(withPartner: false, "enemy_crab", "enemy_frilledLizard");

    public IEnumerator<Wait> CrowdAndPartner() =>
        Meet(withPartner: true, "enemy_sentinel_boss", "enemy_robot", "enemy_spider", "enemy_wolf", "enemy_snake");
}

/// <summary>The HUD in each arena, and in each of its states.</summary>
public sealed class BattleHudSample() : BattleSample(ScreenType.BattleHud)
{
    /// <summary>
    /// The method's name is also the arena's: Fight turns it into the scene "BattleArenaBeach", so
    /// renaming the method would load another scene.
    /// </summary>
    public IEnumerator<Wait> Beach() =>
        Fight(nameof(Beach), withPartner: false, "enemy_crab", "enemy_frilledLizard", "enemy_crab_boss");

    public IEnumerator<Wait> Jungle() =>
        Fight(nameof(Jungle), withPartner: true, "enemy_boar_boss", "enemy_spider", "enemy_snake");

    public IEnumerator<Wait> HighlandsWithQueue()
    {
        yield return Wait.For(Fight("Highlands", withPartner: false, "enemy_wolf_unique", "enemy_wolf", "enemy_sentinel"));
        // The enemies' orders name the player as target, since Order falls back on
        // Combat.SelectedTarget when none is given. The player's own orders rely on that fallback.
        Order(Combat.AliveEnemies[1], "BattleCry", Combat.PlayerParticipant);
        Order(Combat.PlayerParticipant!, "Brace");
        Order(Combat.AliveEnemies[0], "Bite", Combat.PlayerParticipant);
        Order(Combat.PlayerParticipant!, "Sweep");
        yield return Wait.For(HoldAfter(1.1f));
    }

    public IEnumerator<Wait> DunesWithDodge()
    {
        yield return Wait.For(Fight("Dunes", withPartner: false, "enemy_scorpion", "enemy_scorpion_boss", "enemy_sandViper"));
        Combat.PlayerParticipant!.ParticipantBehaviour.ShowDodgeQuicktime();
        // Without any delay the clock stops right after the quicktime has been shown, before it
        // can run out.
        yield return Wait.For(HoldAfter(0));
    }

    public IEnumerator<Wait> BeachBeforeHeavyBlow()
    {
        yield return Wait.For(Fight("Beach", withPartner: false, "enemy_boar", "enemy_rockCrab"));
        var boar = Combat.AliveEnemies[0];
        // The boar gets its charge first; then the other enemy loses both its turn and its planned
        // action, so that of the two only the boar is marked as next.
        boar.SetNextAction(boar.PossibleActions.Find(action => action.Type == "Charge"));
        (Combat.AliveEnemies[1].IsNext, Combat.AliveEnemies[1].NextAction) = (false, null);
        (boar.IsNext, boar.Initiative) = (true, 65);
        yield return Wait.For(HoldAfter(0.3f));
    }

    public IEnumerator<Wait> PeakWithDoomAndTiredPet()
    {
        yield return Wait.For(Fight("Peak", withPartner: false, "enemy_cinderLizard", "enemy_sentinel_boss", "enemy_ashWolf"));
        Combat.DoomTimerDamageModifier = 3;
        // Without a pet this step is skipped, and the rest of the state still shows.
        Combat.PetParticipant?.Stance.Add(new() { Stance = CombatStance.ExhaustedS, Duration = 20 });
        Combat.SelectedTarget!.ParticipantBehaviour.ShowCritQuicktime();
        yield return Wait.For(HoldAfter(0.6f));
    }

    public IEnumerator<Wait> JungleWithFallenPetBeforeDoom()
    {
        yield return Wait.For(Fight("Jungle", withPartner: false, "enemy_snake"));
        Combat.DoomTimer = 110;
        // Here a pet is required: without one this line throws, unlike the stance change in the
        // Peak sample.
        Combat.PetParticipant!.Health = 0;
        yield return Wait.For(HoldAfter(0.6f));
    }

    public IEnumerator<Wait> BunkerWithCountdown()
    {
        yield return Wait.For(Fight("Bunker", withPartner: false, "enemy_robot", "enemy_robot_boss"));
        // Called directly, with no defeat before it. The clock then runs for one more second
        // before it stops.
        Manager.ResultHandler.Revive();
        yield return Wait.For(HoldAfter(1));
    }
}

/// <summary>A victory with loot, one without, one that was dear, and one over a boss who was worth a star.</summary>
public sealed class BattleEndSample() : BattleSample(ScreenType.BattleEnd)
{
    public IEnumerator<Wait> Loot() =>
        Win("enemy_crab", "Pinch", 12, "item_MATERIAL_CrabShell", "item_MATERIAL_RawMeat", "item_HANDS_Machete");

    public IEnumerator<Wait> Empty() => Win("enemy_crab", "Pinch", 12);

    public IEnumerator<Wait> BossWithStar() => Win("enemy_wolf_unique", "Bite", 12, "item_MATERIAL_RawMeat");

    public IEnumerator<Wait> AfterHeavyBlow() => Win("enemy_boar", "Charge", 96, "item_MATERIAL_Hide");

    /// <summary>
    /// Wins by changing the models rather than by fighting, then leaves it to the running battle to
    /// open the end screen. The damage must stay below the player's health, because Suffer
    /// subtracts it without a lower limit.
    /// </summary>
    private IEnumerator<Wait> Win(string type, string move, int damage, params string[] loot)
    {
        yield return Wait.For(Fight("Beach", withPartner: false, type));
        Get<ObjectiveService>().StartObjectives();
        var enemy = Combat.AliveEnemies[0];
        // Added to whatever the enemy already carries, one of each item at full durability.
        enemy.MonsterModel.Loot.AddRange(Get<BalancingService>().GetItemDefinitions(loot).Select(item =>
            new InventoryItemModel { ItemDefinition = item, Count = 1, Durability = item.MaxDurability }));
        // Read before the health is set to zero below, or the damage dealt would be counted as 0.
        // Suffer also comes before that, as it takes the first living enemy as the one who
        // strikes.
        Combat.DamageDealt = enemy.Health;
        Suffer(move, damage);
        enemy.Health = 0;
        yield return Wait.Until(() => Ui.IsVisible(ScreenType.BattleEnd));
        yield return Wait.Seconds(2.5f);
    }
}

/// <summary>A defeat of which one blow was enough.</summary>
public sealed class LostBattleSample() : BattleSample(ScreenType.GameOver)
{
    public IEnumerator<Wait> ToHeavyBlow()
    {
        yield return Wait.For(Fight("Beach", withPartner: false, "enemy_boar"));
        // The blow equals the health the player has at this moment, so exactly 0 is left: 80
        // health would take 80 damage.
        Suffer("Charge", Combat.PlayerParticipant!.Health);
        yield return Wait.Until(() => Ui.IsVisible(ScreenType.GameOver));
        yield return Wait.Seconds(1);
    }
}
