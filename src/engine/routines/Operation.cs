namespace SceneEngine;

/// <summary>Something that takes frames and can be waited for. Whoever waits goes on in the very call that ends it.</summary>
public class Operation
{
    internal static readonly Operation Over = new() { IsDone = true };

    private Action? _whenDone;

    public bool IsDone { get; private set; }

    /// <summary>Why it failed, if it did.</summary>
    public Exception? Error { get; private set; }

    public bool Failed => Error is not null;

    /// <summary>Calls back when it is over, or at once if it is already.</summary>
    public void WhenDone(Action callback)
    {
        if (IsDone)
            Guard.Run(callback, this);
        else
            _whenDone += callback;
    }

    protected internal void Finish(Exception? error = null)
    {
        if (IsDone)
            return;

        IsDone = true;
        Error = error;
        var callbacks = _whenDone;
        _whenDone = null;
        foreach (var callback in Delegate.EnumerateInvocationList(callbacks))
            Guard.Run(callback, this);
    }
}

/// <summary>An operation that brings something.</summary>
public sealed class Operation<T> : Operation where T : class
{
    /// <summary>None until it is done, and none if nothing was found or it failed.</summary>
    public T? Result { get; internal set; }
}
