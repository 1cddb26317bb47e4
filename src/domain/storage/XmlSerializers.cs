using System.Collections.Concurrent;
using System.Xml.Serialization;

namespace ORV.Services;

/// <summary>One serializer for each class and for all threads, since making one takes longer than using it.</summary>
public static class XmlSerializers
{
    private static readonly ConcurrentDictionary<Type, XmlSerializer> Known = [];

    public static XmlSerializer For(Type type) => Known.GetOrAdd(type, static type => new XmlSerializer(type));
}
