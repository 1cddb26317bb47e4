using System.Collections;

namespace SceneEngine;

/// <summary>Makes arrays and lists whose item type is only known at run time.</summary>
internal static class Sequences
{
    public static bool IsList(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

    /// <summary>The item type of an array, a list or one of a list's interfaces; none for any other type.</summary>
    public static Type? ItemTypeOf(Type type) => type switch
    {
        { IsSZArray: true } => type.GetElementType(),
        { IsByRefLike: false, GenericTypeArguments: [{ IsByRefLike: false } item] }
            when type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) => item,
        _ => null,
    };

    public static object Create(Type type, IReadOnlyList<object?> items)
    {
        var array = Array.CreateInstance(ItemTypeOf(type)!, items.Count);
        for (int i = 0; i < items.Count; i++)
            array.SetValue(items[i], i);
        return type.IsArray ? array : (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(ItemTypeOf(type)!), array)!;
    }
}
