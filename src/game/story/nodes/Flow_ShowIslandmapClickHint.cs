/*
 * Moves the island map's camera to a stage marker, locks it there and opens a click mask over that
 * marker. In checks the state and finds the marker, HoldCamera notes the camera's free settings,
 * and the coroutine Pan plays the move. Pan ends in PointAt, which shows hint and mask and
 * finishes the node. The camera stays locked after that, until the graph's hold on it is released.
 */
using ORV.Common.Views.IslandMap;
using ORV.SceneStates;
using static ORV.Views.TutorialClickHintView;

namespace ORV.Flow;

/// <summary>Pans the island map to a stage, locks it there for this visit, and lets the player click only that stage.</summary>
public sealed class Flow_ShowIslandmapClickHint : LatentNode
{
    /// <summary>
    /// The least blend towards the target: at progress 0.1 the share is 0.25, at 0.6 it is 0.6.
    /// </summary>
    private const float LeastShareOfTheGap = 0.25f;
    private const float ClickableSize = 100;

    public Flow_ShowIslandmapClickHint() => AtTargetStage = Own(new FlowOutput());

    public FlowOutput AtTargetStage { get; }

    public Flow_ShowIslandmapClickHint In(FlowGraph graph, int stageId, float cameraSpeed)
    {
        Arm(graph);
        if (Game.StateMachine.CurrentState is not IslandMapState state)
        {
            Log.Error("Can only show islandmap click hint in IslandmapState!");
            return this;
        }

        var map = graph.World.Scenes.Find(state.BasicInformations.Scene)?.Roots[0].GetComponent<IslandMapView>();
        if (map?.GetStageMarker(stageId) is { } marker)
        {
            HoldCamera(map.CameraDragger);
            Flow_HideClickHint.Owe(graph);
            Game.CoroutineProvider.StartCoroutine(Pan(map, marker.Transform, cameraSpeed));
        }
        else
        {
            // Stops waiting before it throws, so that the node does not stay armed for a pan that
            // never starts.
            Stop();
            throw new DeadEndException($"the map does not show stage {stageId}.");
        }

        return this;
    }

    /// <summary>
    /// Must run before Pan, which overwrites these settings; otherwise the locked values would be
    /// noted as the free ones. The dragger may be gone with its map when the hold is released,
    /// hence the check.
    /// </summary>
    private void HoldCamera(CameraDragger dragger)
    {
        var free = (dragger.CameraSpeed, dragger.MinZoom, dragger.MaxZoom);
        Graph.Holds.Take(FlowHolds.Hold.MapCamera, () =>
        {
            if (dragger.Exists())
                (dragger.CameraSpeed, dragger.MinZoom, dragger.MaxZoom) = free;
        });
    }

    private IEnumerator<Wait> Pan(IslandMapView map, Transform marker, float cameraSpeed)
    {
        var dragger = map.CameraDragger;
        map.CinematicMode = true;
        dragger.CameraSpeed = 1;
        // A distance of 10 at a speed of 5 takes 2 seconds, counted in real time below. At
        // distance 0 the loop is skipped and the camera is set straight on the marker.
        float duration = Vector2.Distance(dragger.Camera.Transform.Position.XY, marker.Position.XY) / cameraSpeed;

        // Zooming in rescales the map under the camera.
        var start = dragger.Camera.Transform.Position / dragger.MapScale;
        for (float played = 0; played < duration && IsWaiting && marker.Exists();)
        {
            float progress = played / duration;
            float share = MathF.Max(LeastShareOfTheGap, progress);
            played += map.World.Clock.RealDeltaTime;
            map.Frame(Vector3.Lerp(start, marker.LocalPosition, progress), zoom: 1, zoomAmount: share, lookAmount: share);
            yield return Wait.NextFrame;
        }

        // Cleared before the check below, so a pan that is broken off does not leave the map in
        // cinematic mode.
        map.CinematicMode = false;
        if (!IsWaiting || !marker.Exists())
            yield break;

        // The last pass of the loop still has a progress below 1, so the camera is set exactly on
        // the marker here. Speed 0 and equal zoom limits then lock it.
        map.Frame(marker.LocalPosition, zoom: 1, zoomAmount: 1, lookAmount: 1);
        (dragger.CameraSpeed, dragger.MinZoom, dragger.MaxZoom) = (0, 1, 1);
        PointAt(marker, dragger.Camera);
    }

    private void PointAt(Transform marker, Camera camera)
    {
        var ui = Game.UiService;
        if (!ui.IsLoaded(ScreenType.IslandMapHud))
            return;

        ui.Show(ScreenType.TutorialClickHint, new ScreenData { FollowTarget = marker, PositionInWorld = true });
        // The mask follows a rectangle of the interface, not a marker in the world, so this one of
        // 100 by 100 is laid over the marker and kept there by OverMarker.
        var hole = RectTransform.Create("fakemaskhint", ui.GetLoadedUiLayout(ScreenType.IslandMapHud)!.Transform);
        hole.Size = new Vector2(ClickableSize);
        hole.GameObject.AddComponent(new OverMarker { Marker = marker, Camera = camera });
        ui.Show(ScreenType.TutorialScreenMask, new ScreenData { FollowTarget = hole, IsRestrictingInteraction = true });
        Flow_HideClickHint.Owe(Graph);
        Finish(AtTargetStage);
    }

    /// <summary>Near the edge of the map the camera cannot bring a marker into the middle of the screen.</summary>
    private sealed class OverMarker : Component
    {
        public Transform? Marker;
        public Camera? Camera;

        protected override void LateUpdate()
        {
            // Marker or camera may go before the rectangle does; it then stays where it was.
            if (Marker.Exists() && Camera.Exists())
                Transform.Position = new Vector3(Camera.WorldToScreenPoint(Marker.Position).XY, 0);
        }
    }
}
