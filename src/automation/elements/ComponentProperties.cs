using System.Globalization;
using System.Reflection;

namespace UIAutomation.Engine3d;

/// <summary>Reads the public members of an object's components, under keys like "Image-----Color".</summary>
internal static class ComponentProperties
{
    private const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance;

    public static IEnumerable<KeyValuePair<string, string>> Of(GameObject go) =>
        from component in go.Components.ToList()
        let type = component.GetType()
        from member in type.GetFields(Public).Concat<MemberInfo>(type.GetProperties(Public))
        where !member.IsDefined(typeof(TransientAttribute)) && !member.IsDefined(typeof(ObsoleteAttribute))
        let value = Read(member, component)
        where value is not null
        let key = type.Name + Wire.Separator + member.Name
        select KeyValuePair.Create(key, Convert.ToString(value, CultureInfo.InvariantCulture)!);

    /// <summary>None for what cannot be read: an indexer, a span, a property that throws in the present state.</summary>
    private static object? Read(MemberInfo member, Component component)
    {
        try
        {
            return member is FieldInfo stored ? stored.GetValue(component) : ((PropertyInfo)member).GetValue(component);
        }
        catch (Exception problem) when (problem
            is TargetInvocationException or TargetParameterCountException or NotSupportedException or ArgumentException)
        {
            return null;
        }
    }
}
