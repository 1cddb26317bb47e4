/*
 * Collects component and asset classes by reflection, adds the element names found in the shipped
 * XML files, and writes an XSD or a Markdown page from both. The constructor gathers these lists
 * once, and both writers read them. For the schema, naming a type through Use also queues it, and
 * WriteSchema empties that queue until no description names anything new. The types already named
 * stay remembered, so one instance writes one schema. The page needs no queue: it goes through the
 * sorted classes and their fields and gathers the enumerations on the way.
 */
using System.Reflection;
using System.Text;
using System.Xml.Linq;

namespace SceneEngine;

/// <summary>
/// Describes what asset files may say: as an XML schema, with which an editor completes and checks them, and as a page to read.
/// </summary>
/// <remarks>It knows what the reader knows: the classes of the loaded assemblies and their designer fields.</remarks>
public sealed class AssetLanguage
{
    private const string TextType = "xs:string";

    private static readonly XNamespace Xs = "http://www.w3.org/2001/XMLSchema";
    /// <summary>
    /// ObjectType declares these and the placements as plain text, and drops transform properties
    /// of the same names, because a schema type may not declare an attribute twice.
    /// </summary>
    private static readonly string[] ObjectAttributes = ["use", "id", "at", "name", "tag", "layer", "active", "static"];
    private static readonly string[] Placements = ["position", "rotation", "scale"];

    private readonly CodeComments _comments = new();
    /// <summary>
    /// From the name of an element to the names of its children in the files. A name that no file
    /// uses gives an empty sequence.
    /// </summary>
    private readonly ILookup<string, string> _itemNames;
    /// <summary>
    /// Holds each type from its first naming on, also after it has left the queue; this is what
    /// ends the loop for classes that refer to each other.
    /// </summary>
    private readonly HashSet<Type> _described = [];
    private readonly Queue<Type> _waiting = [];
    private readonly List<Type> _components;
    private readonly List<Type> _records;
    private readonly HashSet<string> _sharedNames;

    /// <summary>What begins files of another form, such as texts: the schema leaves them alone.</summary>
    private readonly List<string> _otherRoots;

    public AssetLanguage(Resources resources)
    {
        var classes = TypeCatalogue.All.FindAll(type => type is { IsClass: true, IsAbstract: false, IsGenericType: false });
        // Transforms are left out because their properties become attributes of object, widget and
        // child.
        _components = Sort(classes.Where(type =>
            type.IsSubclassOf(typeof(Component)) && !type.IsAssignableTo(typeof(Transform))));
        _records = Sort(classes.Where(type => type.IsSubclassOf(typeof(Asset))));
        // Components and records are counted together, since both become global elements of one
        // schema, where a name may occur once.
        _sharedNames =
        [
            .. _components.Concat(_records).CountBy(type => type.Name).Where(name => name.Value > 1).Select(name => name.Key),
        ];

        // The reader takes the items of a list by any name, so those count that the files give them.
        var files = resources.Files.Where(file => file.Extension == ".xml")
            .Select(file => XmlFile.Load(file.FullPath)).ToList();
        // Each element is treated as if it were a list: <Items><Sword/></Items> gives the pair
        // Items, Sword. Pairs from elements that are no lists do no harm, as ContentOf only looks
        // up the names of list fields.
        _itemNames = files.SelectMany(root => root.DescendantsAndSelf())
            .SelectMany(list => list.Elements().Select(item => (List: list.Name.LocalName, Item: item.Name.LocalName)))
            .Distinct().ToLookup(pair => pair.List, pair => pair.Item);
        _otherRoots =
        [
            .. files.Select(root => root.Name.LocalName).Distinct()
                .Except(["scene", "object", "widget", .. _records.Select(type => type.Name)]),
        ];
    }

    public XDocument WriteSchema()
    {
        var tree = Element("choice",
            Reference("object"), Reference("widget"), Reference("child"),
            _components.ConvertAll(type => Reference(NameOf(type))));
        // The prefix is declared by hand because values such as xs:string contain it as mere text.
        // The queries passed here run while the element is built, so the queue is filled before
        // the loop below starts.
        var schema = Element("schema", new XAttribute(XNamespace.Xmlns + "xs", Xs.NamespaceName),
            Element("group", Name("tree"), tree),
            Global("scene", Element("complexType", Element("group", new XAttribute("ref", "tree"), Unbounded()))),
            Global("object", ObjectType(typeof(Transform))),
            Global("widget", ObjectType(typeof(RectTransform))),
            Global("child", ObjectType(typeof(RectTransform))),
            _otherRoots.Select(name => Global(name, Anything())),
            _components.Concat(_records).Select(type => Global(NameOf(type), TypeAttribute(type))));
        // ClassType can add to the queue while it is being emptied, so a snapshot of it would miss
        // types that only fields name.
        while (_waiting.TryDequeue(out var type))
            schema.Add(type.IsEnum ? EnumType(type) : ClassType(type));
        return new XDocument(new XComment(" Written by check-assets --schema. "), schema);
    }

