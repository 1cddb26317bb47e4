namespace ORV.Flow;

/// <summary>Sends the messages that designers name in a scene.</summary>
public static class FlowMessages
{
    /// <summary>An empty name sends nothing.</summary>
    public static void TellScripts(this ORVMessageBroker broker, string name, GameObject? subject = null)
    {
        if (name.Length > 0)
            broker.Pub(new Flow_MessageBrokerListener.FlowBrokerMessage(name, subject));
    }
}
