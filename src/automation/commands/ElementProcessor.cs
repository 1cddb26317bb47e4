/*
 * Adds to the shared commands a search by locator, a one-element cache and a listing of all
 * elements of one kind. Execute sets the tracking flag, strips the kind's suffix and lets Answer
 * choose the reply. GetObject tries the cache, then Search, which first looks for a single match
 * among Searched and otherwise goes through GetObjects. That calls Refresh, which empties the
 * cache and fills Listed anew from the derived ListAll. Ids agree between the two ways only while
 * Nth and Number count the same objects in the same order.
 */
using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>Finds the elements of one kind, and answers the commands that end in that kind's suffix.</summary>
public abstract class ElementProcessor(string kind) : ElementCommands
{
    /// <summary>
    /// The locator includes the command's own GameObject, because "go" look-ups can have equal type
    /// and value and yet mean different objects.
    /// </summary>
    private ((string?, string?, GameObject?) Locator, IInteractiveObject Element)? _lastFound;

    /// <summary>The elements of the last search through all of them.</summary>
    protected IReadOnlyList<IInteractiveObject> Listed { get; private set; } = [];

    /// <summary>What look-ups by name and id go through, in the order in which ids count.</summary>
    protected abstract IEnumerable<GameObject> Searched { get; }

    /// <summary>The logger's flag for this kind of element.</summary>
    protected abstract bool IsTracked { get; set; }

    public sealed override bool Execute(string eventType, out string result, out byte[]? resultArray)
    {
        (result, resultArray) = ("", null);
        // Set anew for each command offered, even one with another suffix, so tracking ends as
        // soon as a command names a different element. The text compared has the form
        // "name:UI::Slot", and case does not matter.
        IsTracked = LoggerEnabled && TrackedElementLocator.Equals(
            $"{Command.GetLocatorType()}:{kind}::{Command.GetLocatorValue()}", StringComparison.OrdinalIgnoreCase);
        // With the kind "UI", "TouchElementUI" is passed on as "TouchElement". The suffix must
        // match in case; without it the base is not called and the empty result set above stands.
        return eventType.EndsWith(kind, StringComparison.Ordinal)
            && base.Execute(eventType[..^kind.Length], out result, out resultArray);
    }

    /// <summary>The same locator twice in a row gives the same element, for as long as that lives.</summary>
    public override IInteractiveObject? GetObject(string? locatorType, string? locatorValue)
    {
        var locator = (locatorType, locatorValue, Command.GetGo());
        Trace($"Searching {kind} object by locator {locatorType} : {locatorValue}");
        // Only the life of the object is checked again, not its name or state, so a renamed object
        // is still returned for the locator that found it.
        if (_lastFound is var (last, known) && last == locator && IsAlive(known))
        {
            Trace($"Found {kind} object in cache: {known.GetInstanceEngineId()}");
            return known;
        }

        Trace($"{kind} elements tree refresh");
        var found = Search(locatorType, locatorValue);
        // Stored after the search, because a search that lists everything clears this field on its
        // way. A miss is not remembered, so the next call searches again.
        _lastFound = found is null ? null : (locator, found);
        if (found is not null)
            Trace($"Found {kind} object: {found.GetInstanceEngineId()}");
        return found;
    }

    /// <summary>All elements that the locator names; an XPath that cannot be evaluated names none.</summary>
    public List<IInteractiveObject> GetObjects(string? locatorType, string? locatorValue)
    {
        // Runs before the locator type is looked at, so even an unknown type, which gives an empty
        // list, renews Listed and drops the cached element.
        Refresh(forInspection: false);
        return locatorType?.ToLowerInvariant() switch
        {
            "id" => [.. Listed.Where(element => element.GetId() == locatorValue)],
            "name" => [.. Listed.Where(element => element.GetName() == locatorValue)],
            "xpath" => new ElementTree(kind, Listed).Select(locatorValue ?? ""),
            _ => [],
        };
    }

    /// <summary>None also for an element that has no scene object.</summary>
    public GameObject? GetGameObject(string? locatorType, string? locatorValue) =>
        (GetObject(locatorType, locatorValue) as IReturningGameObjectType)?.GetGo();

    /// <summary>
    /// Both go together, so that no element of an earlier listing outlives it in the cache.
    /// </summary>
    public void ClearCache() => (_lastFound, Listed) = (null, []);

    /// <summary>
    /// Own words come first and the shared ones after. An empty locator is refused for
    /// "ScrollObject" here, since the base would take it to mean the middle of the screen.
    /// "FindElements" gives one entry per element, as in "UI::Slot;UI::Slot_index1;", and "" if
    /// there are none. A ray that meets nothing also gives "", which still counts as handled.
    /// </summary>
    protected override string? Answer(string word, string? type, string? value, string? payload) => word switch
    {
        "GetElements" => GetElements(),
        "FindElements" => string.Concat(GetObjects(type, value).Select(element => $"{kind}::{element.GetId()};")),
        "IsExist" => IsExist(type, value).ToString(),
        "ScrollObject" when value == "" => Wire.Error,
        "RayCast" => RayCast(ReadPointFromTop(value)) is { } hit ? $"id:{hit.GetId()}" : "",
        _ => base.Answer(word, type, value, payload),
    };

    protected sealed override string GetAttribute(IInteractiveObject element, string name) => name switch
    {
        "Width" => Wire.Whole(SizeOf(element).X),
        "Height" => Wire.Whole(SizeOf(element).Y),
        _ => base.GetAttribute(element, name),
    };

