/*
 * Turns a model into XML and back through an in-memory document, where each Password element is
 * sealed before writing and opened before deserializing. Parse skips that step and reads plain
 * text directly, which also serves to warm up the serializer.
 */
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace ORV.Services;

/// <summary>A model's public fields and properties as XML, passwords sealed.</summary>
internal sealed class XmlModelFormat(PasswordSeal seal) : IModelFormat
{
    /// <summary>
    /// Entitizing keeps a carriage return inside a value, which an XML reader would otherwise
    /// normalize to a line feed.
    /// </summary>
    private static readonly XmlWriterSettings Settings = new()
    {
        Encoding = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false),
        NewLineHandling = NewLineHandling.Entitize,
    };

    public string Name => "XML";

    public string Extension => ".xml";

    /// <summary>Makes what reads a class, which is dear and done once.</summary>
    public static void Prepare(Type type) => Parse($"<{type.Name}/>", type);

    public static object Parse(string text, Type type)
    {
        using var reader = XmlReader.Create(new StringReader(text));
        return Deserialize(reader, type);
    }

    public void Write(Stream stream, object model)
    {
        // The clear text stays in this document; the stream is first written to after sealing.
        var document = new XDocument();
        using (var builder = document.CreateWriter())
            XmlSerializers.For(model.GetType()).Serialize(builder, model);
        foreach (var password in Passwords(document))
            password.Value = seal.Seal(password.Value);

        using var writer = XmlWriter.Create(stream, Settings);
        document.Save(writer);
    }

    public object Read(Stream stream, Type type, out bool heldClearPassword)
    {
        using var fileReader = XmlReader.Create(stream);
        var document = XDocument.Load(fileReader);
        var passwords = Passwords(document);
        // Checked before opening. For a stored "abc" this is true, Open returns it unchanged, and
        // ModelFiles then saves the model again, sealed. An empty password does not count as
        // clear.
        heldClearPassword = passwords.Exists(password => PasswordSeal.IsClear(password.Value));
        foreach (var password in passwords)
            password.Value = seal.Open(password.Value);

        using var reader = document.CreateReader();
        return Deserialize(reader, type);
    }

    /// <summary>
    /// Copied into a list because setting a value changes the tree being searched.
    /// </summary>
    private static List<XElement> Passwords(XDocument document) => [.. document.Descendants(PasswordSeal.MemberName)];

    private static object Deserialize(XmlReader reader, Type type) =>
        XmlSerializers.For(type).Deserialize(reader) ?? throw new InvalidDataException($"The text holds no {type.Name}.");
}
