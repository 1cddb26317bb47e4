using System.Reflection;

namespace Com.Quillmoor.Core.Engine.Plugins;

/// <summary>The handle of a plugin's class or object, whose methods are called by name as across a language border.</summary>
public sealed class NativeObject(Type type, object? instance)
{
    private const BindingFlags Callable =
        BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DoNotWrapExceptions;

    public void Call(string method, params object?[] arguments) => Call<object>(method, arguments);

    public T? Call<T>(string method, params object?[] arguments)
    {
        var target = type.GetMethod(method, Callable) ?? throw new MissingMethodException(type.Name, method);
        return (T?)target.Invoke(instance, Callable, null, arguments, null);
    }
}
