/*
 * Sorts attributes into kinds and builds their text keys from the enum member's name, so renaming
 * a member changes its keys.
 */
namespace ORV.Models.Embedded;

/// <summary>How an attribute is named and shown.</summary>
public static class ModifierTypeExtensions
{
    public const string ModifierTypeLocaPrefix = "Modifier.Type_";
    public const string ModifierDescriptionLocaSuffix = "Description";

    /// <summary>
    /// Relies on declaration order: the four factors must stay together, with StarvationRate first
    /// and Perception last.
    /// </summary>
    public static bool IsFactorPercentage(this ModifierType type) =>
        type is >= ModifierType.StarvationRate and <= ModifierType.Perception;

    public static bool IsAbsolutePercentage(this ModifierType type) => type is ModifierType.Crit or ModifierType.Dodge;

    /// <summary>Nobody wants to be hungry sooner.</summary>
    public static bool IsLessBetter(this ModifierType type) => type == ModifierType.StarvationRate;

    public static string GetModifierNameLoca(this ModifierType type) => ModifierTypeLocaPrefix + type;

    /// <summary>
    /// Crit gives "Modifier.Type_CritDescription".
    /// </summary>
    public static string GetModifierDescriptionLoca(this ModifierType type) =>
        type.GetModifierNameLoca() + ModifierDescriptionLocaSuffix;
}
