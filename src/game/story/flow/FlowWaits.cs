namespace ORV.Flow;

/// <summary>The waiting nodes of one graph, which are polled in the order in which they were armed.</summary>
internal sealed class FlowWaits(FlowGraph graph)
{
    private const int MostArmingsInAPass = 256;

    // Whoever leaves only empties its place, so that the list never shifts under a pass.
    private readonly List<LatentNode?> _nodes = [];

    public IEnumerable<LatentNode> Nodes => _nodes.OfType<LatentNode>();

    public void Add(LatentNode node) => _nodes.Add(node);

    public void Remove(LatentNode node) => _nodes[_nodes.IndexOf(node)] = null;

    public void Poll()
    {
        _nodes.RemoveAll(static node => node is null);
        int armedBefore = _nodes.Count;
        for (int i = 0; i < _nodes.Count && graph.IsAwake; i++)
        {
            if (i == armedBefore + MostArmingsInAPass)
            {
                Log.Warning($"{graph.GetType().Name} turns in a circle; it goes on in the next frame.");
                return;
            }

            if (_nodes[i] is { } node && (i < armedBefore || node.IsPolledInArmingPass))
                node.DoInterpolation();
        }
    }

    public void StopAll()
    {
        foreach (var node in Nodes.ToList())
            node.Stop();
    }

    /// <summary>Those on which that strand waits.</summary>
    public void StopAll(FlowStrand strand)
    {
        foreach (var node in Nodes.Where(node => node.IsAwaitedBy(strand)).ToList())
            node.Stop();
    }
}
