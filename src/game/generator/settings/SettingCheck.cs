/*
 * Collects the faults of a setting without stopping at the first. FindFaults opens a check on the
 * root asset and runs its rules, which report back through the methods here. Part and Each give
 * nested settings a check of their own, with a longer path but the same list, so faults from any
 * depth end up with the root. Require turns a list that is not empty into one exception.
 */
using Named = System.Runtime.CompilerServices.CallerArgumentExpressionAttribute;

namespace ORV.StageGenerator;

/// <summary>Designer data of the generator that knows which of its values it cannot work with.</summary>
public interface ICheckedSetting
{
    void Check(SettingCheck check);
}

/// <summary>A generator setting was refused; the message names the setting, the field and the value.</summary>
public sealed class InvalidSettingException(string message) : Exception(message);

/// <summary>Walks through a setting and collects what is wrong with it. A field's name is taken from the call.</summary>
public sealed class SettingCheck
{
    /// <summary>
    /// Shared with the checks of nested parts, so Faults also shows what was found outside the
    /// current one.
    /// </summary>
    private readonly List<AssetProblem> _faults;
    private readonly string _path;
    private readonly SourceLocation _source;

    private SettingCheck(List<AssetProblem> faults, string path, SourceLocation source) =>
        (_faults, _path, _source) = (faults, path, source);

    public IReadOnlyList<AssetProblem> Faults => _faults;

    public static IReadOnlyList<AssetProblem> FindFaults<T>(T setting) where T : Asset, ICheckedSetting
    {
        var check = new SettingCheck([], setting.Name, setting.Source);
        setting.Check(check);
        return check.Faults;
    }

    /// <exception cref="InvalidSettingException">With a line for each fault.</exception>
    public static void Require<T>(T setting) where T : Asset, ICheckedSetting
    {
        if (FindFaults(setting) is [_, ..] faults)
            throw new InvalidSettingException(string.Join('\n', faults));
    }

    /// <summary>
    /// Only records, and the caller goes on: a rule that relies on an earlier one has to test for
    /// that itself.
    /// </summary>
    public void Refuse(string field, object value, string reason) =>
        _faults.Add(new AssetProblem(_source, FormattableString.Invariant($"{PathTo(field)} is {value}, but {reason}.")));

    public void Positive(float value, [Named(nameof(value))] string field = "")
    {
        if (!(value > 0 && float.IsFinite(value)))
            Refuse(field, value, "must be above 0");
    }

    public void AtLeast(int value, int least, [Named(nameof(value))] string field = "")
    {
        if (value < least)
            Refuse(field, value, $"must be at least {least}");
    }

    public void Within(int value, int least, int most, [Named(nameof(value))] string field = "")
    {
        if (value < least || value > most)
            Refuse(field, value, $"must be from {least} to {most}");
    }

    public void Below(float low, float high, [Named(nameof(low))] string field = "", [Named(nameof(high))] string other = "")
    {
        // Negated because comparisons with NaN are false, so that "low >= high" would let NaN
        // pass. Equal values are refused, unlike in Range.
        if (!(low < high))
            Refuse(field, low, FormattableString.Invariant($"must be below {other}, which is {high}"));
    }

    /// <summary>Bounds to draw from: they may be equal, and neither is farther from 0 than the reach.</summary>
    public void Range(int min, int max, int reach, [Named(nameof(min))] string field = "", [Named(nameof(max))] string other = "")
    {
        // The names are handed on, or the faults would speak of "min" and "max". With a reach of
        // 10, the bounds 5 and -12 give two faults: one is out of reach, and they are in the wrong
        // order.
        Within(min, -reach, reach, field);
        Within(max, -reach, reach, other);
        if (min > max)
            Refuse(field, min, $"must not be above {other}, which is {max}");
    }

    public bool IsSet(Asset? part, [Named(nameof(part))] string field = "")
    {
        if (!part.Exists())
            Refuse(field, "none", "must be set");
        return part.Exists();
    }

    public void Part<T>(T? part, [Named(nameof(part))] string field = "") where T : Asset, ICheckedSetting =>
        Part(part, (present, check) => present.Check(check), field);

    public void Part<T>(T? part, Action<T, SettingCheck> rules, [Named(nameof(part))] string field = "") where T : Asset
    {
        // A missing part is a single fault and its rules are skipped. A present one reports under
        // its own source, but with the path from the root.
        if (IsSet(part, field))
            rules(part!, new SettingCheck(_faults, PathTo(field), part!.Source));
    }

    public void Each(IEnumerable<ICheckedSetting?> records, [Named(nameof(records))] string field = "")
    {
        // Null entries are passed over but still counted, so the index in the path matches the
        // list. Records keep the source of the asset that holds them.
        foreach (var (index, record) in records.Index())
            record?.Check(new SettingCheck(_faults, PathTo($"{field}[{index}]"), _source));
    }

    private string PathTo(string field) => field.Length == 0 ? _path : $"{_path}.{field}";
}
