namespace ORV.Views;

/// <summary>The hand with which a tutorial points at what the player should tap.</summary>
[Order(AfterTheButtons)]
public sealed class TutorialClickHintView : TutorialPointerView
{
    private const int HandsInALargeTarget = 3;

    /// <summary>Its pivot is the fingertip, and unturned it points up.</summary>
    public RectTransform PointerClickHint = null!;

    /// <summary>From a widget's corner to the fingertip, along each axis.</summary>
    public float Gap = 36;

    protected override void OnScreenShow(ScreenData? viewData)
    {
        base.OnScreenShow(viewData);
        PointerClickHint.GameObject.SetActive(!ShowsRing);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        PointerClickHint.GameObject.SetActive(!ShowsRing);
        PlaceHand();
    }

    /// <summary>
    /// Beside the target, so that it covers nothing: below on the right, unless turned or out of room there.
    /// A large one, like a map, has room for the hand itself. Over a widget lies what it belongs to, so where there is no
    /// room below it, the hand comes from the side.
    /// </summary>
    private void PlaceHand()
    {
        float scale = Transform.WorldScale.X;
        var middle = ArrowTransform.Position.XY;
        var reach = Vector2.Zero;
        if (FindButtonOfPlace() is { } button)
        {
            (middle, reach) = (button.ScreenRect.Center, button.ScreenRect.Size / 2);
            ArrowTransform.LocalEulerAngles = new Vector3(0, 0, Data.Rotation);
        }

        var gap = new Vector2(Data.HideScreenMask ? 0 : Gap * scale);
        var lowest = new Vector2(PointerClickHint.Height * scale);
        var highest = World.ScreenSize - lowest;

        var side = ArrowTransform.Rotation.Rotate(new Vector3(1, -1, 0)).XY;
        if (VisibleWidget is { } widget && !HasRoomForTheHand(widget))
        {
            reach = widget.ScreenRect.Size / 2 + gap;
            if (side.Y < 0 && middle.Y - reach.Y < lowest.Y)
                (side, reach) = (new Vector2(FindOuterSide(widget), 0), reach - gap);
        }

        var tip = middle + Vector2.Clamp(side, -Vector2.One, Vector2.One) * reach;
        for (int axis = 0; axis < 2; axis++)
        {
            if (side[axis] == 0 || (side[axis] > 0 ? tip[axis] <= highest[axis] : tip[axis] >= lowest[axis]))
                continue;

            side[axis] = -side[axis];
            tip[axis] = 2 * middle[axis] - tip[axis];
            tip[axis] = side[axis] > 0 ? MathF.Min(tip[axis], highest[axis]) : MathF.Max(tip[axis], lowest[axis]);
        }

        PointerClickHint.Position = new Vector3(tip, 0);
        PointerClickHint.EulerAngles = new Vector3(0, 0, MathF.Atan2(side.X, -side.Y) * Maths.RadiansToDegrees);
    }

    /// <summary>What is to be clicked at a place in the world, once she has come near.</summary>
    private RectTransform? FindButtonOfPlace() => Data.PositionInWorld && UiService.IsVisible(ScreenType.ActionButtons)
        ? UiService.GetLoadedBaseView<ActionButtonView>(ScreenType.ActionButtons)?.FindButtonOver(PlaceInWorld)
        : null;

    /// <summary>Away from the other buttons of its row.</summary>
    private static int FindOuterSide(RectTransform widget) =>
        widget.Parent is RectTransform row && widget.ScreenRect.Center.X < row.ScreenRect.Center.X - 1 ? -1 : 1;

    private bool HasRoomForTheHand(RectTransform widget) =>
        MathF.Min(widget.Width, widget.Height) > HandsInALargeTarget * PointerClickHint.Height;

    /// <summary>What the hand and the mask point at, and how; both screens get the same one.</summary>
    public sealed class ScreenData
    {
        /// <summary>An offset from the target. Without one: a world point, or canvas units from the screen's middle.</summary>
        public Vector3 Position;
        public Transform? FollowTarget;
        public bool PositionInWorld;

        /// <summary>Only the target, which must be a widget, can be tapped.</summary>
        public bool IsRestrictingInteraction;
        public bool HideScreenMask;

        /// <summary>Degrees, anticlockwise.</summary>
        public float Rotation;
        public bool UseRingPointer;
    }
}
