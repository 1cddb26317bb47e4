namespace ORV.Views;

/// <summary>A text that rises, fades and removes itself. It has a child for each colour type, named in lower case.</summary>
public sealed class ActionResultDisplayText : Component
{
    public CanvasGroup Group = null!;
    public Image Icon = null!;

    /// <summary>Of the fade, in real seconds.</summary>
    public float Duration = 1;
    public float Speed = 50;
    public float TravelDistance = 30;
    public int FontSizeSmall = 32;
    public int FontSizeMedium = 48;
    public int FontSizeLarge = 64;
    public int FontSizeHuge = 80;
    public int FontSizeExorbitant = 96;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    public void Init(TextBlock block)
    {
        foreach (var text in GetComponentsInChildren<Text>(includeInactive: true))
        {
            text.GameObject.SetActive(text.Name.Equals(block.Type.ToString(), StringComparison.OrdinalIgnoreCase));
            text.Value = block.Text;
            text.FontSize = SizeOf(block.Size);
        }

        Icon.Sprite = block.Icon;
        Icon.GameObject.SetActive(block.Icon.Exists());
        StartRoutine(new Tween(Duration, Ease.In) { UseRealTime = true }.Play(1, 0, alpha => Group.Alpha = alpha));
        StartRoutine(Rise());
    }

    private int SizeOf(TextBlock.FontSize size) => size switch
    {
        TextBlock.FontSize.Small => FontSizeSmall,
        TextBlock.FontSize.Medium => FontSizeMedium,
        TextBlock.FontSize.Large => FontSizeLarge,
        TextBlock.FontSize.Huge => FontSizeHuge,
        _ => FontSizeExorbitant,
    };

    /// <summary>Step by step, for it is given its place only when its width is known.</summary>
    private IEnumerator<Wait> Rise()
    {
        float risen = 0;
        yield return Wait.For(new Tween(TravelDistance / Speed).Play(0, TravelDistance, height =>
        {
            Transform.LocalPosition += Vector3.UnitY * (height - risen);
            risen = height;
        }));
        _instantiationService.DestroyInstance(GameObject);
    }
}
