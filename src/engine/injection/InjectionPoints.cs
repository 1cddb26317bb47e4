using System.Collections.Concurrent;
using System.Reflection;

namespace SceneEngine;

/// <summary>Finds the fields and methods of a class that are marked for injection, base class first.</summary>
internal static class InjectionPoints
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, MemberInfo[]> Known = [];

    public static MemberInfo[] Of(Type type) => Known.GetOrAdd(type, Find);

    public static void Forget() => Known.Clear();

    private static MemberInfo[] Find(Type type)
    {
        var inherited = type.BaseType is { } baseType ? Of(baseType) : [];

        // An override is reached through the method that it overrides, and must not be called twice.
        var overridden = inherited.OfType<MethodInfo>().Select(method => method.GetBaseDefinition().MethodHandle).ToHashSet();
        MemberInfo[] all =
        [
            .. inherited,
            .. type.GetFields(Declared).Where(IsMarked),
            .. type.GetProperties(Declared).Where(IsMarked).Select(property => property.SetMethod!),
            .. type.GetMethods(Declared)
                .Where(method => IsMarked(method) && !overridden.Contains(method.GetBaseDefinition().MethodHandle)),
        ];

        // Fields come first: the method of a base class may call an override, which needs the fields of its own class.
        return [.. all.OrderBy(member => member is MethodInfo)];
    }

    private static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(InjectAttribute), inherit: false);
}
