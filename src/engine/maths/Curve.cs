using System.Diagnostics.CodeAnalysis;

namespace SceneEngine;

/// <summary>A point of a curve. Without slopes the curve runs straight towards the neighbouring keys.</summary>
public readonly record struct CurveKey(float Time, float Value, float? InSlope = null, float? OutSlope = null);

/// <summary>
/// A designer's function of one number, level beyond its ends. As text, keys with commas between them, each
/// "time value", "time value slope" or "time value in-slope out-slope": "0 0, 1 1" is straight, "0 0 0, 1 1 0" eases.
/// </summary>
public sealed class Curve(params IEnumerable<CurveKey> keys) : IParsable<Curve>
{
    private readonly CurveKey[] _keys = [.. keys.OrderBy(key => key.Time)];

    public static Curve Linear { get; } = new(new CurveKey(0, 0), new CurveKey(1, 1));

    public static Curve EaseInOut { get; } = new(new CurveKey(0, 0, 0, 0), new CurveKey(1, 1, 0, 0));

    public IReadOnlyList<CurveKey> Keys => _keys;

    /// <summary>The time of the last key.</summary>
    public float Duration => _keys.Length == 0 ? 0 : _keys[^1].Time;

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    public static Curve Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var curve) ? curve : throw new FormatException($"'{s}' is no curve.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out Curve result)
    {
        result = null;
        var keys = new List<CurveKey>();
        foreach (string key in (s ?? "").Split(','))
        {
            if (!Numbers.TryParse(key, out float[]? n) || n.Length is < 2 or > 4)
                return false;
            keys.Add(n.Length == 2 ? new CurveKey(n[0], n[1]) : new CurveKey(n[0], n[1], n[2], n[^1]));
        }
        result = new Curve(keys);
        return true;
    }

    public float Evaluate(float time)
    {
        if (_keys.Length == 0)
            return 0;
        if (time <= _keys[0].Time)
            return _keys[0].Value;

        for (int i = 1; i < _keys.Length; i++)
        {
            if (time < _keys[i].Time)
                return Between(_keys[i - 1], _keys[i], time);
        }
        return _keys[^1].Value;
    }

    private static float Between(in CurveKey from, in CurveKey to, float time)
    {
        float span = to.Time - from.Time;
        float rise = to.Value - from.Value;
        float leaving = from.OutSlope * span ?? rise;
        float arriving = to.InSlope * span ?? rise;
        float t = (time - from.Time) / span;
        return from.Value + t * (leaving + t * (3 * rise - 2 * leaving - arriving + t * (leaving + arriving - 2 * rise)));
    }
}
