using ORV.Models.Embedded;
using ORV.Tools;

namespace ORV.Rules;

/// <summary>How strong a pet is, what it gives its owner, how it grows and how long it stays dead.</summary>
public static class PetRules
{
    /// <summary>The pet's own attributes: those of a character of its level, scaled by its rank.</summary>
    public static Modifier GetAttributes(BalancingModel balancing, PetDefinitionModel pet, int level, int rank) =>
        balancing.GetLevel(Math.Max(1, level)).AttributeBase.Apply(pet.RankAttributeFactors[GetRankIndex(pet, rank)]);

    public static Modifier GetOwnerBonus(PetDefinitionModel pet, int rank, int level)
    {
        if (rank == 0 || pet.BasePlayerAttributes.Count == 0 || pet.PlayerAttributes.Count == 0)
            return new Modifier();

        int index = GetRankIndex(pet, rank);
        return pet.BasePlayerAttributes[index].Apply(pet.PlayerAttributes[index].Multiply(Math.Max(1, level)).ToModifier());
    }

    /// <summary>Where the definition's lists hold the rank; a rank that they lack is logged and gets the first entry.</summary>
    public static int GetRankIndex(PetDefinitionModel pet, int rank)
    {
        int index = Math.Max(0, rank - 1);
        if (index < pet.BasePlayerAttributes.Count && index < pet.PlayerAttributes.Count)
            return index;

        Trace.TraceError($"Balancing had not enough modifier defined for pet: {pet.Type}  Rank: {rank}");
        return 0;
    }

    /// <summary>A pet never gets ahead of its owner's level, nor of the experience that this level needs.</summary>
    public static LevelProgress GainExperience(BalancingModel balancing, LevelProgress pet, int gained, int ownerLevel)
    {
        int experience = Math.Min(pet.Experience + gained, balancing.GetLevel(ownerLevel).RequiredExperience);
        int level = pet.Level;
        while (level < ownerLevel && experience >= LevelRules.GetNextLevelRequiredExp(balancing, level))
            level++;
        return new LevelProgress(level, experience);
    }

    public static int GetShardsForNextRank(BalancingModel balancing, int rank) =>
        rank < balancing.PetUpgradeCosts.Count ? balancing.PetUpgradeCosts[rank] : int.MaxValue;

    public static int GetReviveSeconds(int level) => MathUtils.RoundToIntLikeJava(MathF.Pow(level, 2.75f) + 4);
}
