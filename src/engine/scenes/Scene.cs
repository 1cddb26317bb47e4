namespace SceneEngine;

/// <summary>A named group of root objects that come and go together.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>A copy of the list, in scene order.</summary>
    public IReadOnlyList<GameObject> Roots => [.. RootList];

    /// <summary>False from the moment when its unloading is requested.</summary>
    public bool IsLoaded { get; internal set; } = true;

    internal List<GameObject> RootList { get; } = [];

    public override string ToString() => $"scene '{Name}'";

    internal void DestroyRoots()
    {
        while (RootList.Count > 0)
        {
            var root = RootList[0];
            root.DestroyNow();
            RootList.Remove(root);
        }
    }
}
