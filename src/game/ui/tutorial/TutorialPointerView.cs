using static ORV.Views.TutorialClickHintView;

namespace ORV.Views;

/// <summary>What the tutorial's hand and its mask share: a pointer that stays on a widget or on a point.</summary>
public abstract class TutorialPointerView : BaseDataView<ScreenData>
{
    /// <summary>Late enough to find action buttons in their place.</summary>
    internal const int AfterTheButtons = UiSubviewActionbutton.AfterTheCamera + 1;

    /// <summary>The ring goes round a widget up to this size, in canvas units; on a larger one it would hide the words.</summary>
    private const float RingRoom = 200;

    /// <summary>The hand points up and to the left: degrees, anticlockwise from the right.</summary>
    private const float UnturnedBearing = 135;

    private static readonly Vector2 MarginOnTheMap = new(40);

    /// <summary>Clear of the HUD, or the hand would seem to mean the gems or the backpack.</summary>
    private static readonly Vector2 MarginInAStage = new(200, 210);

    /// <summary>These open by themselves and wait for an answer, which a tutorial must not keep the player from giving.</summary>
    private static readonly ScreenType[] Interruptions =
        [ScreenType.Connect, ScreenType.Error, ScreenType.UnhandledError, ScreenType.UpdateRequired, ScreenType.Pause];

    public RectTransform ArrowTransform = null!;

    /// <summary>Hides the whole screen, and lets all taps through, while interrupted or while the target is covered.</summary>
    public CanvasGroup Group = null!;

    private bool _hadTarget;

    /// <summary>Whoever has opened the screen may go on changing it.</summary>
    public ScreenData Data { get; private set; } = new();

    protected Vector3 PlaceInWorld => (Data.FollowTarget.OrNull()?.Position ?? Vector3.Zero) + Data.Position;

    /// <summary>The widget that is pointed at, while it is on the screen.</summary>
    protected RectTransform? VisibleWidget =>
        !Data.PositionInWorld && Data.FollowTarget.OrNull() is RectTransform { GameObject.ActiveInHierarchy: true } widget
            ? widget
            : null;

    /// <summary>Otherwise the hand is shown.</summary>
    protected bool ShowsRing =>
        Data.UseRingPointer && (VisibleWidget is not { } widget || MathF.Max(widget.Width, widget.Height) <= RingRoom);

    protected override void OnScreenShow(ScreenData? viewData)
    {
        Data = viewData ?? new ScreenData();
        _hadTarget = Data.FollowTarget.Exists();
        ArrowTransform.LocalEulerAngles = new Vector3(0, 0, Data.Rotation);
    }

    protected override void LateUpdate()
    {
        Group.TakesRays = !IsInterrupted() && !IsTargetCovered();
        Group.Alpha = Group.TakesRays ? 1 : 0;

        var target = Data.FollowTarget.OrNull();
        if (_hadTarget && !target.Exists())
            ArrowTransform.GameObject.SetActive(false);
        else if (Data.PositionInWorld)
            PointIntoWorld(PlaceInWorld);
        else if (target.Exists())
            PointAt(MiddleOf(target) + Data.Position.XY, target.GameObject.ActiveInHierarchy);
        else
            PointAt(ArrowTransform.Parent!.TransformPoint(Data.Position).XY, isVisible: true);
    }

    /// <summary>A widget's own position is its pivot, which often is a corner.</summary>
    private static Vector2 MiddleOf(Transform target) => target is RectTransform box ? box.ScreenRect.Center : target.Position.XY;

    private bool IsInterrupted()
    {
        foreach (var screen in Interruptions)
        {
            if (UiService.IsVisible(screen))
                return true;
        }

        return false;
    }

    /// <summary>A new level, say, opens its popup over the button that is pointed at, and has to be answered first.</summary>
    private bool IsTargetCovered()
    {
        var front = UiService.GetActivePopupType() is var popup and not ScreenType.None ? popup : UiService.GetActiveScreenType();
        if (front == ScreenType.None)
            return false;

        return Data.PositionInWorld
            || (VisibleWidget?.GetComponentInParent<UiLayout>() is { } home
                && home.UiLayer.GetSelection() < UiLayer.OverlayLayer && home.ScreenType.GetSelection() != front);
    }

    /// <summary>For a point out of sight, the pointer waits as far out as it may, and turns to show the way.</summary>
    private void PointIntoWorld(Vector3 point)
    {
        if (World.Rendering.MainCamera is not { } camera)
            return;

        var middle = World.ScreenSize / 2;
        var projected = camera.WorldToScreenPoint(point);
        bool isBehind = projected.Z < 0;
        var way = (projected.XY - middle) * (isBehind ? -1 : 1);
        var margin = camera.IsOrthographic ? MarginOnTheMap : MarginInAStage;
        var reach = Vector2.Abs(way) / (middle - margin * Transform.WorldScale.X);
        float excess = MathF.Max(reach.X, reach.Y);
        bool isOut = excess > 1 || (isBehind && excess > 0);
        PointAt(isOut ? middle + way / excess : projected.XY, isVisible: true);
        ArrowTransform.LocalEulerAngles =
            new Vector3(0, 0, isOut ? MathF.Atan2(way.Y, way.X) * Maths.RadiansToDegrees - UnturnedBearing : Data.Rotation);
    }

    private void PointAt(Vector2 pixel, bool isVisible)
    {
        ArrowTransform.Position = new Vector3(pixel, 0);
        ArrowTransform.GameObject.SetActive(isVisible);
    }
}
