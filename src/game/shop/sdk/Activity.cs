namespace PaymentSDK;

/// <summary>The running app, as the payment library wants to be given it.</summary>
public sealed class Activity(object? instance) : RuntimeSDK.Object(instance)
{
    public const string PlayerClassName = "engine.Player";

    public static Activity GetCurrent() => new(Bridge.GetStatic(PlayerClassName, "currentActivity"));
}
