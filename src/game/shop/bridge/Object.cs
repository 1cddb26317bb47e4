namespace RuntimeSDK;

/// <summary>Stands for one foreign object, or for none. A proxy that is made from another stands for the same.</summary>
public class Object(object? instance = null)
{
    private object? _instance = instance is Object proxy ? proxy._instance : instance;
    private bool _singleton;

    protected static ObjectBridge Bridge => ObjectBridge.Current;

    public object? GetInstance() => _instance;

    public void SetInstance(object? instance) => _instance = instance;

    public bool IsNull() => _instance is null;

    public bool IsSingleton() => _singleton;

    public void SetSingleton(bool singleton) => _singleton = singleton;

    protected static object Create(string className, params object?[] arguments) => Bridge.Create(className, Unwrap(arguments));

    protected static object? CallStatic(string className, string method, params object?[] arguments) =>
        Bridge.CallStatic(className, method, Unwrap(arguments));

    protected object? Call(string method, params object?[] arguments) => Bridge.Call(_instance, method, Unwrap(arguments));

    protected T Call<T>(string method, params object?[] arguments) => (T)Call(method, arguments)!;

    /// <summary>A proxy crosses the bridge as its object, a member of an enumeration as its number.</summary>
    private static object?[] Unwrap(object?[] arguments) => System.Array.ConvertAll(arguments, argument => argument switch
    {
        Object proxy => proxy._instance,
        Enum member => Convert.ToInt32(member),
        _ => argument,
    });
}
