namespace ORV.Messaging;

/// <summary>Ties callbacks to the engine objects that they belong to, so that nobody has to remember to unsubscribe.</summary>
internal static class OwnedSubscriptions
{
    extension(Delegate callback)
    {
        /// <summary>The engine object whose method it is. A lambda that captures a local has none.</summary>
        public EngineObject? Owner => callback.Target as EngineObject;

        public bool HasOutlivedOwner => callback.Owner is { IsDestroyed: true };
    }
}
