/*
 * Turns a flat list of elements into an XML tree by matching parent ids with instance ids. Inspect
 * measures the elements, marks the displayed ones and their ancestors through IncludeToXml, and
 * writes those. Select writes them all with fewer attributes, runs an XPath over the result and
 * gets back from nodes to elements through annotations. Both share Write, which starts from the
 * elements with an empty parent id, so an element without an unbroken chain to the top is left
 * out.
 */
using System.Xml.Linq;
using System.Xml.XPath;

namespace UIAutomation.Engine3d;

/// <summary>The elements of one kind as XML, to be looked at or searched with XPath.</summary>
internal sealed class ElementTree(string kind, IReadOnlyList<IInteractiveObject> elements)
{
    private static Vector2 Screen => World.Current.ScreenSize;

    /// <summary>What is displayed, with its ancestors and all its measures.</summary>
    public string Inspect()
    {
        // Each element is measured once, before anything is written, so the mark and the
        // attributes come from the same reading.
        var stores = elements.ToDictionary(element => element, InteractiveObjectDataStore.Of);
        foreach (var element in elements)
            element.IncludeToXml = stores[element].Displayed;
        // Must follow the loop above, which resets the marks, and come before the writing: without
        // its ancestors a displayed element would not be reached from the root.
        IncludeToXmlParentObjects();

        var written = elements.Where(element => element.IncludeToXml);
        return Write(written, element => Identify(element).Concat(Measure(element, stores[element])))
            .ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>Searches all elements, which show only their names and texts here.</summary>
    public List<IInteractiveObject> Select(string xpath)
    {
        try
        {
            // An XPath may also yield a number, a text or a truth value, which gives an empty
            // list, as do attributes. The root carries no annotation and so adds nothing. The list
            // is filled inside the try, since the nodes can be evaluated as late as that.
            return Write(elements, Identify).XPathEvaluate(xpath) is IEnumerable<object> nodes
                ? [.. nodes.OfType<XElement>().SelectMany(node => node.Annotations<IInteractiveObject>())]
                : [];
        }
        catch (Exception problem) when (problem is XPathException or NotSupportedException)
        {
            return [];
        }
    }

    private void IncludeToXmlParentObjects()
    {
        // Elements without an instance id cannot be parents; left in, two of them would be a
        // duplicate key.
        var byInstance = elements.Where(element => element.GetInstanceEngineId() != "")
            .ToDictionary(element => element.GetInstanceEngineId());
        foreach (var included in elements.Where(element => element.IncludeToXml))
        {
            var next = included;
            // Climbs until there is no known parent or one is already marked. Stopping there is
            // enough: a marked ancestor was either displayed, and climbs in its own turn, or was
            // marked by a climb that went on above it.
            while ((next = byInstance.GetValueOrDefault(next.GetParentObjectInstanceEngineId())) is { IncludeToXml: false })
                next.IncludeToXml = true;
        }
    }

    private static XDocument Write(
        IEnumerable<IInteractiveObject> written, Func<IInteractiveObject, IEnumerable<(string Name, string Value)>> describe)
    {
        // A lookup gives an empty sequence for an unknown id, so leaves need no special case.
        var children = written.ToLookup(element => element.GetParentObjectInstanceEngineId());
        return new XDocument(new XElement("root", children[""].Select(Node)));

        XElement Node(IInteractiveObject element)
        {
            var node = new XElement(StringUtils.XmlName(element.GetName()));
            node.AddAnnotation(element);
            // The first of equal names wins, so an extension's attribute called "ID" cannot
            // replace the one from Identify.
            foreach (var (name, value) in describe(element).DistinctBy(attribute => attribute.Name))
                node.SetAttributeValue(StringUtils.XmlName(name), StringUtils.XmlText(value));
            // The empty id stands for the top of the tree; asking for its children here would
            // start again from the root without end.
            if (element.GetInstanceEngineId() != "")
                node.Add(children[element.GetInstanceEngineId()].Select(Node));
            return node;
        }
    }

    private IEnumerable<(string, string)> Identify(IInteractiveObject element)
    {
        yield return ("ID", $"{kind}::{element.GetId()}");
        yield return ("Name", $"{kind}::{element.GetName()}");
        if (element is SceneElement inScene)
            yield return ("ClassName", $"{kind}::{inScene.GetEngineNameLocator()}");
        if (element is IInteractiveObjectUI widget)
            yield return ("Text", widget.GetText());
        yield return ("EngineInstanceId", element.GetInstanceEngineId());
    }

    /// <summary>
    /// The fixed measures come before the element's own attributes and so win over them in Write.
    /// Engine_X and Engine_Y keep the unrounded centre, counted from the bottom, even when it lies
    /// off the screen.
    /// </summary>
    private static IEnumerable<(string, string)> Measure(IInteractiveObject element, InteractiveObjectDataStore data) =>
    [
        .. element is IInteractiveObjectGame ? Square(data) : Box(data),
        ("IsEnabled", data.Enabled.ToString()),
        ("Engine_X", Wire.Number(data.CenterPos.X)),
        ("Engine_Y", Wire.Number(data.CenterPos.Y)),
        .. element.GetAllAttributes().Select(attribute => (attribute.Key, attribute.Value)),
    ];

    /// <summary>The top left corner and the size; a box that sticks out on the left shrinks to its centre.</summary>
    private static (string, string)[] Box(InteractiveObjectDataStore widget)
    {
        var (corner, size) = (Vector2.Zero, Vector2.Zero);
        if (CentreFromTop(widget) is { } centre)
        {
            // With a size of 51 by 20 the half is (25, 10): a centre at (100, 380) gives the
            // corner (75, 370), while one at (20, 380) is written as that point with size 0.
            var half = Vector2.Truncate(widget.SizeParameters / 2);
            (corner, size) = centre.X < half.X ? (centre, Vector2.Zero) : (centre - half, widget.SizeParameters);
        }
        return
        [
            ("X", Wire.Whole(corner.X)), ("Y", Wire.Whole(corner.Y)),
            ("RectangleX", Wire.Whole(size.X)), ("RectangleY", Wire.Whole(size.Y)), ("ProgressBar", "0"),
        ];
    }

    private static (string, string)[] Square(InteractiveObjectDataStore element)
    {
        // Off the screen, centre and radius are both zero. The radius is the whole side of the
        // square, hence the half below: with a side of 40, a centre at X = 15 gets the radius 0
        // but keeps its position.
        var (centre, radius) = CentreFromTop(element) is { } onScreen ? (onScreen, element.Radius) : default;
        return
        [
            ("X", Wire.Whole(centre.X)), ("Y", Wire.Whole(centre.Y)),
            ("Radius", Wire.Number(centre.X < radius / 2 ? 0 : radius)), ("IsDisplayed", element.Displayed.ToString()),
        ];
    }

    /// <summary>In whole pixels; none if it lies off the screen.</summary>
    private static Vector2? CentreFromTop(InteractiveObjectDataStore element)
    {
        // Cut before the test, so a centre at -0.5 becomes 0 and still counts as on the screen. Y
        // is then turned over: 700 from the bottom of a screen 1080 high becomes 380 from the top.
        var centre = Vector2.Truncate(element.CenterPos);
        return BoundingRectangle.Screen.Contains(centre) ? centre with { Y = Screen.Y - centre.Y } : null;
    }
}
