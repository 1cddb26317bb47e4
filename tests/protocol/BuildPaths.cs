using System.Reflection;

namespace ORV.Proto.Tests;

/// <summary>Files outside the test assembly, whose places the project file has noted in it.</summary>
internal static class BuildPaths
{
    public static string Protoc { get; } = Find("Protoc");

    public static string Schema { get; } = Find("Schema");

    private static string Find(string key) =>
        typeof(BuildPaths).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(note => note.Key == key).Value!;
}
