namespace RuntimeSDK;

/// <summary>The list that lies behind an <see cref="Array"/>.</summary>
public sealed class ForeignList(params IEnumerable<object?> items)
{
    public List<object?> Items { get; } = [.. items];

    public int Size() => Items.Count;

    public void Add(object? item) => Items.Add(item);

    public object? Get(int index) => Items[index];

    public int IndexOf(object? item) => Items.IndexOf(item);
}

/// <summary>The address that lies behind a <see cref="Callback"/>.</summary>
public sealed class ForeignCallback
{
    public string ObjectName { get; set; } = "";
    public string MethodName { get; set; } = "";

    public void Send(string text) => ObjectBridge.SendMessage(ObjectName, MethodName, text);
}
