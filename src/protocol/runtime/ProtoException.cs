namespace ORV.Proto;

/// <summary>Bytes that are no valid message, or a message that has no valid bytes.</summary>
public sealed class ProtoException(string message) : Exception(message)
{
    internal static ProtoException NoSuchConstant<T>(T value) where T : struct, Enum =>
        new($"{value:D} is no constant of {NameOf(typeof(T))}.");

    internal static ProtoException NoSuchType(Type type) => new($"{type} is no type of the protocol.");

    internal static ProtoException NullElement(Type expected) => new($"A list of {NameOf(expected)} holds null.");

    internal static ProtoException UnexpectedSubtype(Type expected, Type actual) =>
        new($"Expected exactly {NameOf(expected)}, but got its subtype {actual}.");

    private static string NameOf(Type type) => type.DeclaringType is { } outer ? $"{outer.Name}.{type.Name}" : type.Name;
}
