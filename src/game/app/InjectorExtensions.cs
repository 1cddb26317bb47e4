namespace ORV;

/// <summary>Hands the container's services to whole scenes.</summary>
public static class InjectorExtensions
{
    public static void InjectScene(this Container container, Scene scene)
    {
        foreach (var root in scene.Roots)
            container.InjectHierarchy(root);
    }

    /// <summary>The callback is not called for a scene that cannot be loaded.</summary>
    public static IEnumerator<Wait> LoadSceneAdditiveWithContainerAsync(
        string levelName,
        Container parentContainer,
        Action<Scene>? callback = null)
    {
        yield return Wait.For(World.Current.Scenes.Load(levelName));
        if (World.Current.Scenes.Find(levelName) is not { } scene)
            yield break;

        parentContainer.InjectScene(scene);
        callback?.Invoke(scene);
    }
}
