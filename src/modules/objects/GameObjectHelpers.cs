namespace CoreModules.CoreEngineHelpers.Engine;

/// <summary>Walks and lists scene objects, parents before their children, inactive ones included.</summary>
public static class GameObjectHelpers
{
    public static void ForEachGameObjectRecursively(GameObject? root, Action<GameObject> action)
    {
        foreach (var visited in root.OrNull()?.SelfAndDescendants(includeInactive: true) ?? [])
            action(visited);
    }

    /// <summary>Appends the object itself and everything below it.</summary>
    public static void GetAllChildren(GameObject? root, List<GameObject> result) =>
        ForEachGameObjectRecursively(root, result.Add);

    /// <summary>"A/B/" for a component of C below B below A.</summary>
    public static string GetPathInHierarchy(Component component) =>
        component.Transform.Parent is { } parent ? parent.Path + "/" : "";

    /// <summary>Good for this run only.</summary>
    public static int GetGameObjectHash(GameObject gameObject) =>
        gameObject.Name.GetHashCode() ^ GetPathInHierarchy(gameObject.Transform).GetHashCode();

    public static GameObject? GetGameObjectByHash(int hash) =>
        WithDescendants(World.Current.Scenes.Roots()).Find(candidate => GetGameObjectHash(candidate) == hash);

    public static List<GameObject> GetAllGameObjectsInScene() => GetAllGameObjectsInScene(World.Current.Scenes.Active);

    public static List<GameObject> GetAllGameObjectsInScene(Scene scene) => WithDescendants(scene.Roots);

    public static List<GameObject> GetAllGameObjectsInAllLoadedScenes() =>
        WithDescendants(World.Current.Scenes.Loaded.SelectMany(scene => scene.Roots));

    private static List<GameObject> WithDescendants(IEnumerable<GameObject> roots) =>
        [.. roots.SelectMany(root => root.SelfAndDescendants(includeInactive: true))];
}
