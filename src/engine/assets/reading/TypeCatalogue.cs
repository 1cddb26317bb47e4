using System.Reflection;

namespace SceneEngine;

/// <summary>Knows by name the classes of the engine and of every loaded assembly that is built on it.</summary>
public static class TypeCatalogue
{
    private static readonly Lock Gate = new();
    private static readonly HashSet<Assembly> Seen = [];
    private static readonly List<Assembly> Known = [];
    private static readonly Dictionary<string, List<Type>> ByName = [];

    internal static List<Type> All
    {
        get
        {
            lock (Gate)
            {
                while (ScanNewAssemblies())
                {
                    // Reading the classes of one assembly may load the next.
                }
                return [.. ByName.Values.SelectMany(types => types)];
            }
        }
    }

    /// <summary>The class with that short or full name among those derived from <paramref name="baseType"/>.</summary>
    /// <exception cref="FormatException">There is none, or several.</exception>
    public static Type Find(string name, Type baseType) => Candidates(name, baseType) switch
    {
        [var only] => only,
        [] => throw new FormatException($"There is no {(baseType == typeof(object) ? "class" : baseType.Name)} '{name}'."),
        var several => throw new FormatException($"'{name}' may be any of {string.Join(", ", several)}; write the full name."),
    };

    public static List<Type> Candidates(string name, Type baseType)
    {
        lock (Gate)
        {
            List<Type> found;
            do
            {
                found = ByName.GetValueOrDefault(name[(name.LastIndexOf('.') + 1)..], []).FindAll(type =>
                    type.IsAssignableTo(baseType) && (type.Name == name || type.FullName!.Replace('+', '.') == name));
            }
            while (found.Count == 0 && ScanNewAssemblies());
            return found;
        }
    }

    /// <summary>One new instance of every class that implements a contract, in the order of their names.</summary>
    public static List<T> CreateAll<T>(Func<Type, bool>? isWanted = null) =>
    [
        .. All.Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(T)))
            .Where(isWanted ?? (_ => true))
            .OrderBy(type => type.FullName, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type, nonPublic: true)!),
    ];

    /// <summary>What one of those assemblies says of itself, if any does.</summary>
    internal static T? FindMark<T>() where T : Attribute
    {
        lock (Gate)
        {
            ScanNewAssemblies();
            return Known.Select(assembly => assembly.GetCustomAttribute<T>()).FirstOrDefault(mark => mark is not null);
        }
    }

    internal static void Forget()
    {
        lock (Gate)
        {
            Seen.Clear();
            Known.Clear();
            ByName.Clear();
        }
    }

    private static bool ScanNewAssemblies()
    {
        var engine = typeof(TypeCatalogue).Assembly;
        string? engineName = engine.GetName().Name;
        var fresh = AppDomain.CurrentDomain.GetAssemblies().Where(Seen.Add)
            .Where(assembly => assembly == engine || assembly.GetReferencedAssemblies().Any(other => other.Name == engineName))
            .ToList();
        Known.AddRange(fresh);

        foreach (var type in fresh.SelectMany(assembly => assembly.GetTypes()).Where(type => !type.Name.Contains('<')))
        {
            if (!ByName.TryGetValue(type.Name, out var types))
                ByName[type.Name] = types = [];
            types.Add(type);
        }
        return fresh.Count > 0;
    }
}
