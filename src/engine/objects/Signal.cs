using System.Reflection;

namespace SceneEngine;

/// <summary>A call that an asset file has wired to a signal: a public method, with the argument written there, if any.</summary>
public sealed record WiredCall(EngineObject Target, MethodInfo Method, object? Argument)
{
    // Kept, since some signals are raised in every frame of a drag.
    private Action<object?>? _call;

    /// <summary>A method that takes an argument gets the written one, else <paramref name="value"/>.</summary>
    internal void Invoke(object? value = null)
    {
        if (Target.Exists())
            Guard.Run(_call ??= CreateCall(), Argument ?? value, Target);
    }

    private Action<object?> CreateCall()
    {
        var invoker = MethodInvoker.Create(Method);
        return Method.GetParameters().Length == 0 ? _ => invoker.Invoke(Target) : argument => invoker.Invoke(Target, argument);
    }
}

/// <summary>An event that code can listen to and that an asset file can wire. Wired calls come first.</summary>
public abstract class SignalBase
{
    /// <summary>What the file has wired; no code removes these.</summary>
    public IReadOnlyList<WiredCall> WiredCalls { get; internal set; } = [];

    /// <summary>Those that code has added: a figure that must not grow from one opening of a screen to the next.</summary>
    public abstract int ListenerCount { get; }

    /// <summary>The type of the value that it carries, if it carries one.</summary>
    internal abstract Type? ValueType { get; }

    private protected void CallWired(object? value)
    {
        for (int i = 0; i < WiredCalls.Count; i++)
            WiredCalls[i].Invoke(value);
    }
}

/// <inheritdoc/>
public sealed class Signal : SignalBase
{
    private Action? _listeners;

    public override int ListenerCount => _listeners?.GetInvocationList().Length ?? 0;

    internal override Type? ValueType => null;

    public void AddListener(Action listener) => _listeners += listener;

    public void RemoveListener(Action listener) => _listeners -= listener;

    /// <summary>The only one from now on, or none.</summary>
    public void SetListener(Action? listener) => _listeners = listener;

    public void Invoke()
    {
        if (WiredCalls.Count > 0)
            CallWired(null);
        foreach (var listener in Delegate.EnumerateInvocationList(_listeners))
            Guard.Run(listener, listener.Target);
    }
}

/// <inheritdoc/>
public sealed class Signal<T> : SignalBase
{
    private Action<T>? _listeners;

    public override int ListenerCount => _listeners?.GetInvocationList().Length ?? 0;

    internal override Type? ValueType => typeof(T);

    public void AddListener(Action<T> listener) => _listeners += listener;

    public void RemoveListener(Action<T> listener) => _listeners -= listener;

    /// <inheritdoc cref="Signal.SetListener"/>
    public void SetListener(Action<T>? listener) => _listeners = listener;

    public void Invoke(T value)
    {
        if (WiredCalls.Count > 0)
            CallWired(value);
        foreach (var listener in Delegate.EnumerateInvocationList(_listeners))
            Guard.Run(listener, value, listener.Target);
    }
}
