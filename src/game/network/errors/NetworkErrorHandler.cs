namespace ORV.Networking;

/// <summary>
/// Routes a server's error code, such as "item/add/stack_overflow", to the handlers of its longest known prefix first.
/// </summary>
public sealed class NetworkErrorHandler(ORVMessageBroker broker)
{
    private readonly SubNode _root = new();

    /// <summary>A handler gets the whole code and says whether it has dealt with it.</summary>
    public void AddHandler(string pattern, Func<string, bool> handler)
    {
        var node = _root;
        foreach (string segment in pattern.Split('/'))
        {
            node.Children.TryAdd(segment, new SubNode());
            node = node.Children[segment];
        }

        node.Callbacks.Add(handler);
    }

    /// <summary>For every code that no other handler takes.</summary>
    public void AddHandler(Func<string, bool> handler) => _root.Callbacks.Add(handler);

    public bool Handle(string code)
    {
        LoggingService.LogError(code);
        broker.Pub(new RequestRefused());
        if (_root.Handle(code, code.Split('/')))
            return true;

        broker.Pub(new NotHandledGameException());
        return false;
    }

    /// <summary>One prefix of codes.</summary>
    private sealed class SubNode
    {
        public List<Func<string, bool>> Callbacks { get; } = [];

        public Dictionary<string, SubNode> Children { get; } = [];

        public bool Handle(string code, ReadOnlySpan<string> segments) =>
            (segments is [var next, .. var rest] && Children.TryGetValue(next, out var child) && child.Handle(code, rest))
            || Callbacks.Exists(handler => handler(code));
    }
}
