using Com.Quillmoor.Core.StateMachine;
using ORV.ActionButton;
using ORV.CampBuildings;
using ORV.Common;
using ORV.Controller;
using ORV.Managers;
using ORV.SceneStates;
using ORV.Services;
using ORV.Views;

namespace UIAutomation.Engine3d.ext;

/// <summary>Knows a stage as somebody does who has looked at its map, and says where to tap next to get somewhere.</summary>
/// <remarks>A goal is the name of an object, which means the nearest, or a name with "#" and an instance id.</remarks>
public sealed class StageGuide(Container services)
{
    /// <summary>Followed by the pixel of the goal's action button.</summary>
    public const string AtButton = "button";

    /// <summary>Followed by a pixel of the ground, some steps along the way.</summary>
    public const string OnTheWay = "ground";

    /// <summary>Followed by a pixel of a goal that hides the ground before it. The player walks up to it and uses it.</summary>
    public const string AtThing = "thing";

    /// <summary>Beside a goal that has no button.</summary>
    public const string Arrived = "arrived";

    /// <summary>A battle, a popup or a load keeps the player from walking.</summary>
    public const string HeldUp = "held_up";

    /// <summary>Followed by the pixels to the right and up by which to drag the map.</summary>
    public const string OutOfView = "out_of_view";

    public const string NoWay = "no_way";

    /// <summary>There is no such thing, or it has been used up.</summary>
    public const string Gone = "gone";

    private const float NearEnough = 1.2f;
    private const float OnThePoint = 0.4f;
    private const float AtThePlace = 2;
    private const float FarthestTap = 5;
    private const float FarthestGlance = 15;
    private const float TapSpacing = 0.25f;

    /// <summary>In metres. A thing that hides all of the ground from there on is clicked itself.</summary>
    private const float ShortestStride = 0.7f;

    /// <summary>How far beside a thing's middle to aim where that is hidden, as a share of its size.</summary>
    private const float NearItsEdge = 0.4f;

    private static readonly LayerMask Ground = LayerMask.Of("Terrain");
    private static readonly LayerMask Things = LayerMask.Of("CustomInteractionPoint");
    private static readonly Vector3[] Sidesteps = [Vector3.Zero, Vector3.Right, Vector3.Left, Vector3.Forward, Vector3.Back];

    private static World World => World.Current;

    private Transform? Player => services.Resolve<GameObjectLookupService>().GetPlayer()?.Transform;

    private bool CanWalk => services.Resolve<StateMachine>() is { CurrentState: LevelState, IsInTransition: false }
        && !TimeManager.IsPaused && Player.Exists();

    private IEnumerable<UiDataActionbutton> Buttons => services.Resolve<ActionButtonManager>().GetRegisteredButtons()
        .Where(button => button.Behaviour.Location.OrNull() is { ActiveInHierarchy: true } && button.Behaviour.HasUsagesLeft());

    /// <summary>On the island map: the marker of a stage, or how to drag the map towards it, from the middle of the screen.</summary>
    public static string FindMarker(int stageId)
    {
        var map = World.Scenes.FindComponents<IslandMapView>().SingleOrDefault()
            ?? throw new ArgumentException("The island map is not open.");
        var marker = map.GetStageMarker(stageId) ?? throw new ArgumentException($"The map does not show stage {stageId}.");
        var dragger = map.CameraDragger;
        var half = World.ScreenSize / 2;
        var way = half - dragger.Camera.WorldToScreenPoint(dragger.ClampToBounds(marker.Transform.Position)).XY;
        return MathF.Abs(way.X) < half.X / 2 && MathF.Abs(way.Y) < half.Y / 2
            ? Say(AtThing, dragger.Camera.WorldToScreenPoint(marker.Transform.Position).XY)
            : Say(OutOfView, Vector2.Clamp(way, -0.8f * half, 0.8f * half));
    }

    /// <summary>The goals that have uses left, nearest first, with a semicolon between them.</summary>
    public string ListPlaces() =>
        string.Join(';', Buttons.Select(button => button.Behaviour.Location!).OrderBy(DistanceTo).Select(NameOf));

    public string FindWayTo(string goal)
    {
        if (!CanWalk)
            return HeldUp;

        var button = Buttons.Where(button => IsCalled(button.Behaviour.Location!, goal))
            .MinBy(button => DistanceTo(button.Behaviour.Location!));
        var thing = button?.Behaviour.Location
            ?? World.Scenes.Roots().SelectMany(root => root.SelfAndDescendants())
                .Where(go => go.ActiveInHierarchy && IsCalled(go, goal)).MinBy(DistanceTo);
        if (!thing.Exists())
            return Gone;
        if (thing.GetComponent<BaseCampBuilding>().Exists())
            return FindWayTo(thing.GetComponentInChildren<CustomInteractionPoint>()!.InteractionPoint!.Position);
        if (button is not null && FindPixelOf(button) is { } onButton)
            return Say(AtButton, onButton);
        if (button is null && DistanceTo(thing) < NearEnough)
            return Arrived;
        if (button is not null && FindPixelTowards(thing.Transform.Position, [Vector3.Zero], ShortestStride) is { } step)
            return Say(OnTheWay, step);
        if (button is not null && FindPixelOnThing(thing) is { } onThing)
            return Say(AtThing, onThing);

        // Nobody gets nearer to a thing that is solid.
        string way = FindWayOver(thing.Transform.Position);
        return way == NoWay && button is null && DistanceTo(thing) < AtThePlace ? Arrived : way;
    }

