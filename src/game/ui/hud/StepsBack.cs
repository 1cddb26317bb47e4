namespace ORV.Views;

/// <summary>
/// A piece of the HUD that grows faint when there has been nothing new in it for a while, because the world lies behind it.
/// It is back at once when something changes, when the mouse comes near, and while a lesson points at it. Where an enemy or a
/// find stands behind it, it grows fainter still.
/// </summary>
public sealed class StepsBack : WidgetComponent
{
    private const float Patience = 6;
    private const float Faint = 0.7f;
    private const float SeeThrough = 0.35f;
    private const float SecondsToFade = 1;
    private const float SecondsToReturn = 0.15f;

    /// <summary>In canvas units.</summary>
    private const float NearMouse = 90;

    /// <summary>Whoever aims at a button stays near it for so long; a click on the way on is quicker.</summary>
    private const float SecondsToAim = 0.3f;

    /// <summary>Whoever has just sent the player on means the next click for the way, too.</summary>
    private const float SecondsBetweenSteps = 1;

    /// <summary>A mouse that has moved less, in canvas units, since it sent the player on still does so.</summary>
    private const float SameSpot = 24;

    public CanvasGroup Group = null!;

    /// <summary>A change to one of these is news.</summary>
    public List<Graphic> Watched = [];

    /// <summary>The piece stays while this shows.</summary>
    public GameObject? Alarm;

    /// <summary>
    /// For buttons that lie where the way on leads: unless the mouse has aimed at one, a click there belongs to the world, and so
    /// do the next ones on the same spot.
    /// </summary>
    public bool GivesWay;

    [Inject] private readonly UiService? _uiService = null;
    [Inject] private readonly GameObjectLookupService? _lookupService = null;

    private int _lookBefore;
    private double _lastNews;
    private double _mouseCame;
    private double _lastStep;
    private Vector2? _walksTo;

    /// <summary>For news that no graphic tells.</summary>
    public void StepForward() => _lastNews = World.Clock.ExactRealTime;

    protected override void Enabled()
    {
        StepForward();
        Group.Alpha = 1;
        Group.TakesRays = true;
    }

    protected override void LateUpdate()
    {
        int look = ReadLook();
        bool isWanted = IsWanted();
        if (look != _lookBefore || isWanted)
            StepForward();
        _lookBefore = look;

        bool isOld = World.Clock.ExactRealTime - _lastNews > Patience;
        float faint = isOld && HidesSomething() ? SeeThrough : Faint;
        float change = (1 - faint) * World.Clock.RealDeltaTime / (isOld ? SecondsToFade : SecondsToReturn);
        Group.Alpha = Maths.MoveTowards(Group.Alpha, isOld ? faint : 1, change);

        // Without a mouse, nothing but a touch could bring it back.
        Group.TakesRays = !GivesWay || isWanted || World.Input.Cursor is null;
    }

    private bool HidesSomething()
    {
        if (World.Rendering.MainCamera is not { } camera || _lookupService is null)
            return false;

        var place = RectTransform.ScreenRect;
        foreach (var thing in _lookupService.GetPOIs())
        {
            if (thing.OrNull() is { ActiveInHierarchy: true }
                && place.Contains(camera.WorldToScreenPoint(thing.Transform.Position).XY))
            {
                return true;
            }
        }
        return false;
    }

    private int ReadLook()
    {
        var look = new HashCode();
        foreach (var graphic in Watched)
        {
            look.Add(graphic.Color);
            look.Add((graphic as Text)?.Value);
        }
        return look.ToHashCode();
    }

    private bool IsWanted()
    {
        if (IsAimedAt() || Alarm.OrNull() is { ActiveInHierarchy: true })
            return true;

        return _uiService?.IsVisible(ScreenType.TutorialClickHint) == true
            && _uiService.GetLoadedBaseView<TutorialClickHintView>(ScreenType.TutorialClickHint) is { } lesson
            && lesson.Data.FollowTarget.OrNull()?.IsChildOf(Transform) == true;
    }

    private bool IsAimedAt()
    {
        if (!Group.TakesRays && World.Input.TouchCount > 0)
            _lastStep = World.Clock.ExactRealTime;

        var place = RectTransform.ScreenRect;
        float near = NearMouse * Transform.WorldScale.X;
        if (World.Input.Cursor is not { } mouse || Vector2.Distance(Vector2.Clamp(mouse, place.Min, place.Max), mouse) >= near)
        {
            _mouseCame = World.Clock.ExactRealTime;
            return false;
        }

        if (!GivesWay)
            return true;
        if (!Group.TakesRays && World.Input.TouchCount > 0)
            _walksTo = mouse;
        if (_walksTo is { } spot && Vector2.Distance(spot, mouse) < SameSpot * Transform.WorldScale.X)
            _mouseCame = World.Clock.ExactRealTime;
        else
            _walksTo = null;
        return World.Clock.ExactRealTime - _mouseCame >= SecondsToAim
            && World.Clock.ExactRealTime - _lastStep >= SecondsBetweenSteps;
    }
}
