using System.Xml.Linq;
using System.Xml.XPath;

namespace UIAutomation.Engine3d;

/// <summary>The elements of one kind as XML, to be looked at or searched with XPath.</summary>
internal sealed class ElementTree(string kind, IReadOnlyList<IInteractiveObject> elements)
{
    private static Vector2 Screen => World.Current.ScreenSize;

    /// <summary>What is displayed, with its ancestors and all its measures.</summary>
    public string Inspect() => Write(DisplayedWithAncestors(), element => Identify(element).Concat(Measure(element)))
        .ToString(SaveOptions.DisableFormatting);

    /// <summary>Searches all elements, which show only their names and texts here.</summary>
    public List<IInteractiveObject> Select(string xpath)
    {
        try
        {
            return Write(elements, Identify).XPathEvaluate(xpath) is IEnumerable<object> nodes
                ? [.. nodes.OfType<XElement>().SelectMany(node => node.Annotations<IInteractiveObject>())]
                : [];
        }
        catch (XPathException)
        {
            return [];
        }
    }

    private IEnumerable<IInteractiveObject> DisplayedWithAncestors()
    {
        var byInstance = elements.Where(element => element.InstanceId != "").ToDictionary(element => element.InstanceId);
        var included = new HashSet<IInteractiveObject>();
        foreach (var displayed in elements.Where(element => element.IsDisplayed()))
        {
            var next = displayed;
            while (next is not null && included.Add(next))
                next = byInstance.GetValueOrDefault(next.ParentInstanceId);
        }
        return elements.Where(included.Contains);
    }

    private static XDocument Write(
        IEnumerable<IInteractiveObject> written, Func<IInteractiveObject, IEnumerable<(string Name, string Value)>> describe)
    {
        var children = written.ToLookup(element => element.ParentInstanceId);
        return new XDocument(new XElement("root", children[""].Select(Node)));

        XElement Node(IInteractiveObject element)
        {
            var node = new XElement(StringUtils.XmlName(element.Name));
            node.AddAnnotation(element);
            foreach (var (name, value) in describe(element).DistinctBy(attribute => attribute.Name))
                node.SetAttributeValue(StringUtils.XmlName(name), StringUtils.XmlText(value));
            if (element.InstanceId != "")
                node.Add(children[element.InstanceId].Select(Node));
            return node;
        }
    }

    private IEnumerable<(string, string)> Identify(IInteractiveObject element)
    {
        yield return ("ID", $"{kind}::{element.Id}");
        yield return ("Name", $"{kind}::{element.Name}");
        if (element is SceneElement inScene)
            yield return ("ClassName", $"{kind}::{inScene.Go.Name}");
        if (element is IInteractiveObjectUI widget)
            yield return ("Text", widget.GetText());
        yield return ("EngineInstanceId", element.InstanceId);
    }

    private static IEnumerable<(string, string)> Measure(IInteractiveObject element) =>
    [
        .. element is IInteractiveObjectGame inWorld ? Square(inWorld) : Box(element),
        ("IsEnabled", element.IsEnabled().ToString()),
        ("Engine_X", Wire.Number(element.Centre.X)),
        ("Engine_Y", Wire.Number(element.Centre.Y)),
        .. element.GetAllAttributes().Select(attribute => (attribute.Key, attribute.Value)),
    ];

    /// <summary>The top left corner and the size; a box that sticks out on the left shrinks to its centre.</summary>
    private static (string, string)[] Box(IInteractiveObject widget)
    {
        var (corner, size) = (Vector2.Zero, Vector2.Zero);
        if (CentreFromTop(widget) is { } centre)
        {
            var half = Vector2.Truncate(widget.Size / 2);
            (corner, size) = centre.X < half.X ? (centre, Vector2.Zero) : (centre - half, widget.Size);
        }
        return
        [
            ("X", Wire.Whole(corner.X)), ("Y", Wire.Whole(corner.Y)),
            ("RectangleX", Wire.Whole(size.X)), ("RectangleY", Wire.Whole(size.Y)), ("ProgressBar", "0"),
        ];
    }

    private static (string, string)[] Square(IInteractiveObjectGame element)
    {
        var (centre, radius) = CentreFromTop(element) is { } onScreen ? (onScreen, element.ScreenRadius) : default;
        return
        [
            ("X", Wire.Whole(centre.X)), ("Y", Wire.Whole(centre.Y)),
            ("Radius", Wire.Number(centre.X < radius / 2 ? 0 : radius)), ("IsDisplayed", element.IsDisplayed().ToString()),
        ];
    }

    /// <summary>In whole pixels; none if it lies off the screen.</summary>
    private static Vector2? CentreFromTop(IInteractiveObject element)
    {
        var centre = Vector2.Truncate(element.Centre);
        return new BoundingRectangle(Vector2.Zero, Screen).Contains(centre) ? centre with { Y = Screen.Y - centre.Y } : null;
    }
}
