using System.Collections.Frozen;
using System.Reflection;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Names the objectives whose rule the handler is. That is all it takes for stages to use it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ServesAttribute(params ObjectiveType[] types) : Attribute
{
    private static readonly FrozenDictionary<ObjectiveType, ConstructorInfo> Handlers = (
        from handler in typeof(ServesAttribute).Assembly.GetTypes()
        from type in handler.GetCustomAttribute<ServesAttribute>()?.Types ?? []
        select (type, handler.GetConstructors()[0])).ToFrozenDictionary(row => row.type, row => row.Item2);

    public IReadOnlyList<ObjectiveType> Types { get; } = types;

    /// <param name="collaborators">Of these, each handler gets those that its constructor asks for.</param>
    /// <returns>None for a type that no handler serves.</returns>
    public static ObjectiveHandler? Create(ObjectiveType type, params object[] collaborators) =>
        Handlers.GetValueOrDefault(type) is { } constructor
            ? (ObjectiveHandler)constructor.Invoke([.. constructor.GetParameters().Select(parameter =>
                collaborators.First(parameter.ParameterType.IsInstanceOfType))])
            : null;
}
