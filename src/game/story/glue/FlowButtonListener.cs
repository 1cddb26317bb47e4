namespace ORV.Flow;

/// <summary>Tells scripts of each click on the button of its object.</summary>
public sealed class FlowButtonListener : Component
{
    public string FlowClickEventName = "";

    [Inject] private readonly FlowService? _flowService = null;

    public void ButtonClicked() => _flowService?.MessageBroker.TellScripts(FlowClickEventName);

    protected override void Started() => GetComponent<Button>()?.OnClick.AddListener(ButtonClicked);
}
