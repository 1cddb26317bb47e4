/*
 * Builds messages by reflection, going down into sub-messages and lists, for tests that need every
 * field on the wire. Make creates an object and reads each property's initial value, Fill extends
 * lists in place, and Value picks something that differs from the initial value.
 */
using System.Collections;

namespace ORV.Proto.Tests;

/// <summary>Makes messages in which every field, at every depth, holds something other than its default.</summary>
/// <param name="listLength">The length of a list, given the type of the message that holds it.</param>
internal sealed class SampleMessages(Func<Type, int> listLength)
{
    private static readonly string[] Words = ["stone", "palm_leaf", "boar", "rope", "flint_axe", "coconut", "Kokosnuß"];

    /// <summary>
    /// With a fixed seed, the same calls on a new instance give the same messages.
    /// </summary>
    private readonly Random random = new(1);

    public T Make<T>() where T : Extensible => (T)Make(typeof(T));

    /// <summary>
    /// A type that contains itself would recurse without end unless listLength returns 0 for it.
    /// </summary>
    public object Make(Type type)
    {
        object message = Activator.CreateInstance(type)!;
        foreach (var property in type.GetProperties())
        {
            object? initial = property.GetValue(message);
            if (initial is IList list)
            {
                Fill(list, property.PropertyType.GenericTypeArguments[0], listLength(type));
            }
            else
            {
                property.SetValue(message, Value(property.PropertyType, initial));
            }
        }
        return message;
    }

    private void Fill(IList list, Type elementType, int length)
    {
        while (list.Count < length)
            list.Add(Value(elementType, initial: null));
    }

    /// <summary>
    /// Enums come first because their type code is that of the underlying number. Number yields
    /// neither 0 nor 1, the usual defaults, and quarters are exact in binary, so they print alike
    /// everywhere.
    /// </summary>
    private object Value(Type type, object? initial) => Type.GetTypeCode(type) switch
    {
        _ when type.IsEnum => Pick([.. Enum.GetValues(type).Cast<object>().Where(constant => !constant.Equals(initial))]),
        TypeCode.Boolean => initial is not true,
        TypeCode.Int32 => Number(),
        TypeCode.Int64 => random.NextInt64(1_700_000_000, 9_000_000_000),
        TypeCode.Single => random.Next(1, 400) / 4f,
        TypeCode.String => $"{Pick(Words)}_{random.Next(100)}",
        _ => Make(type),
    };

    // Mostly small, like the game's own numbers.
    private int Number() => random.Next(20) switch
    {
        0 => -random.Next(1, 50),
        < 5 => random.Next(128, 100_000),
        _ => random.Next(2, 128),
    };

    private T Pick<T>(T[] choices) => choices[random.Next(choices.Length)];
}
