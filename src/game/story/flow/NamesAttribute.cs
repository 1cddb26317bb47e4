namespace ORV.Flow;

/// <summary>What a text in a script stands for.</summary>
public enum NameKind { Key, Message, ObjectName, TextKey, Objective, Animation }

/// <summary>Has the asset check look for every constant that a script passes for this parameter.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class NamesAttribute(NameKind kind) : Attribute
{
    public NameKind Kind { get; } = kind;
}

/// <summary>One name in the code of a graph. The compiler writes these (tools/Analyzers/ScriptNameGenerator).</summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class ScriptNameAttribute(Type graph, NameKind kind, string name, string file, int line) : Attribute
{
    public Type Graph { get; } = graph;

    public NameKind Kind { get; } = kind;

    public string Name { get; } = name;

    public SourceLocation Where { get; } = new(file, line);
}
