namespace ORV.Views;

/// <summary>A piece of the HUD that asks for something: it waits until a scene or a talk is over, and leaves it a moment.</summary>
public sealed class StoryFirst : WidgetComponent
{
    private const float Breath = 5;

    /// <summary>A scene that belongs to the arrival begins within so many seconds.</summary>
    private const float SecondsToBegin = 1.5f;

    private const float SecondsToFade = 0.4f;

    private static readonly ScreenType[] Moments = [ScreenType.Teaser, ScreenType.LevelUp, ScreenType.CharacterDialog];

    public CanvasGroup Group = null!;

    [Inject] private readonly UiService? _uiService = null;

    private float _left;

    /// <summary>Whether a scene or a talk lies over the HUD.</summary>
    internal static bool IsMoment(UiService? uiService)
    {
        foreach (var moment in Moments)
        {
            if (uiService?.IsVisible(moment) == true)
                return true;
        }
        return false;
    }

    protected override void Enabled() => (Group.Alpha, Group.TakesRays, _left) = (0, false, SecondsToBegin);

    protected override void LateUpdate()
    {
        _left = IsMoment(_uiService) ? Breath : MathF.Max(0, _left - World.Clock.RealDeltaTime);
        bool isDue = _left == 0;
        if (isDue && Group.Alpha == 1)
            return;

        Group.TakesRays = isDue;
        Group.Alpha = Maths.MoveTowards(Group.Alpha, isDue ? 1 : 0, World.Clock.RealDeltaTime / SecondsToFade);
    }
}
