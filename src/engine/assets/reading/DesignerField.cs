using System.Collections.Concurrent;
using System.Reflection;

namespace SceneEngine;

/// <summary>A member that asset files may set and that copies take over.</summary>
public sealed class DesignerField
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, DesignerField[]> Known = [];

    private readonly FieldInfo? _storage;
    private readonly PropertyInfo? _property;
    private readonly Lazy<Action<object, object>?> _takeOver;

    private DesignerField(FieldInfo? storage, PropertyInfo? property)
    {
        _storage = storage;
        _property = property;
        Member = property ?? (MemberInfo)storage!;
        Type = property?.PropertyType ?? storage!.FieldType;
        _takeOver = new(FindWayToTakeOver);
    }

    public MemberInfo Member { get; }

    public string Name => Member.Name;

    public Type Type { get; }

    /// <summary>The designer fields of a class, those of its base classes first.</summary>
    public static IReadOnlyList<DesignerField> Of(Type type) => Known.GetOrAdd(type, Collect);

    /// <summary>A file writes "TapIndicator" or "_tapIndicator" for a private field of the latter name.</summary>
    public static DesignerField? Find(Type type, string name) =>
        Of(type).LastOrDefault(field => field.Name == name)
        ?? Of(type).LastOrDefault(field =>
            field.Name.StartsWith('_') && field.Name[1..].Equals(name, StringComparison.OrdinalIgnoreCase));

    internal static void Forget() => Known.Clear();

    /// <summary>Whether values of a type are written as an element with fields of their own.</summary>
    public static bool IsRecord(Type type) => type.IsDefined(typeof(InlineAttribute), inherit: true)
        || type.GetInterfaces().Any(contract => contract.IsDefined(typeof(InlineAttribute)))
        || type is { IsValueType: true, IsByRefLike: false, IsPrimitive: false, IsEnum: false } && !TextValues.CanParse(type);

    public object? Get(object owner) => _storage is null ? _property!.GetValue(owner) : _storage.GetValue(owner);

    /// <summary>Sets it as code would, through the property's setter if there is one.</summary>
    public void Set(object owner, object? value)
    {
        if (_property?.SetMethod is null)
            _storage!.SetValue(owner, value);
        else
            _property.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    /// <summary>Sets it past the setter where it can, since a half-made copy must not react.</summary>
    internal void Store(object owner, object? value)
    {
        if (_storage is null)
            Set(owner, value);
        else
            _storage.SetValue(owner, value);
    }

    /// <summary>Copies a value that refers to nothing, without a look at what it is. False for all others.</summary>
    internal bool TryToTakeOver(object from, object to)
    {
        _takeOver.Value?.Invoke(from, to);
        return _takeOver.Value is not null;
    }

    private Action<object, object>? FindWayToTakeOver()
    {
        if (Type != typeof(string) && HoldsReferences(Type))
            return null;
        if (_storage is { } storage)
            return (from, to) => storage.SetValue(to, storage.GetValue(from));
        if (_property!.DeclaringType!.IsValueType)
            return null;
        return (Action<object, object>)typeof(DesignerField)
            .GetMethod(nameof(ByAccessors), BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(_property.DeclaringType, Type).Invoke(null, [_property])!;
    }

    /// <summary>An object's place is three of them. To call those by reflection took a tenth of a stage's planting.</summary>
    private static Action<object, object> ByAccessors<TOwner, TValue>(PropertyInfo property) where TOwner : class
    {
        var get = property.GetMethod!.CreateDelegate<Func<TOwner, TValue>>();
        var set = property.SetMethod!.CreateDelegate<Action<TOwner, TValue>>();
        return (from, to) => set((TOwner)to, get((TOwner)from));
    }

    private static bool HoldsReferences(Type type) => !type.IsPrimitive && !type.IsEnum && (!type.IsValueType
        || type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Any(field => HoldsReferences(field.FieldType)));

    private static DesignerField[] Collect(Type type)
    {
        if (type == typeof(EngineObject) || type.BaseType is null)
            return [];

        var fields = type.GetFields(Declared)
            .Where(field => IsMarked(field) || field.IsPublic && !IsTransient(field) && CanHold(field.FieldType))
            .Select(field => new DesignerField(field, null));
        var properties = type.GetProperties(Declared)
            .Select(property => new DesignerField(type.GetField($"<{property.Name}>k__BackingField", Declared), property))
            .Where(candidate => IsMarked(candidate.Member) || candidate.IsPlainProperty());
        return [.. Of(type.BaseType), .. fields, .. properties];
    }

    /// <summary>Public, stores its own value, and can be set or, like a list or a signal, filled.</summary>
    private bool IsPlainProperty()
    {
        bool isFilled = _property!.SetMethod is null && (Type.IsAssignableTo(typeof(SignalBase)) || Sequences.IsList(Type));
        return _storage is not null && _property.GetMethod is { IsPublic: true }
            && (isFilled || _property.SetMethod is { IsPublic: true }) && !IsTransient(_property) && CanHold(Type);
    }

    private static bool CanHold(Type type) => type.IsAssignableTo(typeof(EngineObject)) || type.IsAssignableTo(typeof(SignalBase))
        || TextValues.CanParse(type) || IsRecord(type) || Sequences.ItemTypeOf(type) is { } item && CanHold(item);

    private static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(DesignerAttribute), inherit: false);

    private static bool IsTransient(MemberInfo member) =>
        member.IsDefined(typeof(TransientAttribute)) || member.IsDefined(typeof(InjectAttribute));
}