    /// <summary>In Markdown: a table for each class, and a line for each enumeration.</summary>
    public string WriteReference()
    {
        var page = new StringBuilder("# What asset files may say\n\nWritten by `check-assets --schema`.\n");
        var enums = new HashSet<Type>();
        foreach (var (title, types) in new[] { ("Components", _components), ("Records", _records) })
        {
            page.Append($"\n## {title}\n");
            foreach (var type in types)
            {
                page.Append($"\n### {NameOf(type)}\n{_comments.Of(type)}\n");
                var fields = FieldsOf(type);
                if (fields.Count > 0)
                    page.Append("\n| Field | Holds | |\n|---|---|---|\n");
                foreach (var (name, field) in fields)
                {
                    // A bare pipe in a comment would end the table cell.
                    page.Append($"| `{name}` | {Describe(field.Type)} | {_comments.Of(field.Member).Replace("|", "\\|")} |\n");
                    if (ValueTypeOf(field.Type) is { IsEnum: true } values)
                        enums.Add(values);
                }
            }
        }

        page.Append("\n## Names to choose from\n");
        foreach (var type in Sort(enums))
            page.Append($"\n**{type.Name}**: {string.Join(", ", Enum.GetNames(type))}\n");
        return page.ToString();
    }

    /// <summary>
    /// Ordinal order keeps the output the same whatever the culture of the machine.
    /// </summary>
    private static List<Type> Sort(IEnumerable<Type> types) => [.. types.OrderBy(type => type.Name, StringComparer.Ordinal)];

    /// <summary>
    /// XElement flattens nested sequences, takes attributes wherever they stand and ignores null.
    /// Callers rely on this when they pass queries, arrays or a comment that may be missing.
    /// </summary>
    private static XElement Element(string name, params object?[] content) => new(Xs + name, content);

    private static XAttribute Name(string name) => new("name", name);

    /// <summary>
    /// On a choice or group this allows its elements in any order and number, or none.
    /// </summary>
    private static XAttribute[] Unbounded() => [new("minOccurs", 0), new("maxOccurs", "unbounded")];

    private static XElement Reference(string name) => Element("element", new XAttribute("ref", name));

    private static XElement Global(string name, object content) => Element("element", Name(name), content);

    private static XElement Anything() => Element("complexType", new XAttribute("mixed", true),
        Element("sequence", Element("any", new XAttribute("processContents", "skip"), Unbounded())),
        Element("anyAttribute", new XAttribute("processContents", "skip")));

    /// <summary>
    /// Follows items down to the innermost type, then strips the nullable: int? gives int.
    /// </summary>
    private static Type ValueTypeOf(Type type) =>
        Sequences.ItemTypeOf(type) is { } item ? ValueTypeOf(item) : Nullable.GetUnderlyingType(type) ?? type;

    /// <summary>
    /// Gives runtime names, so a float? field reads Single.
    /// </summary>
    private static string Describe(Type type) =>
        Sequences.ItemTypeOf(type) is { } item ? $"list of {Describe(item)}" : (Nullable.GetUnderlyingType(type) ?? type).Name;

    /// <summary>By the names that files write; a derived class may hide a field of its base.</summary>
    private static Dictionary<string, DesignerField> FieldsOf(Type type)
    {
        var fields = new Dictionary<string, DesignerField>();
        foreach (var field in DesignerField.Of(type))
        {
            // _moveSpeed becomes MoveSpeed, while a name without an underscore stays as it is. The
            // indexer lets a later field replace an earlier one of the same name, where Add would
            // throw.
            string name = field.Name.TrimStart('_');
            fields[field.Name.StartsWith('_') ? char.ToUpperInvariant(name[0]) + name[1..] : name] = field;
        }
        return fields;
    }

    /// <summary>
    /// The full name of a nested class contains a plus, which XML names do not allow:
    /// Game.Door+Lock becomes Game.Door.Lock.
    /// </summary>
    private string NameOf(Type type) => _sharedNames.Contains(type.Name) ? type.FullName!.Replace('+', '.') : type.Name;

    private XElement? Comment(MemberInfo member) => _comments.Of(member) is { Length: > 0 } text
        ? Element("annotation", Element("documentation", text))
        : null;

    /// <summary>Names a type that the schema then has to describe.</summary>
    private string Use(Type type)
    {
        if (_described.Add(type))
            _waiting.Enqueue(type);
        return type.FullName!.Replace('+', '.');
    }

    private XAttribute TypeAttribute(Type type) => new("type", Use(type));

