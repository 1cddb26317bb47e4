namespace ORV.Flow;

/// <summary>Takes the next message of a name, also while its host is off, and hands it over at its next poll.</summary>
public sealed class Flow_MessageBrokerListener : TimedWait<GameObject?>
{
    private string _messageTypeName = "";
    private FlowBrokerMessage? _result;

    internal override bool IsPolledInArmingPass => false;

    protected override string Awaited => $"the message '{_messageTypeName}'";

    public Flow_MessageBrokerListener In(FlowGraph graph, [Names(NameKind.Message)] string messageTypeName, int timeOut = 0)
    {
        Arm(graph, timeOut);
        (_messageTypeName, _result) = (messageTypeName, null);
        Game.MessageBroker.Sub<FlowBrokerMessage>(OnMessage);
        return this;
    }

    protected override bool TryTake(out GameObject? found)
    {
        found = _result?.MessageData;
        return _result is not null;
    }

    protected override void Release() => Game.MessageBroker.Unsubscribe<FlowBrokerMessage>(OnMessage);

    private void OnMessage(FlowBrokerMessage message)
    {
        if (message.MessageTypeName == _messageTypeName)
            _result ??= message;
    }

    /// <summary>Tells scripts of a click or another named moment, and of the object concerned.</summary>
    public sealed record FlowBrokerMessage(string MessageTypeName, GameObject? MessageData = null);
}
