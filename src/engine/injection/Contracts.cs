namespace SceneEngine;

/// <summary>Marks a method, field or property that the container fills. Those of a base class come first.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InjectAttribute : Attribute;

/// <summary>A bound class that wants one call when the container has been built.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>A bound class that wants a call in every frame, before the components get theirs.</summary>
public interface ITickable
{
    void Tick();
}

/// <summary>A bound class that wants a call at every fixed step.</summary>
public interface IFixedTickable
{
    void FixedTick();
}
