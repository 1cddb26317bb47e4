using System.Reflection;

namespace SceneEngine;

/// <summary>One value below an animator that follows a curve over the seconds of a state.</summary>
[Inline]
public sealed class Track
{
    /// <summary>The name or path of a descendant; empty for the animator's own object.</summary>
    public string At { get; init; } = "";

    /// <summary>
    /// A property, as in "CanvasGroup.Alpha", "Transform.LocalScale" (all axes alike), "Transform.LocalPosition.Y" or
    /// "Image.Color.A"; or "Active". A switch is on from 0.5.
    /// </summary>
    public string Field { get; init; } = "";

    public Curve Keys { get; init; } = Curve.Linear;

    /// <summary>Gives the way to move the value towards a target by a weight.</summary>
    /// <exception cref="FormatException">The object, component or property is not there.</exception>
    internal Action<float, float> Bind(GameObject root)
    {
        var owner = At.Length == 0 ? root : root.Transform.FindDescendant(At)?.GameObject
            ?? throw new FormatException($"{root} has no child '{At}' to animate.");
        if (Field == "Active")
            return Switch(owner.SetActive);

        if (Field.Split('.') is not [var className, var propertyName, .. { Length: < 2 } rest]
            || owner.GetComponent(TypeCatalogue.Find(className, typeof(Component))) is not { } component
            || component.GetType().GetProperty(propertyName) is not { CanRead: true, CanWrite: true } property)
        {
            throw new FormatException($"{owner} has no property '{Field}' to animate.");
        }

        string channel = rest.FirstOrDefault("");
        return property.GetValue(component) switch
        {
            bool => Switch(property.SetMethod!.CreateDelegate<Action<bool>>(component)),
            float => Channels<float>(component, property, Mask(channel, "X"), value => new(value), v => v.X),
            Vector2 => Channels<Vector2>(component, property, Mask(channel, "XY"), v => v.AsVector4(), v => v.AsVector2()),
            Vector3 => Channels<Vector3>(component, property, Mask(channel, "XYZ"), v => v.AsVector4(), v => v.AsVector3()),
            Color =>
                Channels<Color>(component, property, Mask(channel, "RGBA"), c => c.ToVector4(), v => new(v.X, v.Y, v.Z, v.W)),
            _ => throw new FormatException($"'{Field}' is no number, switch, vector or colour."),
        };
    }

    private static Action<float, float> Switch(Action<bool> set) => (value, weight) =>
    {
        if (weight >= 0.5f)
            set(value >= 0.5f);
    };

    private static Action<float, float> Channels<T>(
        Component component, PropertyInfo property, Vector4 mask, Func<T, Vector4> widen, Func<Vector4, T> narrow)
    {
        var get = property.GetMethod!.CreateDelegate<Func<T>>(component);
        var set = property.SetMethod!.CreateDelegate<Action<T>>(component);
        return (value, weight) =>
        {
            if (component.Exists())
                set(narrow(Vector4.Lerp(widen(get()), new Vector4(value), mask * weight)));
        };
    }

    private Vector4 Mask(string channel, string channels) => channel switch
    {
        "" => Vector4.One,
        [var letter] when channels.Contains(letter) => Vector4.Zero.WithElement(channels.IndexOf(letter), 1),
        _ => throw new FormatException($"'{Field}' names a channel that is not one of {channels}."),
    };
}
