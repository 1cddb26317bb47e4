namespace UIAutomation.Engine3d;

/// <summary>An element with a scene object behind it.</summary>
public abstract class SceneElement(GameObject go, string id, string name) : IInteractiveObject
{
    public GameObject Go => go;

    public string Id => id;

    public string Name => name;

    public string InstanceId => $"{go.InstanceId}";

    public virtual string ParentInstanceId => $"{go.Transform.Parent.OrNull()?.GameObject.InstanceId}";

    public abstract Vector2 Centre { get; }

    public abstract Vector2 Size { get; }

    protected virtual IEnumerable<KeyValuePair<string, string>> OwnAttributes => [];

    protected abstract IEnumerable<KeyValuePair<string, string>> CustomAttributes { get; }

    public abstract bool IsEnabled();

    public abstract bool IsDisplayed();

    public IReadOnlyDictionary<string, string> GetAllAttributes()
    {
        var own = GameSettings.ShowPropertiesFromInspector ? ComponentProperties.Of(go) : OwnAttributes;
        return new OrderedDictionary<string, string>(own.Concat(CustomAttributes).DistinctBy(attribute => attribute.Key));
    }

    public string GetAttribute(string attribute) =>
        GetAllAttributes().GetValueOrDefault(attribute, GameSettings.ShowPropertiesFromInspector ? "N/A" : "");
}
