using System.Reflection;

namespace RuntimeSDK;

/// <summary>Reaches the objects of a foreign library by the names of their classes and methods.</summary>
/// <remarks>
/// Here the foreign objects are plain ones. A method is found by its name with a capital first letter, and "getX", "isX" and
/// "setX" also by the property X. What an object does not have, or what it throws, reaches the caller.
/// </remarks>
public sealed class ObjectBridge
{
    private const BindingFlags Members = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DoNotWrapExceptions;

    private readonly Dictionary<string, Func<object?[], object>> _constructors = new()
    {
        [String.ClassName] = arguments => (string)arguments[0]!,
        [Integer.ClassName] = arguments => (int)arguments[0]!,
        [Array.ClassName] = _ => new ForeignList(),
        [Callback.ClassName] = _ => new ForeignCallback(),
    };

    private readonly Dictionary<string, object> _statics = [];

    /// <summary>Like the library behind it, it outlives an in-app restart.</summary>
    public static ObjectBridge Current => World.Current.Lasting<ObjectBridge>();

    public void Define(string className, Func<object?[], object> construct) => _constructors[className] = construct;

    /// <summary>Makes the members of an object the static ones of a class.</summary>
    public void DefineStatics(string className, object holder) => _statics[className] = holder;

    public object Create(string className, params object?[] arguments) => Find(_constructors, className)(arguments);

    public object? Call(object? target, string method, params object?[] arguments)
    {
        ArgumentNullException.ThrowIfNull(target);
        var type = target.GetType();
        string name = Capitalise(method);
        var found = type.GetMethods(Members)
            .FirstOrDefault(it => it.Name == name && it.GetParameters().Length == arguments.Length);
        if (found is not null)
            return found.Invoke(target, Members, null, arguments, null);

        var property = type.GetProperty(name) ?? (name.Length > 3 ? type.GetProperty(name[3..]) : null);
        var accessor = arguments.Length == 0 ? property?.GetMethod : property?.SetMethod;
        return (accessor ?? throw new MissingMethodException(type.Name, method)).Invoke(target, Members, null, arguments, null);
    }

    public object? CallStatic(string className, string method, params object?[] arguments) =>
        Call(Find(_statics, className), method, arguments);

    public object? GetStatic(string className, string field) => Call(Find(_statics, className), field);

    /// <summary>How the library answers: a text to the method of that name, on the scene object of that name.</summary>
    public static void SendMessage(string objectName, string methodName, string text)
    {
        var receiver = GameObject.Find(objectName) ?? throw new InvalidOperationException($"There is no \"{objectName}\".");
        foreach (var component in receiver.GetComponents<Component>())
            component.GetType().GetMethod(methodName, [typeof(string)])?.Invoke(component, Members, null, [text], null);
    }

    private static string Capitalise(string name) => char.ToUpperInvariant(name[0]) + name[1..];

    private static T Find<T>(Dictionary<string, T> classes, string className) =>
        classes.TryGetValue(className, out var found) ? found : throw new TypeLoadException($"There is no class {className}.");
}
