namespace Com.QuillMoor.Core.Engine.Module;

/// <summary>Makes and addresses the objects that modules keep below the module system's persistent object.</summary>
public static class ModularityUtils
{
    public static bool IsCodeExecutedInEngineContext => World.IsRunning;

    public static GameObject CreateModularityChild(string name)
    {
        var holder = Modularity.ModularityGO;
        if (!holder.Exists())
            throw new InvalidOperationException($"There is no module system to hold \"{name}\".");
        var child = new GameObject(name);
        child.Transform.SetParent(holder.Transform);
        return child;
    }

    /// <summary>The address under which a native plugin reaches the object: every name from the root, each with a "/".</summary>
    public static string GetModuleGameObjectPath(GameObject gameObject) =>
        gameObject.Transform.Root.Name == Modularity.ObjectName
            ? gameObject.Transform.Path + "/"
            : throw new InvalidOperationException("Can not find path of your GameObject into the Modularity Hierarchy.");
}
