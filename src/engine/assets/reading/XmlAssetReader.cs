/*
 * Turns the XML of one file into objects, components and assets. ReadObject and Describe walk the
 * elements, create everything and queue each component with its element in _unfilled;
 * FillComponents then hands the queue to XmlFieldReader. The ids met on the way are collected in a
 * table that both readers share, which is why filling must wait until the structure stands. Most
 * steps run inside Attempt, so a fault costs the attribute or element at hand and reading goes on.
 */
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace SceneEngine;

/// <summary>
/// Reads the objects and components of a scene, template or record file. It makes them all first and fills their fields
/// afterwards, so that references may point forwards. What is wrong is reported with its line and left out.
/// </summary>
internal sealed class XmlAssetReader
{
    private readonly AssetFile _file;
    /// <summary>
    /// The field reader holds this same dictionary, so ids added later, and the changing "self",
    /// are visible to it.
    /// </summary>
    private readonly Dictionary<string, GameObject> _ids = [];
    /// <summary>
    /// It also tells which components of a placed template an element has already claimed; see
    /// ComponentFor.
    /// </summary>
    private readonly List<(Component Component, XElement Element)> _unfilled = [];
    private readonly XmlFieldReader _fields;

    private XmlAssetReader(AssetFile file)
    {
        _file = file;
        _fields = new XmlFieldReader(file, _ids, element => ReadObject(element, parent: null));
    }

    /// <summary>The roots of a scene, not yet in any.</summary>
    public static List<GameObject> ReadScene(AssetFile file)
    {
        // A wrong root element fails the whole file, since this check runs outside Attempt.
        var root = Open(file);
        if (root.Name != "scene")
            throw new XmlException($"A scene begins with <scene>, not with <{root.Name}>.", null, LineOf(root), 0);

        var reader = new XmlAssetReader(file);
        var roots = new List<GameObject>();
        foreach (var element in root.Elements())
            reader._fields.Attempt(element, () => roots.Add(reader.ReadObject(element, parent: null)));
        reader.FillComponents();
        return roots;
    }

    /// <summary>A template or a record; none for a scene, and for XML that belongs to a class that is no asset.</summary>
    public static EngineObject? ReadAsset(AssetFile file)
    {
        var root = Open(file);
        string kind = root.Name.LocalName;
        var reader = new XmlAssetReader(file);
        if (kind is "object" or "widget")
        {
            // Unfinished is set when the structure stands but before any field is filled, so a
            // load of this file in the meantime can find it there.
            var template = file.Unfinished = reader.ReadObject(root, parent: null);
            reader.FillComponents();
            return template;
        }

        // Null is only for a name that belongs to some class but to no asset. A name that belongs
        // to nothing goes on to Find below, whose exception says so.
        if (kind == "scene"
            || TypeCatalogue.Candidates(kind, typeof(Asset)) is [] && TypeCatalogue.Candidates(kind, typeof(object)) is not [])
        {
            return null;
        }

        var record = (Asset)Activator.CreateInstance(TypeCatalogue.Find(kind, typeof(Asset)), nonPublic: true)!;
        record.Name = file.Name;
        record.Source = file.At(LineOf(root));
        file.Unfinished = record;
        // Filling the record may read templates written into its fields. Their components land in
        // _unfilled, so FillComponents has to run afterwards even though the root is no object.
        reader._fields.Fill(record, root);
        reader.FillComponents();
        return record;
    }

    /// <summary>
    /// The line is known only because Open loads with SetLineInfo; without it this would be 0.
    /// </summary>
    internal static int LineOf(XObject node) => ((IXmlLineInfo)node).LineNumber;

    private static XElement Open(AssetFile file) => file.Parse(static path => XmlFile.Load(path, LoadOptions.SetLineInfo));

    private GameObject ReadObject(XElement element, GameObject? parent)
    {
        // With "use" the template decides what is made, and the element's name is not looked at.
        // Otherwise an object without a parent takes the file's name and a nested one a general
        // name, until a "name" attribute replaces it.
        var made = element.Attribute("use")?.Value is { } path ? CopyTemplate(path) : element.Name.LocalName switch
        {
            "object" => new GameObject(parent is null ? _file.Name : "Object", new Transform()),
            "widget" => new GameObject(parent is null ? _file.Name : "Widget", new RectTransform()),
            _ => throw new FormatException($"<{element.Name}> is neither an object, a widget nor a component."),
        };
        made.Source = _file.At(LineOf(element));
        made.Transform.SetParent(parent?.Transform, keepWorldPlacement: false);
        Describe(made, element, isFromTemplate: element.Attribute("use") is not null);
        return made;
    }

    /// <summary>
    /// The template is copied, so changes made by the placing element do not reach the loaded one.
    /// </summary>
    private GameObject CopyTemplate(string path) => TreeCopier.Copy(
        _file.Resources.Load<GameObject>(path)
            ?? throw new FormatException($"There is no template '{path}', or it uses itself."));

