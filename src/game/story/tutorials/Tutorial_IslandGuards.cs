using static ORV.Flow.Flow_ListenToGameStateChange;

namespace ORV.Flow;

/// <summary>In the first stage: keeps from the screens what a newcomer has not been told of, and rules the hunger.</summary>
/// <remarks>A graph of its own, so that a dead end here takes no pointer from <see cref="Tutorial_Island"/>.</remarks>
public sealed class Tutorial_IslandGuards : FlowScript
{
    private const float HungerAfterFirstBattle = 60;

    protected override void Wire()
    {
        WhenStageLoaded(HideSlotsForSale);
        WhenStageLoaded(HoldSkillListStill);
        WhenStageLoaded(RuleHunger);
        WhenStageLoaded(HideLearnButton);
        WhenStageLoaded(HideBattleFigures);
    }

    private async FlowRun HideSlotsForSale()
    {
        var watch = new Flow_ListenToUIOpenClose();
        while (true)
        {
            await Watch(ScreenType.Inventory, watch).Opened;
            Withhold(Named("inventory_buy_slots"));
        }
    }

    private async FlowRun HoldSkillListStill()
    {
        await Watch(ScreenType.Skills).Opened;
        var list = await Need("SkillsScrollRect");
        await NextFrame();
        HoldStill(list.RequireComponent<ScrollArea>());
    }

    private async FlowRun RuleHunger()
    {
        await StateVisible(GameStateChangeType.Combat);
        await StateVisible(GameStateChangeType.Level);
        Flow_SetHunger.In(enabled: false, HungerAfterFirstBattle);
        while (true)
        {
            await StateVisible(GameStateChangeType.Any);
            Flow_SetHunger.In(enabled: false, setHunger: 0);
        }
    }

    /// <summary>In every frame in which the screen is open, since its view may show the button again.</summary>
    private async FlowRun HideLearnButton()
    {
        var (watch, wait) = (new Flow_ListenToUIOpenClose(), new Flow_WaitForReferenceFromService());
        while (true)
        {
            await Watch(ScreenType.LevelUp, watch).Opened;
            Withhold(await Need("LevelUpLearnButton", timeOut: 2, wait));
        }
    }

    private async FlowRun HideBattleFigures()
    {
        while (true)
        {
            await StateVisible(GameStateChangeType.Combat);
            HideInAdvance("BattleEndHealthLost");
            HideInAdvance("BattleEndDamageDealt");
        }
    }

    /// <summary>The stage sleeps during a battle and would not see the result open. That screen loads with the arena.</summary>
    private void HideInAdvance([Names(NameKind.Key)] string key) => Withhold(Game.GetReference(key));

    private void HoldStill(ScrollArea list)
    {
        Holds.Take(list, () => list.OrNull()?.IsEnabled = true);
        list.IsEnabled = false;
    }
}

/// <summary>Carries <see cref="Tutorial_IslandGuards"/>.</summary>
public sealed class Tutorial_IslandGuards_Component : FlowHost<Tutorial_IslandGuards>;
