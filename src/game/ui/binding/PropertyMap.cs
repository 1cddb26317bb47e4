/*
 * Carries values from a model to one widget as text. UpdateValues follows each member path, joins
 * or formats the results and writes them through the setter chosen for the widget's type.
 */
using System.Globalization;
using System.Reflection;

namespace ORV.Infrastructure.MVFramework;

/// <summary>One widget and the members of a model that feed it.</summary>
public class PropertyMap(Component widget, MemberInfo[][] source, string? format = null)
{
    /// <summary>
    /// Chosen once at construction, so an unsupported widget fails there and not at the first
    /// update. A toggle needs text that parses as a bool, a slider as a number.
    /// </summary>
    private readonly Action<string> _write = widget switch
    {
        Text text => value => text.Value = value,
        InputField field => value => field.Value = value,
        Toggle toggle => value => toggle.IsOn = bool.Parse(value),
        Slider slider => value => slider.Value = float.Parse(value, CultureInfo.InvariantCulture),
        _ => throw new ArgumentException($"A {widget.GetType().Name} cannot show a value.", nameof(widget)),
    };

    public void UpdateValues(object? model)
    {
        // Values 3 and 5 give "3/5" with the format "{0}/{1}" and "35" without one. They are text
        // already, so number formats inside the braces have no effect.
        string?[] texts = Array.ConvertAll(source, path => TextOf(Resolve(model, path)));
        _write(format is null ? string.Concat(texts) : string.Format(CultureInfo.InvariantCulture, format, texts));
    }

    /// <summary>
    /// The invariant culture writes 0.5 with a point, as the slider's parser expects; null becomes
    /// empty text.
    /// </summary>
    private static string? TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture);

    /// <summary>A path that leads through something absent shows nothing.</summary>
    private static object? Resolve(object? value, MemberInfo[] path)
    {
        foreach (var member in path)
        {
            if (value is null)
                break;
            value = member is PropertyInfo property ? property.GetValue(value) : ((FieldInfo)member).GetValue(value);
        }

        return value;
    }
}
