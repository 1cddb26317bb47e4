/*
 * Converts the attributes and child elements of one owner into values of its designer fields. Fill
 * sends attributes through Assign to ReadText, and elements through ReadElement, which may go on
 * to ReadRecord and from there back to Fill for nested records. The type of the field, not the
 * form of the text, chooses the way. References are looked up in the id table or among the
 * resources, so the objects of the file must exist before Fill is called.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace SceneEngine;

/// <summary>
/// Fills the designer fields of a component or record from its element: values, references, lists, records, wiring.
/// </summary>
internal sealed partial class XmlFieldReader(
    AssetFile file, IReadOnlyDictionary<string, GameObject> ids, Func<XElement, GameObject> readTemplate)
{
    /// <summary>
    /// Fill skips this attribute because it picks the class of a record and is no field; ReadRecord
    /// reads it.
    /// </summary>
    private const string ClassAttribute = "class";

    public void Fill(object owner, XElement element)
    {
        // Attributes are assigned before elements, so an element for the same field has the last
        // word.
        foreach (var attribute in element.Attributes().Where(attribute => attribute.Name != ClassAttribute))
            Attempt(attribute, () => Assign(owner, attribute));

        foreach (var inner in element.Elements())
        {
            Attempt(inner, () =>
            {
                var field = FieldOf(owner, inner.Name.LocalName);
                // The value is set even if ReadRecord filled the present one in place: a struct
                // comes out of Get as a boxed copy, and the changes would be lost with the box.
                field.Set(owner, ReadElement(inner, field.Type, field.Get(owner)));
            });
        }
    }

    /// <summary>Runs one step of reading; if the file is at fault, says so with the node's line and goes on.</summary>
    public void Attempt(XObject node, Action step)
    {
        // Steps nest, and the innermost Attempt catches first, so one bad attribute does not cost
        // the record around it. What a step did before it failed stays. Other kinds of exception
        // pass through and end the reading.
        try
        {
            step();
        }
        catch (Exception exception) when (exception is FormatException or ArgumentException or MemberAccessException)
        {
            file.Report(exception.Message, XmlAssetReader.LineOf(node));
        }
    }

    private void Assign(object owner, XAttribute attribute)
    {
        if (owner is Asset asset && attribute.Name == nameof(Asset.Name))
        {
            asset.Name = attribute.Value;
            return;
        }

        var field = FieldOf(owner, attribute.Name.LocalName);
        // "#a.Open; #b.Close" gives two calls, which replace all earlier wiring, also that of a
        // template. They are all read before the assignment, so one bad call leaves the old wiring
        // whole. A semicolon cannot be part of an argument.
        if (field.Get(owner) is SignalBase signal)
            signal.WiredCalls = [.. Split(attribute.Value, ';').Select(call => ReadCall(call, signal.ValueType, attribute))];
        else
            field.Set(owner, ReadText(attribute.Value, field.Type, attribute));
    }

    private static DesignerField FieldOf(object owner, string name) => DesignerField.Find(owner.GetType(), name)
        ?? throw new FormatException($"{owner.GetType().Name} has no designer field '{name}'.");

    private object? ReadElement(XElement element, Type type, object? present)
    {
        bool isText = !element.HasAttributes && !element.HasElements;
        // A list written as elements is built anew, with no items kept from the present one. Plain
        // text falls through to ReadText, where an empty element becomes an empty list.
        if (Sequences.ItemTypeOf(type) is { } itemType && !isText)
            return Sequences.Create(type, [.. element.Elements().Select(item => ReadElement(item, itemType, present: null))]);
        // The search includes the element itself, so it finds both an "object" that is an item of
        // a list and one nested in the element of a field. With none, the text is read as a
        // reference.
        if (type == typeof(GameObject) && element.DescendantsAndSelf("object").FirstOrDefault() is { } template)
            return readTemplate(template);
        // For an asset, bare text is a reference to an existing one, while attributes, inner
        // elements or a self-closing element make a new one. An element with separate start and
        // end tags and nothing between them counts as text and gives null.
        if (DesignerField.IsRecord(type) || type.IsAssignableTo(typeof(Asset)) && (!isText || element.IsEmpty))
            return ReadRecord(element, type, present);
        return isText
            ? ReadText(element.Value, type, element)
            : throw new FormatException($"A {type.Name} is written as a text.");
    }

    /// <summary>Its class is the one in "class", else the one that the element is named after, else the field's own.</summary>
    private object ReadRecord(XElement element, Type declared, object? present)
    {
        // A name in "class" must fit or Find throws. The element's name is only a hint: if no
        // class fits, as when it is merely the field's name, the declared type is used. Sealed
        // types, structs among them, skip that search.
        var type = element.Attribute(ClassAttribute)?.Value is { } name
            ? TypeCatalogue.Find(name, declared)
            : (declared.IsSealed ? null : TypeCatalogue.Candidates(element.Name.LocalName, declared).FirstOrDefault())
                ?? declared;

        // A nested record keeps what a template or the class has set. An asset may be shared, so it is made anew.
        object record = present is not (null or Asset) && type.IsInstanceOfType(present)
            ? present
            : Activator.CreateInstance(Nullable.GetUnderlyingType(type) ?? type, nonPublic: true)!;
        if (record is Asset asset)
            asset.Source = file.At(XmlAssetReader.LineOf(element));
        Fill(record, element);
        return record;
    }

    /// <summary>The items of a list stand apart by commas; references and single numbers or names also by blanks.</summary>
    private object? ReadText(string text, Type type, XObject node)
    {
        if (Sequences.ItemTypeOf(type) is { } itemType)
        {
            // "1 2 3" is three numbers, but "1 2 3, 4 5 6" is two vectors, whose blanks belong to
            // the items. For words a comma switches blanks off, so "Big Door, Key" is two
            // references.
            bool isWord = itemType.IsPrimitive || itemType.IsEnum || itemType.IsAssignableTo(typeof(EngineObject));
            char[] separators = isWord && !text.Contains(',') ? [' ', '\n'] : [','];
            return Sequences.Create(type, [.. Split(text, separators).Select(item => ReadText(item, itemType, node))]);
        }

        // An interface cannot be parsed, so it is treated as a reference to something that
        // implements it.
        if (!type.IsAssignableTo(typeof(EngineObject)) && !type.IsInterface)
            return TextValues.Parse(text, type);
        // The empty text is handled first, since text[0] would throw on it.
        return text is "" or "none" ? null : text[0] == '#' ? FindInFile(text[1..], type) : FindAsset(text, type, node);
    }

    /// <summary>"id", or "id/Child" for something inside a placed template.</summary>
    private EngineObject FindInFile(string reference, Type type)
    {
        // Only the first slash separates: "door/Frame/Handle" looks for "Frame/Handle" below the
        // object with the id "door".
        string[] steps = reference.Split('/', 2);
        var found = ids.GetValueOrDefault(steps[0]) ?? throw new FormatException($"No object has the id '{steps[0]}'.");
        if (steps is [_, var path])
        {
            found = found.Transform.FindDescendant(path)?.GameObject
                ?? throw new FormatException($"{found} has no child '{path}'.");
        }

        // A field for a GameObject gets the object itself, any other type the matching component
        // on it.
        return type.IsInstanceOfType(found)
            ? found
            : found.GetComponent(type) ?? throw new FormatException($"{found} has no {type.Name}.");
    }

    /// <summary>
    /// The placeholder is asked for only when loading gives null, and is told the place in this
    /// file that wanted the asset.
    /// </summary>
    private EngineObject? FindAsset(string path, Type type, XObject node) =>
        file.Resources.Load(path, type) ?? file.Resources.PlaceholderFor(path, type, file.At(XmlAssetReader.LineOf(node)));

    /// <summary>
    /// "#id.Method" calls without an argument or with the signal's value, "#id.Method(text)" with the one written.
    /// </summary>
    private WiredCall ReadCall(string text, Type? valueType, XObject node)
    {
        if (CallPattern().Match(text) is not { Success: true, Groups: var groups })
            throw new FormatException($"'{text}' must look like \"#id.Method\" or \"#id.Method(argument)\".");

        var target = (GameObject)FindInFile(groups["target"].Value, typeof(GameObject));
        var argument = groups["argument"];
        // Components are searched in order and the object itself last; the first method that fits
        // wins, whatever overloads follow.
        foreach (var receiver in target.Components.Append<EngineObject>(target))
        {
            var namesakes = receiver.GetType().GetMember(groups["method"].Value, BindingFlags.Instance | BindingFlags.Public);
            foreach (var method in namesakes.OfType<MethodInfo>())
            {
                switch (method.GetParameters())
                {
                    // A written argument settles on the first method with one parameter; if the
                    // text cannot be read as its type, the call fails and no other overload is
                    // tried. Even "#id.Method()" counts as having an argument, the empty text.
                    case [var parameter] when argument.Success:
                        return new WiredCall(receiver, method, ReadText(argument.Value, parameter.ParameterType, node));
                    // A signal without a value has a null type here, which is assignable to
                    // nothing, so only methods without parameters remain for it.
                    case [var parameter] when parameter.ParameterType.IsAssignableFrom(valueType):
                    case [] when !argument.Success:
                        return new WiredCall(receiver, method, null);
                }
            }
        }
        throw new FormatException($"Nothing on {target} has a public method '{groups["method"].Value}' that fits.");
    }

    /// <summary>
    /// Empty parts are dropped, so a separator at the end adds no item.
    /// </summary>
    private static string[] Split(string text, params char[] separators) =>
        text.Split(separators, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>
    /// The target runs up to the last dot before the bracket: "#door/v1.2.Open(3.5)" gives the
    /// target "door/v1.2", the method "Open" and the argument "3.5".
    /// </summary>
    [GeneratedRegex(@"^#(?<target>[^(]+)\.(?<method>\w+)(\((?<argument>.*)\))?$")]
    private static partial Regex CallPattern();
}