    /// <summary>The same for a point: the button of a place that stands there, or else the way.</summary>
    public string FindWayTo(Vector3 point)
    {
        if (!CanWalk)
            return HeldUp;

        float Gap(UiDataActionbutton button) => Vector2.Distance(button.Behaviour.Location!.Transform.Position.XZ, point.XZ);
        if (Buttons.Where(button => Gap(button) < AtThePlace).MinBy(Gap) is { } nearest && FindPixelOf(nearest) is { } onButton)
            return Say(AtButton, onButton);
        if (Vector2.Distance(point.XZ, Player!.Position.XZ) < OnThePoint)
            return Arrived;
        return FindWayOver(point);
    }

    internal static string Say(string kind, Vector2 pixel) => $"{kind} {Wire.Number(pixel.X)} {Wire.Number(pixel.Y)}";

    private static string NameOf(GameObject thing) => $"{thing.Name.Replace("(Clone)", "")}#{thing.InstanceId}";

    private static bool IsCalled(GameObject thing, string goal) => NameOf(thing).StartsWith(goal)
        && (NameOf(thing) == goal || NameOf(thing)[goal.Length] == '#');

    private static Vector2? FindPixelOf(UiDataActionbutton button)
    {
        var widget = World.Scenes.FindComponents<UiSubviewActionbutton>()
            .FirstOrDefault(widget => widget.IsActiveAndEnabled && widget.ActionButtonData == button);
        if (!widget.Exists())
            return null;

        var pixel = ((RectTransform)widget.Transform).ScreenRect.Center;
        return IsOnScreen(pixel) && World.Widgets.HitTest(pixel).OrNull()?.Transform.IsChildOf(widget.Transform) == true
            ? pixel
            : null;
    }

    private static bool IsOnScreen(Vector2 pixel) => new Rect(Vector2.Zero, World.ScreenSize).Contains(pixel);

    /// <summary>A whole one, as the agent's fingers touch no others: beside a button, a fraction can be what keeps off it.</summary>
    private static Vector2 PixelOf(Vector3 point) => Vector2.Truncate(World.Rendering.MainCamera!.WorldToScreenPoint(point).XY);

    /// <summary>Whether a tap there reaches the stage.</summary>
    private static bool IsUncovered(Vector2 pixel) => IsOnScreen(pixel)
        && (World.Widgets.HitTest(pixel).OrNull()?.GetComponentInParent<UiViewPlayerControls>()).Exists();

    /// <summary>The pixel of a point, if a tap there meets nothing else first, and then free ground.</summary>
    private Vector2? FindFreePixelOf(Vector3 point)
    {
        var pixel = PixelOf(point);
        var ray = World.Rendering.MainCamera!.ScreenPointToRay(pixel);
        return IsUncovered(pixel)
            && !World.Physics.Raycast(ray, out _, layers: Things)
            && !(Player?.GetComponent<Sightseer>()?.FindPiece(ray)).Exists()
            && World.Physics.Raycast(ray, out var hit, layers: Ground)
            && Vector3.Distance(hit.Point, point) < TapSpacing
            && !services.Resolve<PathfindingService>().IsCollision(hit.Point.XZ)
            ? pixel
            : null;
    }

    private float DistanceTo(GameObject thing) => Vector2.Distance(thing.Transform.Position.XZ, Player?.Position.XZ ?? default);

    private static Vector2? FindPixelOnThing(GameObject thing)
    {
        var camera = World.Rendering.MainCamera!;
        return thing.GetComponentsInChildren<Collider>().Where(part => Things.Contains(part.GameObject.Layer))
            .SelectMany(part => Sidesteps.Select(aside => part.Bounds.Center + aside * part.Bounds.Size * NearItsEdge))
            .Select(PixelOf)
            .Where(pixel => IsUncovered(pixel)
                && World.Physics.Raycast(camera.ScreenPointToRay(pixel), out var hit, layers: Things)
                && hit.Collider.Transform.IsChildOf(thing.Transform))
            .Select(pixel => (Vector2?)pixel)
            .FirstOrDefault();
    }

    /// <summary>Where something hides all the ground at hand, behind it.</summary>
    private string FindWayOver(Vector3 goal)
    {
        var pixel = FindPixelTowards(goal, Sidesteps, OnThePoint)
            ?? FindPixelTowards(goal, Sidesteps, OnThePoint, FarthestGlance)
            ?? FindPixelTowards(goal, Sidesteps, OnThePoint, mayTurnBack: true);
        return pixel is { } onGround ? Say(OnTheWay, onGround) : NoWay;
    }

    private Vector2? FindPixelTowards(
        Vector3 goal, Vector3[] sidesteps, float shortestStride, float farthestTap = FarthestTap, bool mayTurnBack = false)
    {
        var ground = services.Resolve<PathfindingService>();
        var here = Player!.Position;
        List<Vector3> corners = [];
        ground.FindPathAsync(here.XZ, goal.XZ, corners, _ => { });

        // The first corner is the cell where she stands, unless the way ends there.
        List<Vector3> steps = [];
        for (int next = corners.Count > 1 ? 1 : 0; next < corners.Count && steps.Count * TapSpacing < farthestTap;)
        {
            steps.Add(here = Maths.MoveTowards(here, corners[next] with { Y = here.Y }, TapSpacing));
            next += here.XZ == corners[next].XZ ? 1 : 0;
        }

        // The farthest step of the way; where that is hidden, a spot beside it. One that is farther from the step than she is
        // would have her turn to and fro.
        return Enumerable.Reverse(steps)
            .SelectMany(step => sidesteps
                .Where(aside => mayTurnBack || aside.Length() < Vector3.Distance(step, Player.Position))
                .Select(aside => step + aside))
            .Where(spot => !ground.IsCollision(spot.XZ) && Vector3.Distance(spot, Player.Position) >= shortestStride)
            .Select(spot => FindFreePixelOf(spot with { Y = ground.GetTerrainHeight(spot.X, spot.Z) }))
            .FirstOrDefault(pixel => pixel is not null);
    }
}
