using System.Collections.Concurrent;
using System.Reflection;

namespace SceneEngine;

/// <summary>Components with a lower order get each frame callback earlier; the default is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>The callbacks of a component, each named as its method.</summary>
[Flags]
internal enum Callback
{
    None = 0,
    Created = 1 << 0,
    Enabled = 1 << 1,
    Started = 1 << 2,
    FixedUpdate = 1 << 3,
    Update = 1 << 4,
    LateUpdate = 1 << 5,
    Disabled = 1 << 6,
    Destroyed = 1 << 7,
    ApplicationPaused = 1 << 8,
    ApplicationFocused = 1 << 9,
    ApplicationQuitting = 1 << 10,
    Animate = 1 << 11,
    TriggerEntered = 1 << 12,
    TriggerStayed = 1 << 13,
    TriggerExited = 1 << 14,
}

/// <summary>What the frame needs to know of a class of components, found out once.</summary>
internal sealed record ComponentTraits(int Order, Callback FrameCallbacks)
{
    private static readonly ConcurrentDictionary<Type, ComponentTraits> Known = [];

    public static ComponentTraits Of(Type type) => Known.GetOrAdd(type, static type => new ComponentTraits(
        type.GetCustomAttribute<OrderAttribute>()?.Order ?? 0,
        IfOverridden(type, Callback.Started) | IfOverridden(type, Callback.FixedUpdate)
        | IfOverridden(type, Callback.Update) | IfOverridden(type, Callback.Animate) | IfOverridden(type, Callback.LateUpdate)));

    public static void Forget() => Known.Clear();

    public bool Has(Callback callback) => (FrameCallbacks & callback) != 0;

    private static Callback IfOverridden(Type type, Callback callback)
    {
        var method = type.GetMethod(callback.ToString(), BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes);
        return method?.DeclaringType == typeof(Component) ? Callback.None : callback;
    }
}
