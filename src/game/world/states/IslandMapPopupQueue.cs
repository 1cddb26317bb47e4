using static ORV.Services.FeatureFlagService;

namespace ORV.SceneStates;

/// <summary>What greets the player on the island map, one after the other and only while nothing else is open.</summary>
public class IslandMapPopupQueue(
    UiService uiService,
    ModelCache modelCache,
    ResourceLinkingService resourceLinkingService,
    LevelUpService levelUpService,
    SubscriptionService subscriptionService,
    DailyLoginService dailyLoginService,
    AppRatingService appRatingService,
    TutorialService tutorialService,
    FeatureFlagService featureFlagService,
    FriendErrandsService errandsService,
    IslandMapService islandMapService,
    ConfigurationService configurationService,
    INetworkClient networkClient,
    LocalizationService texts)
{
    private const string StoryTeaserResourceLinkFileName = "StoryTeaserImages";
    private const float MaxCloudFadeOutDelay = 0.3f;
    private const float SecondsBeforeLandmark = 0.5f;
    private const float SecondsForLandmark = 3;

    private bool EndedBadly =>
        resourceLinkingService.GetStageResourceLink(modelCache.Get<JourneyModel>().CurrentStageId) is { EndsBadly: true };

    public IEnumerator<Wait> Run(IslandMapVisit visit)
    {
        // The result of a stage has held it back. After a sad end it waits until the story has had its last word.
        if (!EndedBadly)
            levelUpService.CancelDontShowLevelUps();
        yield return Wait.For(WaitForAllUiScreensClosed());
        TellOfRefund();
        yield return Wait.For(WaitForAllUiScreensClosed());
        yield return Wait.For(resourceLinkingService.GetAsync<StoryTeaserResourceLink>(
            StoryTeaserResourceLinkFileName,
            link => ShowStoryTeaserIfPossible(visit, link)));
        yield return Wait.For(WaitForAllUiScreensClosed());
        RememberStory(visit.CurrentStoryProgress);
        levelUpService.CancelDontShowLevelUps();
        yield return Wait.For(WaitForAllUiScreensClosed());
        yield return Wait.For(FadeOutClouds(visit));
        yield return Wait.For(ShowNewLandmarks(visit));

        // Meanwhile she may have chosen a stage, whose data is still to come, or be on her way there. What had to be loaded first
        // would open over it.
        if (dailyLoginService.ShallDailyLoginRewardScreenBeShown())
            uiService.LoadScreen(ScreenType.Questlog);
        yield return Wait.Until(() => !IsAnyUiOpenOrLoading() && networkClient.IsIdle && !IsPlayerLeaving());
        yield return Wait.For(OfferRewards());
        appRatingService.TryOpenAppRating();
        yield return Wait.For(WaitForAllUiScreensClosed());
        if (!IsGuided(visit))
            StartTriggerTutorials();
    }

    /// <summary>The teaser of the story point that the last stage has reached, if that was a story stage.</summary>
    private StoryTeaserData? FindStoryTeaser(IslandMapVisit visit, StoryTeaserResourceLink? link)
    {
        int progress = (int)MathF.Round(visit.CurrentStoryProgress / 10f, MidpointRounding.ToEven) * 10;
        var stage = modelCache.Get<IslandModel>().GetStageDefinition(modelCache.Get<JourneyModel>().CurrentStageId);
        if (visit.LastStoryProgress >= progress || stage?.Type != Proto.StageDefinition.Type.STORY)
            return null;

        var entry = link?.GetStoryTeaserEntryWithProgress(progress);
        return entry is not null && entry.TeaserImage.Exists()
            ? new StoryTeaserData
            {
                StorySprite = entry.TeaserImage,
                TeaserText = entry.TeaserDescTranslationKey,
                Music = entry.Music,
            }
            : null;
    }

    private void TellOfRefund()
    {
        var refund = modelCache.Get<StageRefundModel>();
        if (refund.StageId is not { } id || modelCache.Get<IslandModel>().GetStageDefinition(id) is not { } stage)
            return;

        string name = islandMapService.GetStageNameTranslation(stage);
        int coins = islandMapService.GetRegionDefinition(stage.Region).WaterCosts;
        uiService.Show(ScreenType.Confirmation, UiDataPopupConfirmation.StageRefund(texts, name, coins));
        refund.StageId = null;
    }

    private void ShowStoryTeaserIfPossible(IslandMapVisit visit, StoryTeaserResourceLink? link)
    {
        if (FindStoryTeaser(visit, link) is { } teaser)
            uiService.Show(ScreenType.Teaser, teaser);
    }

    /// <summary>Whoever quits before this, as at the result of a stage, is told at the next start.</summary>
    private void RememberStory(int progress)
    {
        var shown = modelCache.Get<LevelUpModel>();
        modelCache.Get<CharacterModel>().StoryProgessBeforeStage = progress;
        if (shown.StoryShown == progress)
            return;

        shown.StoryShown = progress;
        configurationService.SaveCharacter();
    }

    private IEnumerator<Wait> WaitForAllUiScreensClosed()
    {
        while (IsAnyUiOpenOrLoading())
            yield return Wait.NextFrame;
    }

    private bool IsAnyUiOpenOrLoading() =>
        uiService.IsAnyScreenOrPopupOpen()
        || uiService.HasLoadingElements()
        || uiService.IsVisible(ScreenType.LevelUp)
        || uiService.IsVisible(ScreenType.Teaser);

    private static bool IsPlayerLeaving() =>
        World.Current.Scenes.FindComponents<IslandMapView>().Exists(static map => map.CinematicMode);

    private static IEnumerator<Wait> FadeOutClouds(IslandMapVisit visit)
    {
        foreach (var cloud in visit.CloudsPendingForFading)
        {
            cloud.FadeOut();
            yield return Wait.Seconds(RandomStream.Shared.Range(0f, MaxCloudFadeOutDelay));
        }
    }

    private static IEnumerator<Wait> ShowNewLandmarks(IslandMapVisit visit)
    {
        foreach (var landmark in visit.NewLandmarks)
        {
            yield return Wait.Seconds(SecondsBeforeLandmark);
            landmark.GameObject.SetActive(true);
            yield return Wait.Seconds(SecondsForLandmark);
        }
    }

    private IEnumerator<Wait> OfferRewards()
    {
        if (subscriptionService.HasClaimable())
        {
            uiService.Show(ScreenType.CollectPremiumFromSubscriptionPopup);
            yield return Wait.For(WaitForAllUiScreensClosed());
        }

        dailyLoginService.RefreshDailyLoginData();
        if (dailyLoginService.ShallDailyLoginRewardScreenBeShown())
        {
            dailyLoginService.OpenDailyLoginRewardScreen();
            yield return Wait.For(WaitForAllUiScreensClosed());
        }
    }

    /// <summary>Up to the diary the map's own script has the parrot and the hand, and a lesson would take both from it.</summary>
    private static bool IsGuided(IslandMapVisit visit) =>
        visit.LastStoryProgress < StoryPoints.AfterLookout
        && visit.CurrentStoryProgress < StoryPoints.AfterMapLessons;

    /// <summary>One in a visit: a second would end the first, and so record it as done unseen.</summary>
    private void StartTriggerTutorials()
    {
        if (tutorialService.GetTriggerTutorials() is not { } scenes)
            return;

        var character = modelCache.Get<CharacterModel>();
        if (IsOpen(scenes.FoodBuffEmptyTutorialScene) && !character.Hunger.HasFoodBuff)
            tutorialService.TriggerFoodbuffEmptyTutorial();
        else if (IsOpen(scenes.TraderTutorialScene) && featureFlagService.IsUnlocked(UnlockedFeatureId.trader))
            tutorialService.TriggerTraderTutorial();
        else if (IsOpen(scenes.IslandmapErrandTutorialScene) && errandsService.AreOpen())
            tutorialService.TriggerIslandmapErrandTutorial();
        else if (IsOpen(scenes.CureInjuryTutorialScene) && character.StageBuffs.Values.Any(buff => !buff.BuffDef.IsFoodBuff))
            tutorialService.TriggerCureInjuryTutorial();
    }

    private bool IsOpen(string tutorialScene) => !tutorialService.IsActiveOrCompleted(tutorialScene);
}
