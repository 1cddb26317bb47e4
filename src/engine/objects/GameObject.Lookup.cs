namespace SceneEngine;

// All look-ups go by class, base class or interface, and in one order: depth first, parent first, siblings in order.
public sealed partial class GameObject
{
    /// <summary>
    /// The first active object with this name, or with this path of names ("Canvas/Panel"; "/Root" for a root).
    /// </summary>
    public static GameObject? Find(string nameOrPath)
    {
        string[] names = nameOrPath.Split('/');
        return World.Current.Scenes.ActiveObjects().FirstOrDefault(found => found.Name == nameOrPath || found.EndsPath(names));
    }

    /// <summary>The first active object with this tag.</summary>
    public static GameObject? FindWithTag(string tag) =>
        World.Current.Scenes.ActiveObjects().FirstOrDefault(found => found.Tag == tag);

    public T? GetComponent<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    public Component? GetComponent(Type type) => _components.Find(type.IsInstanceOfType);

    /// <summary>For a component whose absence is a fault of the asset: throws with the names involved.</summary>
    public T RequireComponent<T>() where T : class =>
        GetComponent<T>() ?? throw new InvalidOperationException($"{this} has no {typeof(T).Name}.");

    public List<T> GetComponents<T>() where T : class => [.. _components.OfType<T>()];

    /// <summary>
    /// Searches this object, whatever its state, and then its descendants that are switched on, or all of them.
    /// </summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (GetComponent<T>() is { } own)
            return own;

        foreach (var child in Transform.Children)
        {
            if ((includeInactive || child.GameObject.ActiveSelf) && child.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    /// <inheritdoc cref="GetComponentInChildren"/>
    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(found, includeInactive);
        return found;
    }

    /// <summary>Adds to a list of the caller's, for those who search in every frame.</summary>
    public void GetComponentsInChildren<T>(List<T> found, bool includeInactive = false) where T : class
    {
        foreach (var component in _components)
        {
            if (component is T match)
                found.Add(match);
        }

        foreach (var child in Transform.Children)
        {
            if (includeInactive || child.GameObject.ActiveSelf)
                child.GameObject.GetComponentsInChildren(found, includeInactive);
        }
    }

    /// <summary>Searches this object and then its ancestors, whatever their state.</summary>
    public T? GetComponentInParent<T>() where T : class => GetComponent<T>() ?? Transform.Parent?.GetComponentInParent<T>();

    /// <summary>This object, whatever its state, and its descendants that are switched on, or all of them.</summary>
    public IEnumerable<GameObject> SelfAndDescendants(bool includeInactive = false)
    {
        var waiting = new Stack<GameObject>([this]);
        while (waiting.TryPop(out var next))
        {
            yield return next;
            for (int i = next.Transform.ChildCount - 1; i >= 0; i--)
            {
                var child = next.Transform.GetChild(i).GameObject;
                if (includeInactive || child.ActiveSelf)
                    waiting.Push(child);
            }
        }
    }

    private bool EndsPath(ReadOnlySpan<string> names) => Name == names[^1] && names[..^1] switch
    {
        [] => true,
        [""] => Transform.Parent is null,
        var above => Transform.Parent?.GameObject.EndsPath(above) ?? false,
    };
}
