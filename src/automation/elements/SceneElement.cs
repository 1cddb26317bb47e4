/*
 * Carries the identity of a scene object and merges its attributes, while subclasses supply
 * position, state and extra attributes. The ids of the object and its transform's parent are what
 * ElementTree builds its tree from.
 */
namespace UIAutomation.Engine3d;

/// <summary>What widgets and objects of the world have in common as elements.</summary>
public abstract class SceneElement(GameObject go, string id, string name) : IInteractiveObject, IReturningGameObjectType
{
    /// <summary>
    /// Taken at construction; a later renaming of the object does not show here.
    /// </summary>
    private string _engineNameLocator = go.Name;

    public bool IncludeToXml { get; set; } = true;

    /// <summary>
    /// Asked for while the inspector setting is off; otherwise the components' properties take its
    /// place.
    /// </summary>
    protected virtual IEnumerable<KeyValuePair<string, string>> OwnAttributes => [];

    protected abstract IEnumerable<KeyValuePair<string, string>> CustomAttributes { get; }

    public GameObject GetGo() => go;

    public string GetId() => id;

    public string GetName() => name;

    /// <summary>The object's own name, not cleaned.</summary>
    public string GetEngineNameLocator() => _engineNameLocator;

    public void SetEngineNameLocator(string engineName) => _engineNameLocator = engineName;

    public string GetInstanceEngineId() => $"{go.InstanceId}";

    /// <summary>
    /// Without a parent the interpolated null becomes an empty text, which marks the top of the
    /// tree.
    /// </summary>
    public virtual string GetParentObjectInstanceEngineId() => $"{go.Transform.Parent.OrNull()?.GameObject.InstanceId}";

    public abstract Vector2 GetScreenCoordinatesForCenterPosition();

    public abstract bool IsEnabled();

    public abstract bool IsDisplayed();

    public IReadOnlyDictionary<string, string> GetAllAttributes()
    {
        var own = GameSettings.ShowPropertiesFromInspector ? AutomationHelper.GetAllComponentsProperties(go) : OwnAttributes;
        // Custom attributes come last, so on an equal key the object's own value stays. Repeats
        // must go, because the dictionary refuses a second equal key.
        return new OrderedDictionary<string, string>(own.Concat(CustomAttributes).DistinctBy(attribute => attribute.Key));
    }

    /// <summary>
    /// With the inspector setting on, the one property is asked for directly, without the merge in
    /// GetAllAttributes.
    /// </summary>
    public string GetAttribute(string attributeName) => GameSettings.ShowPropertiesFromInspector
        ? AutomationHelper.GetComponentProperty(go, attributeName)
        : GetAllAttributes().GetValueOrDefault(attributeName, "");
}