    private XElement ObjectType(Type transform)
    {
        // Takes properties with a public setter whose type can be read from text, with a small
        // first letter as files write them: AnchorMin would become anchorMin.
        var placements = transform.GetProperties()
            .Where(property => property.SetMethod is { IsPublic: true } && TextValues.CanParse(property.PropertyType))
            .Select(property => Element("attribute", Name(char.ToLowerInvariant(property.Name[0]) + property.Name[1..]),
                new XAttribute("type", TextType), Comment(property)))
            .Where(attribute => !ObjectAttributes.Concat(Placements).Contains(attribute.Attribute("name")!.Value));
        return Element("complexType", Element("group", new XAttribute("ref", "tree"), Unbounded()),
            ObjectAttributes.Concat(Placements)
                .Select(name => Element("attribute", Name(name), new XAttribute("type", TextType))),
            placements);
    }

    private XElement ClassType(Type type)
    {
        // Where a field is filled, "class" may name a special class with fields of its own.
        var special = IsWritten(type) ? TypeCatalogue.All.Where(type.IsAssignableFrom) : [];
        // The type comes first and DistinctBy keeps the first of each name, so its own field wins
        // over one that a special class declares under the same name.
        var fields = special.Prepend(type).SelectMany(FieldsOf).DistinctBy(field => field.Key).ToList();
        // Each field may be written as an element or as an attribute. XSD fixes the order:
        // annotation, then content, then attributes.
        return Element("complexType", Name(Use(type)), new XAttribute("mixed", true), Comment(type),
            Element("choice", Unbounded(),
                fields.Select(field => Element("element", Name(field.Key), ContentOf(field.Key, field.Value)))),
            fields.Select(field => Element(
                "attribute", Name(field.Key), new XAttribute("type", TextTypeOf(field.Value.Type)), Comment(field.Value.Member))),
            new[] { "class", nameof(Asset.Name) }.Where(name => !fields.Exists(field => field.Key == name))
                .Select(name => Element("attribute", Name(name), new XAttribute("type", TextType))));
    }

    /// <summary>What the element of a field may hold.</summary>
    private object ContentOf(string name, DesignerField field)
    {
        // The result is either a type attribute or a nested complexType; an XSD element may have
        // only one of the two.
        if (Sequences.ItemTypeOf(field.Type) is not { } itemType)
            return TypeOf(field.Type);

        // Classes come before names seen in files, so DistinctBy below gives an element named
        // after a class that class's own fields. Any other name, such as item, gets the item type
        // of the list.
        var items = TypeCatalogue.All.Where(type => !type.IsAbstract && type.IsAssignableTo(itemType) && IsWritten(type))
            .Select(type => (Name: NameOf(type), Type: type))
            .Concat(_itemNames[name].Select(other => (Name: other, Type: itemType)));
        return Element("complexType", new XAttribute("mixed", true), Element("choice", Unbounded(),
            items.DistinctBy(item => item.Name).Select(item => item.Name is "object" or "widget"
                ? Reference(item.Name)
                : Element("element", Name(item.Name), TypeOf(item.Type)))));
    }

    private static bool IsWritten(Type type) => DesignerField.IsRecord(type) || type.IsSubclassOf(typeof(Asset));

    private object TypeOf(Type type)
    {
        // A GameObject is described in place, as it may hold a whole object or widget, or just
        // text.
        var value = Nullable.GetUnderlyingType(type) ?? type;
        return value == typeof(GameObject)
            ? Element("complexType", new XAttribute("mixed", true),
                Element("choice", Unbounded(), Reference("object"), Reference("widget")))
            : IsWritten(value) ? TypeAttribute(value) : new XAttribute("type", TextTypeOf(type));
    }

    /// <summary>
    /// Naming an enumeration here also queues it for the schema. Whatever has no case of its own,
    /// lists and records included, is text when written as an attribute.
    /// </summary>
    private string TextTypeOf(Type type) => (Nullable.GetUnderlyingType(type) ?? type) switch
    {
        { IsEnum: true } names => Use(names),
        var value when value == typeof(bool) => "xs:boolean",
        var value when value == typeof(float) || value == typeof(double) => "xs:double",
        var value when value == typeof(int) || value == typeof(long) => "xs:integer",
        _ => TextType,
    };

    private XElement EnumType(Type type)
    {
        // GetFields also returns the instance field that stores an enumeration's value; IsLiteral
        // leaves only the named constants.
        var names = Element("simpleType", Element("restriction", new XAttribute("base", "xs:token"), type.GetFields()
            .Where(member => member.IsLiteral)
            .Select(member => Element("enumeration", new XAttribute("value", member.Name), Comment(member)))));
        // Flags may be combined, so their type is a list of names separated by spaces. The name
        // then belongs to the outer type, and the restriction inside must stay anonymous.
        if (!type.IsDefined(typeof(FlagsAttribute)))
        {
            names.Add(Name(Use(type)));
            return names;
        }
        return Element("simpleType", Name(Use(type)), Element("list", names));
    }
}
