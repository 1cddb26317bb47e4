namespace ORV.Views;

/// <summary>Says for a moment how much was won and where it is kept, and removes itself.</summary>
public sealed class LootNote : Component
{
    private const float FadeSeconds = 0.2f;
    private const float ShownSeconds = 2.8f;

    public CanvasGroup Group = null!;
    public Image Icon = null!;
    public Text Amount = null!;
    public Text Place = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    public void Init(Sprite? icon, int amount, string place)
    {
        Icon.Sprite = icon;
        Amount.Value = $"+{amount}";
        Place.Value = place;
        StartRoutine(Stay());
    }

    private IEnumerator<Wait> Stay()
    {
        var fade = new Tween(FadeSeconds) { UseRealTime = true };
        yield return Wait.For(fade.Play(0, 1, alpha => Group.Alpha = alpha));
        yield return Wait.RealSeconds(ShownSeconds);
        yield return Wait.For(fade.Play(1, 0, alpha => Group.Alpha = alpha));
        _instantiationService.DestroyInstance(GameObject);
    }
}
