using ORV.Msgs.ActionButtons;

namespace ORV.Views;

/// <summary>The button that floats over one place in the world.</summary>
[Order(AfterTheCamera)]
public sealed class UiSubviewActionbutton : Component
{
    internal const int AfterTheCamera = 100;

    public PointerTrigger Button = null!;
    public Image Icon = null!;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    [Transient]
    public UiDataActionbutton? ActionButtonData { get; set; }

    public void OnEventMouseDown(PointerEvent pointer)
    {
        if (ActionButtonData is { } data)
            _messageBroker.Pub(new ButtonPressed<UiDataActionbutton>(data));
    }

    protected override void Started()
    {
        if (ActionButtonData is not { } data)
            return;

        if (data.Icon.Exists())
            Icon.Sprite = data.Icon;
        var press = data.MouseDownMeansClick ? Button.OnDown : Button.OnClick;
        press.AddListener(OnEventMouseDown);
    }

    protected override void LateUpdate()
    {
        if (ActionButtonData is { } data && World.Rendering.MainCamera is { } camera)
            Transform.Position = camera.WorldToScreenPoint(data.WorldPos) with { Z = 0 };
    }
}
