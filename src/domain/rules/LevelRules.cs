using ORV.Models.Embedded;
using ORV.Tools;

namespace ORV.Rules;

/// <summary>A level, and all the experience that has ever been gained.</summary>
public readonly record struct LevelProgress(int Level, int Experience);

/// <summary>How experience turns into levels.</summary>
public static class LevelRules
{
    public static int GetModifiedExperience(int experience, Modifier currentAttributes) =>
        MathUtils.RoundToIntLikeJava(experience * currentAttributes.ExperienceRate);

    /// <summary>A running total. At the last level it is that level's own.</summary>
    public static int GetNextLevelRequiredExp(BalancingModel balancing, int level) =>
        balancing.GetLevel(level + 1).RequiredExperience;

    /// <summary>Experience stops at exactly what the last level needs.</summary>
    public static LevelProgress GainExperience(BalancingModel balancing, LevelProgress progress, int gained)
    {
        if (progress.Level >= balancing.MaxLevel)
            return progress;

        var (level, experience) = (progress.Level, progress.Experience + gained);
        while (level < balancing.MaxLevel && experience >= GetNextLevelRequiredExp(balancing, level))
            level++;
        return new LevelProgress(level, level < balancing.MaxLevel ? experience : balancing.GetLevel(level).RequiredExperience);
    }
}
