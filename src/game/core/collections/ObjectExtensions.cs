/*
 * Copies an object graph by recursion: each object is cloned shallowly, then its array cells and
 * fields are replaced by copies of what they hold. One dictionary per call to Copy pairs originals
 * with copies by reference, while the reflected field lists are cached per type for the whole
 * process.
 */
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Runtime.CompilerServices;
using ORV.Pooling.ArrayExtensions;

namespace ORV.Pooling;

/// <summary>
/// Deep copies of models: what is shared or cyclic in the original is so in the copy, and callbacks stay behind.
/// </summary>
public static class ObjectExtensions
{
    private const BindingFlags OwnFields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, FieldInfo[]> DeepFields = new();

    [return: NotNullIfNotNull(nameof(original))]
    public static T Copy<T>(this T original) =>
        (T)CopyOf(original, new Dictionary<object, object>(ReferenceEqualityComparer.Instance))!;

    private static object? CopyOf(object? original, Dictionary<object, object> copies)
    {
        // A delegate becomes null, so the copy's events and callback fields start out empty.
        if (original is null or Delegate)
            return null;
        if (IsTakenAsItIs(original.GetType()))
            return original;
        if (copies.TryGetValue(original, out object? earlier))
            return earlier;

        object copy = ShallowCopy(original);
        // Registered before its contents are visited: in a cycle A to B to A, the second visit to
        // A finds this unfinished copy instead of recursing forever.
        copies.Add(original, copy);
        if (copy is Array array && !IsTakenAsItIs(array.GetType().GetElementType()!))
            array.ForEach((cells, position) => cells.SetValue(CopyOf(cells.GetValue(position), copies), position));
        // Fields left out of the list already hold their value from the shallow copy.
        foreach (var field in DeepFields.GetOrAdd(original.GetType(), FindDeepFields))
            field.SetValue(copy, CopyOf(field.GetValue(original), copies));
        return copy;
    }

    private static bool IsTakenAsItIs(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type.IsAssignableTo(typeof(MemberInfo));

    /// <summary>
    /// Climbs the base types one by one, since reflection on a derived type does not return the
    /// private fields of its bases.
    /// </summary>
    private static FieldInfo[] FindDeepFields(Type type) =>
    [
        .. type.GetFields(OwnFields).Where(field => !IsTakenAsItIs(field.FieldType)),
        .. type.BaseType is { } parent ? FindDeepFields(parent) : [],
    ];

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = nameof(MemberwiseClone))]
    private static extern object ShallowCopy(object original);
}
