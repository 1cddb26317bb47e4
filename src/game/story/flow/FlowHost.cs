namespace ORV.Flow;

/// <summary>Carries a graph in a scene or template, and hands it the engine's callbacks.</summary>
public abstract class FlowHost : Component
{
    public abstract FlowGraph Graph { get; }

    protected override void Started() => Graph.Begin(this);

    protected override void Enabled() => Graph.Wake();

    protected override void Update() => Graph.Step();

    protected override void Disabled() => Graph.Sleep();

    protected override void Destroyed() => Graph.End();
}

/// <summary>The host of one kind of graph. Each graph has an empty subclass, by which files name it.</summary>
public abstract class FlowHost<TGraph> : FlowHost where TGraph : FlowGraph, new()
{
    /// <summary>The graph; a file sets its public fields in an element of this name.</summary>
    public TGraph ExposedVariables = new();

    public sealed override FlowGraph Graph => ExposedVariables;
}
