/*
 * Walks the components of all screens, the templates reachable from them, and the surveyed assets,
 * and reports each engine reference that is null although its declaration does not allow null.
 * Check gathers the owners, DesignerField lists their fields, and IsRequired decides by type and
 * nullability annotation. WithTemplates also serves PublishedNamesCheck, so a change to its reach
 * alters both checks.
 */
using System.Reflection;

namespace ORV.UI;

/// <summary>
/// In assets, screens and the templates that these copy, every reference that a class declares as never null is set.
/// </summary>
public sealed class RequiredFieldsCheck : IAssetCheck
{
    /// <summary>
    /// An initializer of null! only quiets the compiler: the field still reads as NotNull and is
    /// checked, while one declared with a question mark is not.
    /// </summary>
    private readonly NullabilityInfoContext _nullability = new();

    public IEnumerable<AssetProblem> Check(AssetSurvey assets)
    {
        // One root that is a screen brings in all roots of its scene.
        var screens = assets.Scenes
            .Where(scene => scene.Value.Any(IsScreen))
            .SelectMany(scene => scene.Value);
        var components = WithTemplates(screens).SelectMany(root => root.GetComponentsInChildren<Component>(includeInactive: true));
        // Assets have no components, so they join the components here as owners of fields
        // themselves.
        return from owner in components.Concat<EngineObject>(assets.Assets<Asset>())
               from field in DesignerField.Of(owner.GetType())
               where IsRequired(field) && field.Get(owner) is null
               select new AssetProblem(owner.Source, $"{owner.GetType().Name}.{field.Name} must be set.");
    }

    /// <summary>The roots, and those of all templates that their fields lead to.</summary>
    internal static List<GameObject> WithTemplates(IEnumerable<GameObject> roots)
    {
        // The list is both queue and result: the index loop reaches roots added on the way. Except
        // drops those already found, which ends cycles: if A refers to B and B to A, the list
        // grows to A, B and then stops.
        List<GameObject> found = [.. roots];
        for (int i = 0; i < found.Count; i++)
            found.AddRange([.. ReferredTo(found[i]).Select(target => target.Transform.Root.GameObject).Except(found)]);
        return found;
    }

    /// <summary>
    /// A field may hold a component or a whole object; both become game objects here, and nulls and
    /// other values fall away in OfType.
    /// </summary>
    private static IEnumerable<GameObject> ReferredTo(GameObject root) => root
        .GetComponentsInChildren<Component>(includeInactive: true)
        .SelectMany(component => DesignerField.Of(component.GetType()).Select(field => field.Get(component)))
        .Select(value => value is Component component ? component.GameObject : value)
        .OfType<GameObject>();

    /// <summary>
    /// A layout must sit on the root itself, but a StartScreenView may be anywhere below it.
    /// </summary>
    private static bool IsScreen(GameObject root) =>
        root.GetComponent<UiLayout>().Exists() || root.GetComponentInChildren<StartScreenView>(includeInactive: true).Exists();

    /// <summary>
    /// The type test comes first, so strings, numbers and lists are never required, whatever their
    /// annotation.
    /// </summary>
    private bool IsRequired(DesignerField field) => field.Type.IsAssignableTo(typeof(EngineObject))
        && (field.Member is FieldInfo member ? _nullability.Create(member) : _nullability.Create((PropertyInfo)field.Member))
        .ReadState == NullabilityState.NotNull;
}
