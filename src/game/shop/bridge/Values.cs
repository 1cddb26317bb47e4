namespace RuntimeSDK;

/// <summary>A record of the game that fills itself from a proxy.</summary>
public interface INative
{
    void Init(Object proxy);
}

/// <summary>A proxy that fills itself from a value of the game.</summary>
public interface IEngine<in T>
{
    void Init(T data);
}

/// <summary>A foreign text.</summary>
public class String(object? instance) : Object(instance), IEngine<string>
{
    public const string ClassName = "java.lang.String";

    public String() : this("") { }

    public String(string text) : this(Create(ClassName, text)) { }

    public virtual void Init(string data) => SetInstance(Create(ClassName, data));

    public string ToSceneType() => Call<string>("toString");
}

/// <summary>A foreign whole number, as an object.</summary>
public sealed class Integer(object? instance) : Object(instance)
{
    public const string ClassName = "java.lang.Integer";

    public Integer(int value) : this(Create(ClassName, value)) { }
}

/// <summary>A foreign list.</summary>
public sealed class Array(object? instance) : Object(instance)
{
    public const string ClassName = "java.util.ArrayList";

    public Array() : this(Create(ClassName)) { }

    public int GetCount() => Call<int>("size");

    public void Add(Object o) => Call("add", o);

    public Object Get(int index) => new(Call("get", index));

    public int IndexOf(Object o) => Call<int>("indexOf", o);
}

/// <summary>A foreign table that exists already.</summary>
public sealed class Map(object? instance) : Object(instance)
{
    public void Put(string key, Object value) => Call("put", key, value);

    public Object Get(string key) => new(Call("get", key));
}

/// <summary>The library has no pointers, so this one never points at anything.</summary>
public sealed class Pointer(Object? anotherOne = null) : Object(anotherOne)
{
    public Object? Get() => null;

    public void Set(Object value) { }
}

/// <summary>Names the scene object and the method to which the library sends an answer.</summary>
public sealed class Callback(object? instance) : Object(instance)
{
    public const string ClassName = "com.quillmoor.payment.runtime.engine.Callback";

    public Callback() : this(Create(ClassName)) { }

    public void SetObjectName(string name) => Call("setObjectName", name);

    public void SetMethodName(string name) => Call("setMethodName", name);

    public string GetObjectName() => Call<string>("getObjectName");

    public string GetMethodName() => Call<string>("getMethodName");

    public Array? GetArguments() => null;
}
