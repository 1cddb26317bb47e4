using System.Reflection;

namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>Finds the loaded assemblies that may hold tests.</summary>
public static class AssemblyHelper
{
    /// <summary>Those that know the framework or this adapter, and the adapter's own last.</summary>
    public static Assembly[] GetAssembliesWithTests()
    {
        var own = typeof(AssemblyHelper).Assembly;
        string?[] marks = [own.GetName().Name, typeof(NUnit.Framework.TestAttribute).Assembly.GetName().Name];
        return
        [
            .. AppDomain.CurrentDomain.GetAssemblies()
                .Where(assembly => assembly != own && !assembly.IsDynamic && assembly.Location.Length > 0)
                .Where(assembly => assembly.GetReferencedAssemblies().Any(reference => marks.Contains(reference.Name))),
            own,
        ];
    }

    /// <summary>The first public method of the first such assembly that bears the mark itself.</summary>
    public static MethodInfo? GetAnnotatedMethod(Type annotation) => GetAssembliesWithTests()[0].GetTypes()
        .SelectMany(type => type.GetMethods())
        .FirstOrDefault(method => method.IsDefined(annotation, inherit: false));
}
