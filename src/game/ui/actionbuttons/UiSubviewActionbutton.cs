using ORV.Common;
using ORV.Controller;
using ORV.Msgs.ActionButtons;

namespace ORV.Views;

/// <summary>
/// The button that points at one place in the world. It floats over the place, and swings aside for the player, so that it
/// covers neither.
/// </summary>
[Order(AfterTheCamera)]
public sealed class UiSubviewActionbutton : Component
{
    internal const int AfterTheCamera = 100;

    /// <summary>From the point over the place to the middle of the button, in canvas units.</summary>
    private const float Reach = 108;

    /// <summary>How far down gems and water reach, in canvas units.</summary>
    private const float RoomForCounters = 112;

    /// <summary>The middle of the player's figure in the world, and how far around it nothing may lie.</summary>
    private const float PlayerHeight = 1.3f;
    private const float PlayerWidth = 0.7f;

    /// <summary>In seconds: a hand that has aimed at the button clicks so much later.</summary>
    private const float Reaction = 0.3f;

    private const float SwingStep = 15;
    private const float WidestSwing = 120;
    private const float DegreesASecond = 360;

    public PointerTrigger Button = null!;
    public Image Icon = null!;

    /// <summary>Turns around the middle of the button with the arrow on it.</summary>
    public RectTransform Pointer = null!;

    /// <summary>Covers the button and the thing that it stands for: a lesson about the one is about the other too.</summary>
    public RectTransform Scene = null!;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;

    /// <summary>From straight above the place, in degrees, anticlockwise.</summary>
    private float? _swing;
    private BoxCollider? _thing;

    /// <summary>Where the middle of the button was, and when it left.</summary>
    private readonly Queue<(Vector2 Middle, double Left)> _trail = new(capacity: 64);
    private Vector2? _middle;

    [Transient]
    public UiDataActionbutton? ActionButtonData { get; set; }

    public void OnEventMouseDown(PointerEvent pointer)
    {
        if (ActionButtonData is { } data)
            _messageBroker.Pub(new ButtonPressed<UiDataActionbutton>(data));
    }

    /// <summary>While the player walks, the button slides away from under the hand that is about to press it.</summary>
    public bool WasJustAt(Vector2 pixel)
    {
        float radius = ((RectTransform)Transform).Height / 2 * Transform.WorldScale.X;
        foreach (var (middle, left) in _trail)
        {
            if (World.Clock.ExactRealTime - left < Reaction && Vector2.Distance(middle, pixel) < radius)
                return true;
        }
        return false;
    }

    protected override void Started()
    {
        if (ActionButtonData is not { } data)
            return;

        if (data.Icon.Exists())
            Icon.Sprite = data.Icon;
        var press = data.MouseDownMeansClick ? Button.OnDown : Button.OnClick;
        press.AddListener(OnEventMouseDown);
        _thing = data.Behaviour.Location?.GetComponentInChildren<CustomInteractionPoint>()?.GetComponent<BoxCollider>();
    }

    /// <summary>It comes back where it belongs by then, without a swing.</summary>
    protected override void Disabled()
    {
        (_swing, _middle) = (null, null);
        _trail.Clear();
    }

    protected override void LateUpdate()
    {
        if (ActionButtonData is not { } data || World.Rendering.MainCamera is not { } camera)
            return;

        float scale = Transform.WorldScale.X;
        var place = camera.WorldToScreenPoint(data.WorldPos).XY;
        float wanted = FindSwing(camera, place, scale);
        float swing = Maths.MoveTowards(_swing ?? wanted, wanted, DegreesASecond * World.Clock.RealDeltaTime);
        if (swing != _swing)
            Pointer.LocalEulerAngles = new Vector3(0, 0, swing);
        _swing = swing;

        // A zoomed camera may have the top of a palm out of sight, or beneath the counters.
        var edge = new Vector2(((RectTransform)Transform).Height / 2 * scale);
        var highest = World.ScreenSize - edge - new Vector2(0, RoomForCounters * scale);
        MoveTo(Vector2.Clamp(place + Around(swing) * Reach * scale, edge, highest));
        FrameScene(camera, scale);
        if (_lookupService.GetPlayer()?.GetComponent<Errand>()?.IsDoneAt(data) == true && IsWithinReach())
            _messageBroker.Pub(new ButtonPressed<UiDataActionbutton>(data));
    }

    /// <summary>Neither a screen nor a lesson keeps fingers from it. Another place's button may lie over it.</summary>
    private bool IsWithinReach() =>
        World.Widgets.HitTest(Transform.Position.XY).OrNull()?.GetComponentInParent<ActionButtonView>().Exists() == true;

    private void MoveTo(Vector2 middle)
    {
        double now = World.Clock.ExactRealTime;
        while (_trail.TryPeek(out var oldest) && now - oldest.Left >= Reaction)
            _trail.Dequeue();
        if (_middle is { } before && before != middle)
            _trail.Enqueue((before, now));
        _middle = middle;
        Transform.Position = new Vector3(middle, 0);
    }

    private void FrameScene(Camera camera, float scale)
    {
        var button = ((RectTransform)Transform).ScreenRect;
        var (low, high) = (button.Min, button.Max);
        if (_thing.OrNull() is { } box)
        {
            for (int corner = 0; corner < 8; corner++)
            {
                var side = new Vector3(corner & 1, corner >> 1 & 1, corner >> 2) - new Vector3(0.5f);
                var pixel = camera.WorldToScreenPoint(box.Transform.TransformPoint(box.Center + side * box.Size)).XY;
                (low, high) = (Vector2.Min(low, pixel), Vector2.Max(high, pixel));
            }
        }

        Scene.Size = (high - low) / scale;
        Scene.Position = new Vector3((low + high) / 2, 0);
    }

    private static Vector2 Around(float swing)
    {
        var (sin, cos) = MathF.SinCos(swing * Maths.DegreesToRadians);
        return new Vector2(-sin, cos);
    }

    /// <summary>The least swing that leaves the player in sight, rather on the side where the button is already.</summary>
    private float FindSwing(Camera camera, Vector2 place, float scale)
    {
        if (_lookupService.GetPlayer()?.Transform is not { } player)
            return 0;

        var (feet, head) = (player.Position, player.Position + Vector3.Up * PlayerHeight);
        var (low, high) = (camera.WorldToScreenPoint(feet).XY, camera.WorldToScreenPoint(head).XY);
        float halfWidth = Vector2.Distance(low, camera.WorldToScreenPoint(feet + camera.Transform.Right * PlayerWidth / 2).XY);
        float room = halfWidth + ((RectTransform)Transform).Height / 2 * scale;
        float side = _swing is { } present && present != 0 ? MathF.Sign(present) : low.X < place.X ? -1 : 1;
        for (float swing = 0; swing <= WidestSwing; swing += SwingStep)
        {
            if (IsClear(side * swing))
                return side * swing;
            if (IsClear(-side * swing))
                return -side * swing;
        }
        return 0;

        bool IsClear(float swing) => Maths.DistanceToLine(place + Around(swing) * Reach * scale, low, high) >= room;
    }
}
