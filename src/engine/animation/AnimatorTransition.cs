using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace SceneEngine;

/// <summary>A way from one state to another. Without conditions and exit time it is taken at the state's end.</summary>
[Inline]
public sealed class AnimatorTransition
{
    public string To { get; init; } = "";

    /// <summary>All of them must hold.</summary>
    public AnimatorCondition[] When { get; init; } = [];

    /// <summary>For one from any state: the state that is excepted.</summary>
    public string? NotFrom { get; init; }

    /// <summary>How much of the state must have been played; 1 is its end.</summary>
    public float? ExitTime { get; init; }

    /// <summary>Seconds in which the two states blend.</summary>
    public float Duration { get; init; }

    internal int TargetId => field != 0 ? field : field = Animator.IdOf(To);

    internal float EarliestExit => ExitTime ?? (When.Length == 0 ? 1 : 0);
}

/// <summary>
/// A question to a parameter: "Open", "not Open", "Speed above 0.1", "Speed below 0.1", "Life is -1" or "Life isnt 0".
/// </summary>
public sealed record AnimatorCondition(string Parameter, AnimatorCondition.Test Kind, float Operand = 0)
    : IParsable<AnimatorCondition>
{
    public enum Test
    {
        Is,
        Isnt,
        Above,
        Below,
    }

    internal int ParameterId { get; } = Animator.IdOf(Parameter);

    public static AnimatorCondition Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var condition) ? condition : throw new FormatException($"'{s}' is no condition.");

    public static bool TryParse(
        [NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out AnimatorCondition result)
    {
        result = s?.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
        {
            [var name] => new AnimatorCondition(name, Test.Isnt),
            ["not", var name] => new AnimatorCondition(name, Test.Is),
            [var name, var word, var number]
                when Enum.TryParse(word, ignoreCase: true, out Test test)
                    && float.TryParse(number, CultureInfo.InvariantCulture, out float operand)
                => new AnimatorCondition(name, test, operand),
            _ => null,
        };
        return result is not null;
    }

    internal bool Holds(float value) => Kind switch
    {
        Test.Is => value == Operand,
        Test.Isnt => value != Operand,
        Test.Above => value > Operand,
        _ => value < Operand,
    };
}
