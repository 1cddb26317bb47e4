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

    /// <summary>Many times at once, each with the very value that it has alone.</summary>
    public Vector<float> Evaluate(Vector<float> times)
    {
        if (_keys.Length == 0)
            return Vector<float>.Zero;

        var values = new Vector<float>(_keys[^1].Value);
        for (int i = _keys.Length - 1; i > 0; i--)
        {
            var (from, to) = (_keys[i - 1], _keys[i]);
            var (a, b, c) = Cubic(from, to);
            var t = (times - new Vector<float>(from.Time)) / (to.Time - from.Time);
            var between = new Vector<float>(from.Value) + t * (new Vector<float>(a) + t * (new Vector<float>(b) + t * c));
            values = Vector.ConditionalSelect(Vector.LessThan(times, new Vector<float>(to.Time)), between, values);
        }
        var isBefore = Vector.LessThanOrEqual(times, new Vector<float>(_keys[0].Time));
        return Vector.ConditionalSelect(isBefore, new Vector<float>(_keys[0].Value), values);
    }

    private static float Between(in CurveKey from, in CurveKey to, float time)
    {
        var (a, b, c) = Cubic(from, to);
        float t = (time - from.Time) / (to.Time - from.Time);
        return from.Value + t * (a + t * (b + t * c));
    }

    /// <summary>The factors of t, t² and t³, where t runs from 0 to 1 between the keys.</summary>
    private static (float, float, float) Cubic(in CurveKey from, in CurveKey to)
    {
        float span = to.Time - from.Time;
        float rise = to.Value - from.Value;
        float leaving = from.OutSlope * span ?? rise;
        float arriving = to.InSlope * span ?? rise;
        return (leaving, 3 * rise - 2 * leaving - arriving, leaving + arriving - 2 * rise);
    }
}
