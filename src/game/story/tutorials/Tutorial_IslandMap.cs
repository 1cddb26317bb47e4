/*
 * Guides a newcomer over the island map by story progress. Each load of the map runs Arrive, which
 * gathers the HUD objects and then takes one of two branches. Before AfterLookout it withholds the
 * side buttons, speaks a hint and, once AfterCamp is reached, points the way to the stage of
 * LookoutId. From there until AfterMapLessons it points at the quest button and then explains the
 * diary; later visits do neither.
 */
namespace ORV.Flow;

/// <summary>At every visit to the map early in the story: first the way to the Lookout, and after it the diary.</summary>
public sealed class Tutorial_IslandMap : GuidedTour
{
    private const int LookoutId = 30;

    public Texture DidaruraTexture = null!;

    /// <summary>
    /// Filled by a search that Arrive starts but does not await, so it is null until that succeeds.
    /// </summary>
    private GameObject? _questButton;

    protected override void Wire() => WhenIslandMapLoaded(Arrive);

    private async FlowRun Arrive()
    {
        var moreGems = await Need("PremiumPlusButton", timeOut: 5);
        var moreWater = await Need("WaterPlusButton", timeOut: 5);
        var social = await Need("HudSocial", timeOut: 5);
        var shop = await Need("HudShop", timeOut: 5);
        var trader = await Need("TraderButton", timeOut: 5);
        var backpack = await Need("HudBackpack", timeOut: 5);
        // Nothing uses these two results; the lessons merely wait for both displays.
        await Need("HudWater", timeOut: 5);
        await Need("HudPremium", timeOut: 5);
        Start(async () => _questButton = await Find("HudQuest", timeOut: 1));

        if (!Flow_CheckStoryProgress.In(StoryPoints.AfterLookout))
        {
            Track("Tutorial_Islandmap_01 - Tutorial start");
            Withhold(trader, backpack, social, shop, moreGems, moreWater);
            // Not awaited, so the speech runs beside the pointer of LeadToLookout instead of
            // holding it up.
            Start(ExplainMap);
            Start(LimitProfile);
            if (Flow_CheckStoryProgress.In(StoryPoints.AfterCamp))
                await LeadToLookout();
        }
        else if (!Flow_CheckStoryProgress.In(StoryPoints.AfterMapLessons))
        {
            await LeadToDiary();
            await ExplainDiary();
        }
    }

    private async FlowRun ExplainMap()
    {
        // Whoever has quit in the camp's first lesson has only the camp to go to.
        bool isCampDone = Flow_CheckStoryProgress.In(StoryPoints.AfterCamp);
        await Say(
            isCampDone ? "SpeechDidarura.IslandMap002_FindResources" : "SpeechDidarura.IslandMap001_BackToCamp", DidaruraTexture);
        Track("Tutorial_Islandmap_02 - Find resources");
    }

    private async FlowRun LeadToLookout()
    {
        await PointAtStage(LookoutId, cameraSpeed: 4);
        var popup = Watch(ScreenType.StageInfoPopup);
        await popup.Opened;
        HidePointer();
        Track("Tutorial_Islandmap_03 - Player opened stage info");

        var start = await Need("button_start");
        await Say("SpeechDidarura.IslandMap004_HasStuff", DidaruraTexture);

        // It would not answer, but look as if it did.
        var cross = start.GetComponentInParent<StageInfoPopup>()?.CloseButton.GameObject;
        Withhold(cross);
        LeadTo(start);
        Track("Tutorial_Islandmap_04 - Dialog find loot");
        await popup.Closed;
        // Only after the popup has closed: until then the lesson leads to the start button, and a
        // popup shown again needs its cross.
        GiveBack(cross);
        HidePointer();
        Track("Tutorial_Islandmap_05 - Tutorial end");
    }

    private async FlowRun LeadToDiary()
    {
        var teaser = Watch(ScreenType.Teaser);
        await teaser.Opened;
        // Kept away until the teaser has closed, so that it comes back together with the ring that
        // points at it.
        Withhold(_questButton);
        await teaser.Closed;

        PointAt(_questButton, ring: true);
        Track("Tutorial_Questdiary_01 - Tutorial start");
        GiveBack(_questButton);
        TurnOff(Child(_questButton, "hud_notification"));
    }

    private async FlowRun ExplainDiary()
    {
        var diary = Watch(ScreenType.Diary);
        await diary.Opened;
        // Takes away the ring that LeadToDiary has left on the quest button, so the two must run
        // in this order.
        HidePointer();
        Withhold(
            await Need("QuestDiaryTab2", timeOut: 2), await Need("QuestDiaryTab3", timeOut: 2),
            await Need("QuestDiaryTab4", timeOut: 2));
        // Not awaited, since the badge may be missing and the speech need not wait two seconds for
        // it.
        Start(async () => TurnOff(await Find("HudQuestNotification", timeOut: 2)));
        await Say("SpeechDidarura.Questdiary001_Diary", DidaruraTexture);

        Start(async () => TurnOff(await Find("QuestDiaryTab1Notifier", timeOut: 2)));

        // Whoever has walked past the branches has nothing to claim yet.
        var claim = await Need("QuestDiaryClaimButton", timeOut: 2);
        if (Flow_GetButtonState.In(claim))
            PointAt(claim, ring: true);
        await diary.Closed;
        HidePointer();
        Track("Tutorial_Questdiary_02 - Tutorial end");
    }
}

/// <summary>Carries <see cref="Tutorial_IslandMap"/>.</summary>
public sealed class Tutorial_IslandMap_Component : FlowHost<Tutorial_IslandMap>;
