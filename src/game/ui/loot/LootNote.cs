namespace ORV.Views;

/// <summary>
/// Says for a moment how much was won and where it is kept, and removes itself. It never lies over a window, in which the prize
/// may still be seen: its time begins, or goes on, once that has closed.
/// </summary>
public sealed class LootNote : Component
{
    private const float FadeSeconds = 0.2f;
    private const float ShownSeconds = 3.2f;

    public CanvasGroup Group = null!;
    public Image Icon = null!;
    public Text Amount = null!;
    public Text Place = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly UiService _uiService = null!;

    private int _amount;
    private float _secondsSeen;

    public void Add(Sprite? icon, int amount, string place)
    {
        _amount += amount;
        _secondsSeen = MathF.Min(_secondsSeen, FadeSeconds);
        Icon.Sprite = icon;
        Amount.Value = $"+{_amount}";
        Place.Value = place;
    }

    protected override void Update()
    {
        bool isCovering = _uiService.IsAnyScreenOrPopupOpen();
        if (!isCovering)
            _secondsSeen += World.Clock.RealDeltaTime;
        Group.Alpha = isCovering ? 0 : Maths.Clamp01(MathF.Min(_secondsSeen, ShownSeconds - _secondsSeen) / FadeSeconds);
        if (_secondsSeen >= ShownSeconds)
            _instantiationService.DestroyInstance(GameObject);
    }
}
