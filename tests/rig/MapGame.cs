/*
 * Drives the island map in a logged-in rig through the camera and touch input, as a player would.
 * Enter comes before whatever needs the view, such as Tap and OpenPopup, because they look the map
 * up in the loaded scenes. FetchStage asks the service and reads the model instead. Enter, Tap and
 * FetchStage settle before they return, so a test can check the outcome at once.
 */
using ORV.Common.Views.IslandMap;
using ORV.SceneStates;

namespace ORV.Tests.Map;

/// <summary>A veteran on the rig who stands on stage 17 and plays the map with a finger.</summary>
public sealed class MapGame(Action<Container>? bind = null) : IDisposable
{
    public Rig Game { get; } = new Rig(new RigSettings { Bind = bind }).LogIn();

    public Line Line => Game.Line;

    public Input Input => Game.World.Input;

    public UiService Ui => Game.Get<UiService>();

    public CharacterModel Character => Game.Models.Get<CharacterModel>();

    public JourneyModel Journey => Game.Models.Get<JourneyModel>();

    public IslandMapView View => Find<IslandMapView>();

    public CameraDragger Dragger => View.CameraDragger;

    /// <summary>
    /// Single throws unless exactly one such component is in the scenes, so a missing popup and a
    /// doubled one both fail here.
    /// </summary>
    public T Find<T>()
        where T : Component => Game.World.Scenes.FindComponents<T>().Single();

    public StageDefinitionModel Stage(int id) => Game.Get<IslandMapService>().GetStageDefinition(id)!;

    /// <summary>Ends when the map is uncovered and the network is quiet.</summary>
    public MapGame Enter()
    {
        var states = Game.Get<StateMachine>();
        states.LoadState(Game.Get<IslandMapState>());
        Game.PlayUntil(() => !states.IsInTransition);
        Game.Step(40);
        Settle();
        Line.Forget();
        return this;
    }

    public void Settle()
    {
        Game.PlayUntil(() => Game.Get<INetworkClient>().IsIdle && !Ui.HasLoadingElements() && !Ui.IsVisible(ScreenType.Spinner));
        Game.Step(2);
    }

    public void Tap(GameObject marker)
    {
        Dragger.LookAt(marker.Transform.Position, 1);
        Game.Step(2);
        // The screen point is worked out only now, since it depends on where LookAt has put the
        // camera.
        Input.Tap(Dragger.Camera.WorldToScreenPoint(marker.Transform.Position).XY);
        Game.Step(2);
        Settle();
    }

    public StageInfoPopup OpenPopup(int stageId)
    {
        Tap(View.GetStageMarker(stageId)!);
        return Find<StageInfoPopup>();
    }

    /// <summary>
    /// The request's answer arrives in later frames, so the model is read after Settle. A stage
    /// that the model lacks comes back as null despite the return type.
    /// </summary>
    public StageModel FetchStage(int id)
    {
        Game.Get<IslandMapService>().RequestStageDataFromBackend(id);
        Settle();
        return Game.Models.Get<IslandModel>().GetStageModel(id)!;
    }

    /// <summary>Whether a text on the screen holds the translation.</summary>
    public bool Shows(string textKey)
    {
        Game.Step(3);
        string expected = Game.Get<LocalizationService>().GetTranslation(textKey);
        return Game.World.Scenes.FindComponents<Text>().Exists(text => text.Value.Contains(expected));
    }

    public void Dispose() => Game.Dispose();
}
