/*
 * Carries the entries to XML and back through the hooks that XmlSerializer calls. Each entry is an
 * item element holding a key and a value element, whose content is left to the cached serializer
 * for the declared type. Reading expects exactly the sequence that writing produces, so the two
 * must change together.
 */
using System.Xml;
using System.Xml.Schema;
using System.Xml.Serialization;

namespace ORV.Helper;

/// <summary>The dictionary of models and definitions: it keeps the order of insertion and can be saved as XML.</summary>
public class SerializableDictionary<TKey, TValue> : OrderedDictionary<TKey, TValue>, IXmlSerializable
    where TKey : notnull
{
    private const string ItemElement = "item";
    private const string KeyElement = "key";
    private const string ValueElement = "value";

    public SerializableDictionary()
    {
    }

    public SerializableDictionary(IEnumerable<KeyValuePair<TKey, TValue>> entries)
        : base(entries)
    {
    }

    public XmlSchema? GetSchema() => null;

    /// <summary>Adds the items that are read; of two with the same key the earlier one stays.</summary>
    public void ReadXml(XmlReader reader)
    {
        // Asked before Read moves the reader on. A self-closing element has no end tag, so the
        // loop would otherwise run on into the content of its parent.
        bool isEmpty = reader.IsEmptyElement;
        reader.Read();
        if (isEmpty)
            return;

        while (reader.MoveToContent() != XmlNodeType.EndElement)
        {
            reader.ReadStartElement(ItemElement);
            // Arguments are evaluated left to right, so the key is read first. The value is read
            // even when the key is a duplicate, which leaves the reader at the end of the item.
            TryAdd(Read<TKey>(reader, KeyElement), Read<TValue>(reader, ValueElement));
            reader.ReadEndElement();
        }

        reader.ReadEndElement();
    }

    public void WriteXml(XmlWriter writer)
    {
        foreach (var (key, value) in this)
        {
            writer.WriteStartElement(ItemElement);
            Write(writer, KeyElement, key);
            Write(writer, ValueElement, value);
            writer.WriteEndElement();
        }
    }

    private static T Read<T>(XmlReader reader, string element)
    {
        reader.ReadStartElement(element);
        var content = (T)XmlSerializers.For(typeof(T)).Deserialize(reader)!;
        reader.ReadEndElement();
        return content;
    }

    private static void Write<T>(XmlWriter writer, string element, T content)
    {
        writer.WriteStartElement(element);
        XmlSerializers.For(typeof(T)).Serialize(writer, content);
        writer.WriteEndElement();
    }
}
