/*
 * Hosts a small script that pans the island map to stage 1, and watches from outside how the map
 * moves and what can be clicked. The script adds to its Trace when the pan is over, and both tests
 * poll that list to know when it has arrived.
 */
using ORV.Flow;

namespace ORV.Tests.Story;

/// <summary>The pan over the island map with which a script sends the player to a stage.</summary>
public sealed class MapPanTests
{
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(2560, 720)]
    public void OnlyTheStageCanBeClickedAlsoWhereTheCameraCannotCentreIt(int width, int height)
    {
        using var rig = new Rig();
        // The size is set before the start, so the map is laid out for it from the beginning.
        rig.World.ScreenSize = new Vector2(width, height);
        rig.KeepsThePeace().Start().Sees(OnTheMap.Water);
        var dragger = rig.World.Scenes.FindComponents<IslandMapView>().Single().CameraDragger;
        dragger.ZoomTo(0, 1);
        var script = Stagehand.Host<WayHome>(rig).ExposedVariables;
        rig.PlayUntil(() => script.Trace.Count > 0, maxFrames: 5 * 60);

        rig.Taps(rig.Sees(OnTheMap.Water).Centre);
        // A click on the water must open nothing, while following the pointer afterwards still
        // leads into the stage.
        Assert.False(rig.Get<UiService>().IsAnyScreenOrPopupOpen());
        rig.Player.Obeys(until: () => rig.Get<StateMachine>().CurrentState is SceneStates.LevelState);

        Assert.Equal(1, rig.WaitsForStage().Get<StageService>().GetCurrentStage()!.Id);
    }

    /// <summary>When the zoom arrived, it used to jump by a whole screen and back.</summary>
    [Fact]
    public void TheMapGlidesToTheStage()
    {
        using var rig = new Rig().KeepsThePeace().Start();
        var map = rig.World.Scenes.FindComponents<IslandMapView>().Single();
        var script = Stagehand.Host<WayHome>(rig).ExposedVariables;

        List<Vector2> way = [];
        rig.PlayUntil(() =>
        {
            way.Add(map.CameraDragger.Camera.WorldToScreenPoint(map.GetStageMarker(1)!.Transform.Position).XY);
            return script.Trace.Count > 0;
        });

        // Compares each position of the marker with the next: points at 0, 150 and 240 along a
        // line give steps of 150 and 90, and one above 200 pixels fails.
        Assert.All(way.Zip(way.Skip(1), Vector2.Distance), step => Assert.InRange(step, 0, 200));
    }

    private sealed class WayHome : Stagehand
    {
        protected override async FlowRun Play()
        {
            // Trace stays empty until this wait is over, so an entry means that the pan has ended.
            await PointAtStage(1);
            Trace.Add("arrived");
        }
    }
}
