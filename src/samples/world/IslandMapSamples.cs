/*
 * Brings the game to the island map and shows its HUD or a stage popup there, in different states
 * of progress. Samples change the models first and then run EnterMap, which loads the map state
 * and waits for it; the popup samples go through Open, which adds a click on a stage. EnterMap and
 * Open are iterators, so nothing in them runs until the returned sequence is stepped through, by
 * which time the model changes are in place.
 */
using ORV.SceneStates;

namespace ORV.Samples;

/// <summary>A screen that is seen over the island map.</summary>
public abstract class OverIslandMapSample(ScreenType screen) : ScreenSample(screen)
{
    protected IEnumerator<Wait> EnterMap()
    {
        var states = Get<StateMachine>();
        states.LoadState(Get<IslandMapState>());
        // Both conditions must hold: the map has to be the current state and the transition has to
        // be over before a caller touches its views.
        yield return Wait.Until(() => states is { CurrentState: IslandMapState, IsInTransition: false });
    }
}

/// <summary>The island map with its HUD.</summary>
public sealed class IslandMapHudSample() : OverIslandMapSample(ScreenType.IslandMapHud)
{
    public IEnumerator<Wait> Veteran() => EnterMap();

    public IEnumerator<Wait> Unfolded()
    {
        yield return Wait.For(EnterMap());
        Broker.Pub(new IndicatorsModel { NewMessageCount = 2, FinishedJobsCount = 1 });
        View<IslandMapHudView>().SocialBar.Toggle();
        View<IslandMapHudView>().ShopBar.Toggle();
    }

    /// <summary>The fire on Ash Peak.</summary>
    public IEnumerator<Wait> AfterTheStory()
    {
        // The chained assignment gives both progress values the same number.
        Models.Get<CharacterModel>().StoryProgress = Models.Get<CharacterModel>().StoryProgessBeforeStage = 6003;
        Models.Get<JourneyModel>().CurrentStageId = 33;
        return EnterMap();
    }

    public IEnumerator<Wait> Newcomer()
    {
        var character = Models.Get<CharacterModel>();
        character.StoryProgress = character.StoryProgessBeforeStage = 1000;
        var journey = Models.Get<JourneyModel>();
        // Visits up to and including the tutorial stage stay; those with a higher id go.
        journey.VisitedStages.RemoveAll(visit => visit.StageDefinition > IslandMapService.TutorialStageId);
        journey.CurrentStageId = IslandMapService.CampStageId;
        return EnterMap();
    }
}

/// <summary>The popup of a stage.</summary>
public sealed class StageInfoPopupSample() : OverIslandMapSample(ScreenType.StageInfoPopup)
{
    public IEnumerator<Wait> New() => Open(19);

    public IEnumerator<Wait> WithStarsToWin() => Open(17);

    public IEnumerator<Wait> Farmable() => Open(9);

    public IEnumerator<Wait> Story() => Open(7);

    /// <summary>Without enemies.</summary>
    public IEnumerator<Wait> Memory() => Open(37);

    /// <summary>Every star is won.</summary>
    public IEnumerator<Wait> AfterTheStory()
    {
        Models.Get<CharacterModel>().StoryProgress = Models.Get<CharacterModel>().StoryProgessBeforeStage = 6003;
        // Replaces the whole list with one visit for each stage, so earlier star counts do not
        // survive.
        Models.Get<JourneyModel>().VisitedStages = Models.Get<IslandModel>().AllStages.ConvertAll(
            stage => new VisitedStageModel { StageDefinition = stage.StageId, Stars = 3 });
        return Open(33);
    }

    /// <summary>A star is out of reach without a tool.</summary>
    public IEnumerator<Wait> ToolMissing()
    {
        Models.Get<InventoryModel>().Items.Clear();
        return Open(16);
    }

    private IEnumerator<Wait> Open(int stageId)
    {
        yield return Wait.For(EnterMap());
        var stage = Get<IslandMapService>().GetStageDefinition(stageId)!;
        // Takes the same handler as a click on the map. The index needs a loaded map view, hence
        // the wait for EnterMap above.
        World.Current.Scenes.FindComponents<IslandMapView>()[0].ClickedOnStage(stage);
        yield return Wait.Until(() => Ui.IsVisible(ScreenType.StageInfoPopup));
    }
}
