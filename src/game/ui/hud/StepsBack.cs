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

    public CanvasGroup Group = null!;

    /// <summary>A change to one of these is news.</summary>
    public List<Graphic> Watched = [];

    /// <summary>The piece stays while this shows.</summary>
    public GameObject? Alarm;

    [Inject] private readonly UiService? _uiService = null;
    [Inject] private readonly GameObjectLookupService? _lookupService = null;

    private int _lookBefore;
    private double _lastNews;

    /// <summary>For news that no graphic tells.</summary>
    public void StepForward() => _lastNews = World.Clock.ExactRealTime;

    protected override void Enabled()
    {
        StepForward();
        Group.Alpha = 1;
    }

    protected override void LateUpdate()
    {
        int look = ReadLook();
        if (look != _lookBefore || IsWanted())
            StepForward();
        _lookBefore = look;

        bool isOld = World.Clock.ExactRealTime - _lastNews > Patience;
        float faint = isOld && HidesSomething() ? SeeThrough : Faint;
        float change = (1 - faint) * World.Clock.RealDeltaTime / (isOld ? SecondsToFade : SecondsToReturn);
        Group.Alpha = Maths.MoveTowards(Group.Alpha, isOld ? faint : 1, change);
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
        if (IsMouseNear() || Alarm.OrNull() is { ActiveInHierarchy: true })
            return true;

        return _uiService?.IsVisible(ScreenType.TutorialClickHint) == true
            && _uiService.GetLoadedBaseView<TutorialClickHintView>(ScreenType.TutorialClickHint) is { } lesson
            && lesson.Data.FollowTarget.OrNull()?.IsChildOf(Transform) == true;
    }

    private bool IsMouseNear()
    {
        var place = RectTransform.ScreenRect;
        return World.Input.Cursor is { } mouse
            && Vector2.Distance(Vector2.Clamp(mouse, place.Min, place.Max), mouse) < NearMouse * Transform.WorldScale.X;
    }
}
