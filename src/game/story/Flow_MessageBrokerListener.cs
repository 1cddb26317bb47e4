namespace ORV.Flow;

/// <summary>The script node that waits for a named message. Scripts are not built yet; their message is.</summary>
public static class Flow_MessageBrokerListener
{
    /// <summary>Tells scripts of a click or another named moment, and of the object concerned.</summary>
    public sealed record FlowBrokerMessage(string MessageTypeName, GameObject? MessageData = null);
}
