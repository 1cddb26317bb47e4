using System.Reflection;

namespace ORV.Services;

/// <summary>Keeps the one model of each exact type; whoever changes a model in place publishes it on the broker.</summary>
public class ModelCache
{
    private readonly Dictionary<Type, object> _models = [];
    private readonly Dictionary<string, MemberInfo> _memberCache = [];

    /// <summary>The stored model, or a new empty one that is stored from now on.</summary>
    public virtual T Get<T>() => (T)Get(typeof(T));

    public virtual object Get(Type type)
    {
        if (_models.TryGetValue(type, out object? model))
            return model;

        model = Activator.CreateInstance(type)!;
        Set(model);
        return model;
    }

    /// <summary>Stores <paramref name="data"/> as the model of its run-time type.</summary>
    public void Set(object? data)
    {
        if (data is null)
            return;

        var type = data.GetType();
        if (!Has(type))
            CacheMembers(type);
        _models[type] = data;
    }

    /// <summary>Stores it under <typeparamref name="T"/>, also when it is of a derived class.</summary>
    public void SetAs<T>(T data)
        where T : class => _models[typeof(T)] = data;

    public bool Has(Type type) => _models.ContainsKey(type);

    /// <summary>A public property or field of a type that has been stored.</summary>
    public MemberInfo? GetMember(Type modelType, string propertyName) => GetMember(modelType.FullName + propertyName);

    public MemberInfo? GetMember(string key) => _memberCache.GetValueOrDefault(key);

    public void Clear()
    {
        _models.Clear();
        _memberCache.Clear();
    }

    private void CacheMembers(Type type)
    {
        const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance;
        foreach (var member in type.GetProperties(Public).Concat<MemberInfo>(type.GetFields(Public)))
            _memberCache.TryAdd(type.FullName + member.Name, member);
    }
}
