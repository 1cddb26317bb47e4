/*
 * Converts modifiers, knowledge, times and comma-separated texts from wire records into model
 * values; only the plain modifier also has a way back, through ToWire. The methods are static and
 * depend on no model, so converters can call them in any order. For an absent modifier a shared
 * blank record stands in, which lets one path serve both cases.
 */
using System.Globalization;
using ORV.Models.Embedded;

namespace ORV.Builder;

/// <summary>Converts the small values that many wire records embed. A record that is absent reads as all zeros.</summary>
public static class WireValues
{
    /// <summary>
    /// Shared by each call that gets null, and only read. Writing to it would change what absent
    /// modifiers read as from then on.
    /// </summary>
    private static readonly Proto.Modifier NoModifier = new();
    private static readonly Proto.QualityModifier NoQualityModifier = new();

    public static Modifier CreateModifier(Proto.Modifier? wire)
    {
        wire ??= NoModifier;
        // The arguments go by position, so their order must be the constructor's. Walking speed
        // and perception come before the two rates here, but after them in ToWire.
        return new Modifier(
            wire.attack, wire.attack_speed, wire.defence, wire.hit_points_max,
            wire.toughness, wire.inventory_size, wire.crit_chance, wire.dodge_chance,
            wire.walking_speed, wire.perception, wire.starvation_rate, wire.experience_rate);
    }

    /// <summary>
    /// The reverse of CreateModifier; an attribute added to one has to be added to the other, or it
    /// is lost on the round trip.
    /// </summary>
    public static Proto.Modifier ToWire(Modifier modifier) => new()
    {
        attack = modifier.Attack,
        attack_speed = modifier.AttackSpeed,
        defence = modifier.Defense,
        hit_points_max = modifier.MaxHitpoints,
        toughness = modifier.Toughness,
        inventory_size = modifier.InventorySize,
        crit_chance = modifier.Crit,
        dodge_chance = modifier.Dodge,
        starvation_rate = modifier.StarvationRate,
        experience_rate = modifier.ExperienceRate,
        walking_speed = modifier.WalkingSpeed,
        perception = modifier.Perception,
    };

    public static QualityModifier CreateQualityModifier(Proto.QualityModifier? wire)
    {
        wire ??= NoQualityModifier;
        return new QualityModifier
        {
            Attack = wire.attack,
            AttackSpeed = wire.attack_speed,
            Defense = wire.defence,
            MaxHitpoints = wire.hit_points_max,
            Toughness = wire.toughness,
            InventorySize = wire.inventory_size,
            Crit = wire.crit_chance,
            Dodge = wire.dodge_chance,
            StarvationRate = wire.starvation_rate,
            ExperienceRate = wire.experience_rate,
            WalkingSpeed = wire.walking_speed,
            Perception = wire.perception,
        };
    }

    /// <summary>
    /// Null gives a new object each time instead of a shared blank, because Knowledge can be
    /// changed in place: adding points to a shared one would show up with its other holders.
    /// </summary>
    public static Knowledge CreateKnowledge(Proto.Knowledge? wire) => wire is null ? new() : new()
    {
        Animal = wire.animal,
        Plant = wire.plant,
        Ancient = wire.ancient,
        Technology = wire.technology,
        Elemental = wire.elemental,
    };

    /// <summary>
    /// Counts seconds from the Unix epoch and gives a UTC value: 86400 is one day after it, and an
    /// absent time is the epoch itself.
    /// </summary>
    public static DateTime ToDate(Proto.Time? wire) => DateTime.UnixEpoch.AddSeconds(wire?.timestamp ?? 0);

    /// <summary>Reads "1, 2,3". A piece that is no number is logged and left out.</summary>
    public static List<int> ConvertCommaSeperatedStringToIntList(string? text)
    {
        List<int> numbers = [];
        foreach (string piece in string.IsNullOrEmpty(text) ? [] : text.Split(','))
        {
            // The Integer style accepts blanks around the number and a leading sign, so " 2" reads
            // as 2. "1.5", an empty piece or a number too large for an int fails. As failures
            // leave no gap, "5,x,7" gives 5, 7, with 7 at index 1.
            if (int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number))
                numbers.Add(number);
            else
                Trace.TraceError("Could not parse int, when parsing comma seperated list.");
        }

        return numbers;
    }

    /// <summary>Empty pieces are kept.</summary>
    public static List<string> ConvertCommaSeperatedStringToStringList(string? text) => [.. text?.Split(',') ?? []];
}
