using System.Collections.Concurrent;
using System.Reflection;

namespace SceneEngine;

/// <summary>Makes arrays and lists whose item type is only known at run time.</summary>
internal static class Sequences
{
    // Each plant of a stage has a list of materials, and asking the runtime for its type took a third of the planting.
    private static readonly ConcurrentDictionary<Type, Type?> ItemTypes = [];
    private static readonly ConcurrentDictionary<Type, ConstructorInvoker> Lists = [];

    public static bool IsList(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

    /// <summary>The item type of an array, a list or one of a list's interfaces; none for any other type.</summary>
    public static Type? ItemTypeOf(Type type) => ItemTypes.GetOrAdd(type, static type => type switch
    {
        { IsSZArray: true } => type.GetElementType(),
        { IsByRefLike: false, GenericTypeArguments: [{ IsByRefLike: false } item] }
            when type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) => item,
        _ => null,
    });

    public static object Create(Type type, IReadOnlyList<object?> items)
    {
        var itemType = ItemTypeOf(type)!;
        var array = Array.CreateInstance(itemType, items.Count);
        for (int i = 0; i < items.Count; i++)
            array.SetValue(items[i], i);
        return type.IsArray ? array : Lists.GetOrAdd(itemType, FindConstructor).Invoke(array);
    }

    private static ConstructorInvoker FindConstructor(Type item) => ConstructorInvoker.Create(
        typeof(List<>).MakeGenericType(item).GetConstructor([typeof(IEnumerable<>).MakeGenericType(item)])!);
}
