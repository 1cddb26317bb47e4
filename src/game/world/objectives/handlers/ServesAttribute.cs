using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Names the objectives whose rule the handler is. That is all it takes for stages to use it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ServesAttribute(params ObjectiveType[] types) : Attribute
{
    public IReadOnlyList<ObjectiveType> Types { get; } = types;
}
