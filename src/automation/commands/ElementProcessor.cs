using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>Finds the elements of one kind, and answers the commands that end in that kind's suffix.</summary>
public abstract class ElementProcessor(string kind) : ElementCommands
{
    private (Locator Locator, IInteractiveObject Element)? _lastFound;

    /// <summary>The elements of the last search through all of them.</summary>
    protected IReadOnlyList<IInteractiveObject> Listed { get; private set; } = [];

    /// <summary>What look-ups by name and id go through, in the order in which ids count.</summary>
    protected abstract IEnumerable<GameObject> Searched { get; }

    public sealed override byte[]? Execute(OperationDetails command)
    {
        if (!command.Event!.EndsWith(kind, StringComparison.Ordinal))
            return null;

        Track($"{command.Locator.Type}:{kind}::{command.Locator.Value}");
        return Answer(command.Event[..^kind.Length], command.Locator, command.Payload) is { } text ? Wire.Frame(text) : null;
    }

    /// <summary>The same locator twice in a row gives the same element, for as long as that lives.</summary>
    public override IInteractiveObject? GetObject(Locator locator)
    {
        Trace($"Searching {kind} object by locator {locator.Type} : {locator.Value}");
        if (_lastFound is var (last, known) && last == locator && IsAlive(known))
        {
            Trace($"Found {kind} object in cache: {known.InstanceId}");
            return known;
        }

        Trace($"{kind} elements tree refresh");
        var found = Search(locator);
        _lastFound = found is null ? null : (locator, found);
        if (found is not null)
            Trace($"Found {kind} object: {found.InstanceId}");
        return found;
    }

    /// <summary>All elements that the locator names; an XPath that cannot be evaluated names none.</summary>
    public List<IInteractiveObject> GetObjects(Locator locator)
    {
        Refresh(forInspection: false);
        return locator.Type?.ToLowerInvariant() switch
        {
            "id" => [.. Listed.Where(element => element.Id == locator.Value)],
            "name" => [.. Listed.Where(element => element.Name == locator.Value)],
            "xpath" => new ElementTree(kind, Listed).Select(locator.Value ?? ""),
            _ => [],
        };
    }

    public void ClearCache() => (_lastFound, Listed) = (null, []);

    protected virtual string? Answer(string word, Locator locator, string? payload) => word switch
    {
        "GetElements" => GetElements(),
        "FindElements" => string.Concat(GetObjects(locator).Select(element => $"{kind}::{element.Id};")),
        "IsExist" => IsExist(locator).ToString(),
        "RayCast" => RayCast(ReadPointFromTop(locator.Value)) is { } hit ? $"id:{hit.Id}" : "",
        _ => ActOnElement(word, locator, payload),
    };

    protected sealed override string GetAttribute(IInteractiveObject element, string name) => name switch
    {
        "Width" => Wire.Whole(element.Size.X),
        "Height" => Wire.Whole(element.Size.Y),
        _ => base.GetAttribute(element, name),
    };

    protected virtual string GetElements()
    {
        Refresh(forInspection: true);
        return new ElementTree(kind, Listed).Inspect();
    }

    protected abstract IInteractiveObject Wrap(GameObject found, string id, string name);

    protected abstract IEnumerable<IInteractiveObject> ListAll(bool forInspection);

    /// <summary>The smallest listed element that covers the point.</summary>
    protected virtual IInteractiveObject? RayCast(Vector2 point) => Listed
        .Where(element => IsAlive(element) && BoundingRectangle.Around(element.Centre, element.Size).Contains(point))
        .MinBy(element => element.Size.X * element.Size.Y);

    protected void Refresh(bool forInspection)
    {
        LogStep($"Start generating {kind} elements tree", FilterGroup.PerformanceFilter);
        ClearCache();
        Listed = [.. ListAll(forInspection).DistinctBy(element => element.InstanceId is "" ? element.Id : element.InstanceId)];
        LogStep($"Stop generating {kind} elements tree", FilterGroup.PerformanceFilter);
    }

    /// <summary>Gives objects of one name the ids "Slot", "Slot_index1", "Slot_index2".</summary>
    protected static IEnumerable<(GameObject Object, string Id, string Name)> Number(IEnumerable<GameObject> objects)
    {
        var counts = new Dictionary<string, int>();
        foreach (var next in objects)
        {
            string name = StringUtils.CleanName(next.Name);
            int before = counts.GetValueOrDefault(name);
            counts[name] = before + 1;
            yield return (next, before == 0 ? name : $"{name}_index{before}", name);
        }
    }

    private bool IsExist(Locator locator)
    {
        _lastFound = null;
        return GetObject(locator) is not null;
    }

    private IInteractiveObject? Search(Locator locator)
    {
        string value = locator.Value ?? "";
        IInteractiveObject? AsGiven(GameObject? found) => found.Exists() ? Wrap(found, value, value) : null;

        return locator.Type?.ToLowerInvariant() switch
        {
            "classname" => AsGiven(GameObject.Find(value)),
            "go" => AsGiven(locator.Go),
            "id" => Nth(value, StringUtils.GetNumbersAfterString(value)) ?? GetObjects(locator).FirstOrDefault(),
            "name" => Nth(value, "") ?? GetObjects(locator).FirstOrDefault(),
            _ => GetObjects(locator).FirstOrDefault(),
        };
    }

    private IInteractiveObject? Nth(string id, string index)
    {
        string suffix = index == "" ? "" : $"_index{index}";
        var found = Searched.Where(next => StringUtils.CleanName(next.Name) + suffix == id)
            .ElementAtOrDefault(Wire.ReadInt(index));
        return found.Exists() ? Wrap(found, id, id[..^suffix.Length]) : null;
    }

    private Vector2 ReadPointFromTop(string? pair)
    {
        var (x, y) = Wire.ReadPair(pair);
        return new Vector2(Wire.ReadFloat(x), World.ScreenSize.Y - Wire.ReadFloat(y));
    }

    private static bool IsAlive(IInteractiveObject element) => element is not SceneElement inScene || inScene.Go.Exists();
}