    protected virtual string GetElements()
    {
        Refresh(forInspection: true);
        return new ElementTree(kind, Listed).Inspect();
    }

    /// <summary>
    /// The id may carry an "_index" suffix, while the name is the same text without it.
    /// </summary>
    protected abstract IInteractiveObject Wrap(GameObject found, string id, string name);

    protected abstract IEnumerable<IInteractiveObject> ListAll(bool forInspection);

    /// <summary>The smallest listed element that covers the point.</summary>
    protected virtual IInteractiveObject? RayCast(Vector2 point) => Listed.Where(IsAlive)
        .Where(element =>
            BoundingRectangle.Around(element.GetScreenCoordinatesForCenterPosition(), SizeOf(element)).Contains(point))
        .MinBy(element => SizeOf(element).X * SizeOf(element).Y);

    protected void Refresh(bool forInspection)
    {
        LogStep($"Start generating {kind} elements tree", FilterGroup.PerformanceFilter);
        ClearCache();
        // ListAll may be lazy, so copying it into a list is what does the work, between the two
        // log lines. Duplicates are dropped after numbering, and the first one stays; dropping
        // them earlier would shift the numbers away from those that Nth counts.
        Listed = [.. ListAll(forInspection).DistinctBy(KeyOf)];
        LogStep($"Stop generating {kind} elements tree", FilterGroup.PerformanceFilter);
    }

    /// <summary>Gives objects of one name the ids "Slot", "Slot_index1", "Slot_index2".</summary>
    protected static IEnumerable<(GameObject Object, string Id, string Name)> Number(IEnumerable<GameObject> objects)
    {
        // Counts live as long as one enumeration. Slot, Door, Slot come out as "Slot", "Door" and
        // "Slot_index1", as the second Slot finds a count of 1.
        var counts = new Dictionary<string, int>();
        foreach (var next in objects)
        {
            string name = StringUtils.CleanName(next.Name);
            int before = counts.GetValueOrDefault(name);
            counts[name] = before + 1;
            yield return (next, before == 0 ? name : $"{name}_index{before}", name);
        }
    }

    private bool IsExist(string? locatorType, string? locatorValue)
    {
        // Without this, a living object from the last look-up would be reported even if a new
        // search no longer finds it.
        _lastFound = null;
        return GetObject(locatorType, locatorValue) is not null;
    }

    private IInteractiveObject? Search(string? locatorType, string? locatorValue)
    {
        string value = locatorValue ?? "";
        IInteractiveObject? AsGiven(GameObject? found) => found.Exists() ? Wrap(found, value, value) : null;

        // For ids and names, Nth wraps one object and spares the full listing. The listing remains
        // as the fallback, because it can hold elements that are not among Searched, such as those
        // that extensions supply to the GAME kind.
        return locatorType?.ToLowerInvariant() switch
        {
            "classname" => AsGiven(GameObject.Find(value)),
            "go" => AsGiven(Command.GetGo()),
            "id" => Nth(value, StringUtils.GetNumbersAfterString(value))
                ?? GetObjects(locatorType, locatorValue).FirstOrDefault(),
            "name" => Nth(value, "") ?? GetObjects(locatorType, locatorValue).FirstOrDefault(),
            _ => GetObjects(locatorType, locatorValue).FirstOrDefault(),
        };
    }

    private IInteractiveObject? Nth(string id, string index)
    {
        // For the id "Slot_index2" with index "2", the suffix is "_index2": objects with the clean
        // name "Slot" match and the third is taken, as positions count from 0. The name is then
        // the id cut back to "Slot", which is possible because a match proves that the id ends in
        // the suffix.
        string suffix = index == "" ? "" : $"_index{index}";
        var found = Searched.Where(next => StringUtils.CleanName(next.Name) + suffix == id)
            .ElementAtOrDefault(Wire.ReadInt(index));
        return found.Exists() ? Wrap(found, id, id[..^suffix.Length]) : null;
    }

    /// <summary>
    /// Commands count y from the top, the screen from the bottom: on a screen 1080 high, y = 100
    /// becomes 980.
    /// </summary>
    private Vector2 ReadPointFromTop(string? pair)
    {
        var (x, y) = Wire.ReadPair(pair);
        return new Vector2(Wire.ReadFloat(x), World.ScreenSize.Y - Wire.ReadFloat(y));
    }

    private void Trace(string message) => ConditionalLog(IsTracked, message, FilterGroup.GameObjectFilter);

    /// <summary>
    /// Elements without an engine id are told apart by their own id instead.
    /// </summary>
    private static string KeyOf(IInteractiveObject element) =>
        element.GetInstanceEngineId() is { Length: > 0 } instance ? instance : element.GetId();

    /// <summary>
    /// An object of the world counts as a square with its screen radius as the side, so a radius of
    /// 12 gives 12 by 12. Other elements must be IInteractiveObjectUI, or the cast throws.
    /// </summary>
    private static Vector2 SizeOf(IInteractiveObject element) => element is IInteractiveObjectGame inWorld
        ? new Vector2(inWorld.GetScreenRadius())
        : ((IInteractiveObjectUI)element).GetUiElementRect();

    /// <summary>
    /// An element without a scene object counts as alive, as there is nothing that could have been
    /// destroyed.
    /// </summary>
    private static bool IsAlive(IInteractiveObject element) =>
        element is not IReturningGameObjectType inScene || inScene.GetGo().Exists();
}
