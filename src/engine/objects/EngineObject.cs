using System.Diagnostics.CodeAnalysis;

namespace SceneEngine;

/// <summary>Anything the engine keeps that can be destroyed while references to it live on.</summary>
public abstract class EngineObject
{
    private static int _lastId;

    public int InstanceId { get; } = Interlocked.Increment(ref _lastId);

    public virtual string Name { get; set; } = "";

    /// <summary>The file and line that describe it; empty for what code has made.</summary>
    public SourceLocation Source { get; internal set; }

    public bool IsDestroyed { get; private set; }

    private protected bool IsBeingDestroyed { get; private set; }

    /// <summary>Destroys it at the end of the frame; until then it stays as it is.</summary>
    public void Destroy()
    {
        if (!IsBeingDestroyed)
            World.Current.DestroyAtEndOfFrame(this);
    }

    /// <summary>Destroys it before the call returns; meant for tear-down.</summary>
    public void DestroyNow()
    {
        if (IsBeingDestroyed)
            return;
        IsBeingDestroyed = true;
        TearDown();
        IsDestroyed = true;
    }

    public sealed override int GetHashCode() => InstanceId;

    public sealed override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public override string ToString() => $"{GetType().Name} '{Name}'";

    private protected virtual void TearDown()
    {
    }
}

/// <summary>The test that takes the place of a comparison with null.</summary>
public static class EngineObjectExtensions
{
    /// <summary>False for null and for what was destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? candidate) => candidate is { IsDestroyed: false };

    /// <summary>The object if it exists, else null: for use before <c>?.</c> and <c>??</c>.</summary>
    public static T? OrNull<T>(this T? candidate) where T : EngineObject => candidate.Exists() ? candidate : null;
}
