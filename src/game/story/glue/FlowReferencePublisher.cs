namespace ORV.Flow;

/// <summary>Lets scripts find its object by a key; of several with one key, they find the one switched on last.</summary>
public sealed class FlowReferencePublisher : Component
{
    public string Key = "";

    private FlowService? _flowService;

    [Inject]
    public void AfterInject(FlowService flowService)
    {
        _flowService = flowService;
        flowService.Register(Key, GameObject);
    }

    protected override void Enabled() => _flowService?.Register(Key, GameObject);
}