    /// <summary>
    /// Attributes come first, so an object's id is registered before anything inside it is read.
    /// </summary>
    private void Describe(GameObject target, XElement element, bool isFromTemplate)
    {
        foreach (var attribute in element.Attributes())
            _fields.Attempt(attribute, () => SetAttribute(target, attribute.Name.LocalName, attribute.Value));

        foreach (var inner in element.Elements())
        {
            _fields.Attempt(inner, () =>
            {
                // A capital first letter means a component, so names of object elements have to
                // begin in lower case. The component is made at once but filled later, when the
                // targets of its references exist.
                if (char.IsUpper(inner.Name.LocalName[0]))
                    _unfilled.Add((ComponentFor(target, inner, isFromTemplate), inner));
                else if (inner.Name == "child")
                    Describe(FindChild(target, inner.Attribute("at")?.Value ?? ""), inner, isFromTemplate: true);
                else
                    ReadObject(inner, target);
            });
        }
    }

    /// <summary>
    /// Throwing here lets Attempt report the "child" element and skip all that is inside it.
    /// </summary>
    private static GameObject FindChild(GameObject parent, string path) =>
        parent.Transform.FindDescendant(path)?.GameObject ?? throw new FormatException($"{parent} has no child '{path}'.");

    private void SetAttribute(GameObject target, string name, string text)
    {
        switch (name)
        {
            // These two are read by ReadObject and Describe. Without this case they would be taken
            // for placements and reported as unknown.
            case "use" or "at":
                break;
            case "id":
                // The first owner keeps the id; the second object stays in the tree but cannot be
                // found by it.
                if (!_ids.TryAdd(text, target))
                    throw new FormatException($"The id '{text}' is taken.");
                break;
            case "name":
                target.Name = text;
                break;
            case "tag":
                target.Tag = text;
                break;
            case "layer":
                target.Layer = Layers.IndexOf(text) is >= 0 and var layer
                    ? layer
                    : throw new FormatException($"There is no layer '{text}'.");
                break;
            case "active":
                target.SetActive((bool)TextValues.Parse(text, typeof(bool)));
                break;
            case "static":
                target.IsStatic = (bool)TextValues.Parse(text, typeof(bool));
                break;
            default:
                // Placement is relative to the parent: "position" becomes "localposition", which
                // SetPlacement matches to a property regardless of case.
                SetPlacement(target.Transform, name is "position" or "rotation" or "scale" ? "local" + name : name, text);
                break;
        }
    }

    private static void SetPlacement(Transform transform, string name, string text)
    {
        if (transform.GetType().GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase)
            is not { SetMethod.IsPublic: true } property)
        {
            throw new FormatException($"An object with a {transform.GetType().Name} has no '{name}'.");
        }

        object? value = TextValues.Parse(text, property.PropertyType);
        // Without DoNotWrapExceptions an ArgumentException from the setter would arrive as a
        // TargetInvocationException, which Attempt does not catch.
        property.SetValue(transform, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    /// <summary>
    /// In a placed template an element changes the component of its class, or takes the place of one of a base class.
    /// </summary>
    private Component ComponentFor(GameObject target, XElement element, bool isFromTemplate)
    {
        var type = TypeCatalogue.Find(element.Name.LocalName, typeof(Component));
        if (type.IsAbstract || type.IsAssignableTo(typeof(Transform)))
            throw new FormatException($"A {type.Name} cannot be added to an object.");
        if (type.IsAssignableTo(typeof(WidgetComponent)) && target.Transform is not RectTransform)
            throw new FormatException($"A {type.Name} needs a <widget>, not an <object>.");

        // Only components that no earlier element has claimed are candidates. If a template has
        // one Light and two Light elements follow, the first changes it and the second adds
        // another. Outside a template there are no candidates, so each element adds.
        var inherited =
            target.Components.Where(existing => isFromTemplate && _unfilled.TrueForAll(done => done.Component != existing));
        // A component of the class, or of one derived from it, is preferred to one of a base
        // class, which Specialise has to replace. As that one is unclaimed, no entry in _unfilled
        // is left pointing at a component that is gone.
        var component = inherited.FirstOrDefault(type.IsInstanceOfType)
            ?? (inherited.FirstOrDefault(existing => type.IsSubclassOf(existing.GetType())) is { } general
                ? TreeCopier.Specialise(general, type)
                : target.AddComponent(type));
        component.Source = _file.At(LineOf(element));
        return component;
    }

    private void FillComponents()
    {
        // A template that is written into a field adds to the list on the way.
        for (int i = 0; i < _unfilled.Count; i++)
        {
            var (component, element) = _unfilled[i];
            // "#self" means the object of the component being filled. Components of a template
            // found on the way wait in the queue, so they get their own "self" in a later round.
            _ids["self"] = component.GameObject;
            _fields.Fill(component, element);
        }
    }
}

/// <summary>Makes templates and records of XML files.</summary>
internal sealed class XmlImporter : IAssetImporter
{
    public IReadOnlyList<string> Extensions => [".xml"];

    /// <summary>
    /// The root element decides between a GameObject and an Asset, so only their common base can be
    /// promised.
    /// </summary>
    public Type Makes => typeof(EngineObject);

    public EngineObject? Import(AssetFile file) => XmlAssetReader.ReadAsset(file);
}
