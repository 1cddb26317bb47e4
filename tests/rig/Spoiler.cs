/*
 * Picks one filled payload of an answer at random and walks down by reflection to one value or
 * list, which it changes in place. SpoilInside and SpoilList call each other on the way down, and
 * the returned path is joined on the way back, as in "message_x.items[2].amount is -1". The
 * choices are drawn from the given Random.
 */
using System.Collections;
using System.Reflection;
using ORV.Proto;

namespace ORV.Tests;

/// <summary>Makes an answer wrong in one place and leaves it readable, as a faulty server does.</summary>
public sealed class Spoiler(Random random)
{
    /// <summary>
    /// A nested message is entered in three cases of four; otherwise it is itself removed, or its
    /// list is cut.
    /// </summary>
    private const double StopChance = 0.25;

    /// <returns>What has been changed; none if the answer holds no payload.</returns>
    public string? Spoil(GodMessage answer)
    {
        var payloads = FilledPropertiesOf(answer).FindAll(property => property.Name.StartsWith("message_"));
        if (payloads.Count == 0)
            return null;

        var payload = payloads[random.Next(payloads.Count)];
        return $"{payload.Name}.{SpoilInside(payload.GetValue(answer)!)}";
    }

    private string SpoilInside(object message)
    {
        var properties = FilledPropertiesOf(message);
        if (properties.Count == 0)
            return "(nothing)";

        var property = properties[random.Next(properties.Count)];
        object value = property.GetValue(message)!;
        // Filled lists come first because they are changed in place and may have no setter.
        if (value is IList { Count: > 0 } list)
            return property.Name + SpoilList(list);
        if (value is Extensible part && random.NextDouble() > StopChance)
            return $"{property.Name}.{SpoilInside(part)}";

        // Other value types, such as a bool, fall back to their default; a nested message at which
        // the walk stops becomes null.
        object? wrong = value switch
        {
            int => random.Next(3) switch { 0 => 0, 1 => -1, _ => random.Next() },
            string => random.Next(2) == 0 ? "" : "spoilt",
            { } other when other.GetType().IsValueType => Activator.CreateInstance(other.GetType()),
            _ => null,
        };
        property.SetValue(message, wrong);
        return $"{property.Name} is {wrong ?? "missing"}";
    }

    private string SpoilList(IList list)
    {
        int index = random.Next(list.Count);
        if (list[index] is Extensible element && random.NextDouble() > StopChance)
            return $"[{index}].{SpoilInside(element)}";

        if (random.Next(2) == 0)
            list.Clear();
        else
            list.RemoveAt(index);
        return $" has {list.Count} left";
    }

    /// <summary>
    /// Zero counts as filled, since only null and empty lists are left out. What is not a list
    /// needs a setter, because SpoilInside may replace it.
    /// </summary>
    private static List<PropertyInfo> FilledPropertiesOf(object message) =>
    [
        .. message.GetType().GetProperties().Where(property => property.GetIndexParameters().Length == 0
            && property.GetValue(message) is { } value
            && (value is IList { Count: > 0 } || (value is not IList && property.CanWrite))),
    ];
}
