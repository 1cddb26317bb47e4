using System.Diagnostics.CodeAnalysis;

namespace ORV.Services;

/// <summary>Makes copies of templates that get their services like objects of a loaded scene, and destroys them safely.</summary>
public class InstantiationService : Component
{
    private Container _container = null!;

    [Inject]
    public void AfterInject(Container container) => _container = container;

    /// <summary>Injects every component of the object and of all objects below it.</summary>
    public virtual void ResolveComponentDependencies(GameObject? targetGameObject)
    {
        if (targetGameObject.Exists())
            _container.InjectHierarchy(targetGameObject);
    }

    public void ResolveObjectDependencies(object target) => _container.Inject(target);

    [return: NotNullIfNotNull(nameof(prefab))]
    public virtual GameObject? InstantiatePrefab(GameObject? prefab, bool activate = true) =>
        InstantiatePrefab(prefab, prefab?.Transform.Position ?? default, prefab?.Transform.Rotation ?? default, !activate);

    [return: NotNullIfNotNull(nameof(prefab))]
    public virtual GameObject? InstantiatePrefab(GameObject? prefab, Vector3 position) =>
        InstantiatePrefab(prefab, position, prefab?.Transform.Rotation ?? default);

    /// <summary>The components of an active template are created and enabled before they are injected.</summary>
    [return: NotNullIfNotNull(nameof(prefab))]
    public virtual GameObject? InstantiatePrefab(
        GameObject? prefab,
        Vector3 position,
        Quaternion rotation,
        bool deactivate = false)
    {
        if (!prefab.Exists())
        {
            LoggingService.LogError("Prefab was null during Instantiate prefab.");
            return null;
        }

        var copy = prefab.Instantiate(position, rotation);
        ResolveComponentDependencies(copy);
        copy.SetActive(!deactivate);
        return copy;
    }

    /// <summary>The template's position, rotation and scale count relative to the parent.</summary>
    [return: NotNullIfNotNull(nameof(prefab))]
    public virtual GameObject? InstantiatePrefabAsChild(GameObject? prefab, GameObject parent)
    {
        var copy = InstantiatePrefab(prefab);
        copy?.Transform.SetParent(parent.Transform, keepWorldPlacement: false);
        return copy;
    }

    /// <summary>Copies an object, a texture or a record. A component is copied with the object that carries it.</summary>
    public virtual T InstantiateObject<T>(T original)
        where T : EngineObject => InstantiateObject(original, Vector3.Zero, Quaternion.Identity);

    public virtual T InstantiateObject<T>(T original, Vector3 position, Quaternion rotation)
        where T : EngineObject
    {
        if (original is Asset asset)
        {
            var clone = asset is Texture texture ? texture.Copy() : asset.Clone();
            ResolveObjectDependencies(clone);
            return (T)(EngineObject)clone;
        }

        var copy = CarrierOf(original).Instantiate(position, rotation);
        ResolveComponentDependencies(copy);
        return (T)(original is Component ? (EngineObject)copy.GetComponent(original.GetType())! : copy);
    }

    /// <summary>An object leaves its parent and the picture at once, although it is destroyed only after the frame.</summary>
    public virtual void DestroyInstance(EngineObject? original)
    {
        if (!original.Exists())
            return;

        if (original is GameObject doomed)
        {
            doomed.SetActive(false);
            if (this.Exists())
                doomed.Transform.SetParent(Transform);
        }

        original.Destroy();
    }

    public virtual void DestroyAllChildren(GameObject parent)
    {
        foreach (var child in Enumerable.Reverse(parent.Transform.Children.ToArray()))
            DestroyInstance(child.GameObject);
    }

    private static GameObject CarrierOf(EngineObject original) =>
        original is Component part ? part.GameObject : (GameObject)original;
}
