using PerkType = ORV.Models.BalancingModel.PerkType;

namespace ORV.Server;

/// <summary>A player's pets, and the perks that the equipped one grants.</summary>
internal sealed class Stable(Player player)
{
    /// <summary>More than the longest stage uses up: each find and each fallen enemy takes two.</summary>
    private const int RollsAhead = 100;

    private const int Fires = 1;

    /// <summary>The perks that have fired during this request.</summary>
    public Queue<BalancingModel.PerkDefinition> Fired { get; } = [];

    public Pet? Equipped => player.State.Pets.Find(pet => pet.type == player.State.EquippedPet);

    public PetModel? EquippedModel =>
        Equipped is { } pet ? player.Models.CreatePetModel(pet, DateTime.UnixEpoch.AddSeconds(player.Now), true) : null;

    private List<BalancingModel.PerkChanceDefinition> PerkChances =>
        (Equipped is { } pet ? player.Balancing.GetPet(pet.type).PerkChances.GetValueOrDefault(pet.rank) : null) ?? [];

    public Pet Get(string? type) => player.State.Pets.Require(pet => pet.type == type, ErrorCodes.PetNotOwned);

    public PetStable ToWire() => new PetStable().With(stable => stable.pets, player.State.Pets);

    public void GainExperience(Pet pet, int amount)
    {
        (pet.level, pet.experience) =
            PetRules.GainExperience(player.Balancing, new LevelProgress(pet.level, pet.experience), amount, player.State.Level);
        player.Quests.Reach(QuestType.PROGRESS_PET_LEVEL, pet.level);
    }

    public void KnockOut(Pet pet) => pet.dead_until = player.Now + PetRules.GetReviveSeconds(pet.level);

    public void RaiseRank(Pet pet)
    {
        Refusal.Unless(pet.rank < player.Balancing.GetPet(pet.type).RankAttributeFactors.Count, ErrorCodes.PetAtMaxRank);
        pet.rank++;
        ForgetRolls();
        player.AnnounceIndicators();
    }

    /// <summary>For when chances may have changed: so many rolls lie ahead that the new ones would hardly ever be felt.</summary>
    public void ForgetRolls() => player.State.PerkRolls.Clear();

    /// <summary>
    /// The client shows a perk at once, without asking, so its luck is rolled ahead and both sides use up the same rolls.
    /// New rolls are made only here, on their way to the client.
    /// </summary>
    public List<Perk> DealPerks() => PerkChances.ConvertAll(perk =>
    {
        player.State.PerkRolls.TryAdd(perk.Type, []);
        var rolls = player.State.PerkRolls[perk.Type];

        // Nobody tells the server of the hazards in a stage, so it cannot know which of these are used up.
        if (perk.Definition.Perk == PerkType.AvoidHazard)
            rolls.Clear();

        while (perk.Definition.RequiresBackend() && rolls.Count < RollsAhead)
            rolls.Add(player.Random.NextDouble() * 100 < perk.Chance ? Fires : 0);
        return new Perk { definition = perk.Type, chance = perk.Chance }.With(wire => wire.trigger_queue, rolls);
    });

    /// <returns>The perk when the player has it and it fires this time.</returns>
    public BalancingModel.PerkDefinition? TriggerPerk(PerkType type)
    {
        var perk = PerkChances.Find(perk => perk.Definition.Perk == type && perk.Chance > 0);
        if (perk is null || player.State.PerkRolls.GetValueOrDefault(perk.Type) is not [var roll, ..] rolls)
            return null;

        rolls.RemoveAt(0);
        if (roll != Fires)
            return null;

        Fired.Enqueue(perk.Definition);
        return perk.Definition;
    }

    public int ApplyPerk(PerkType type, int value) => TriggerPerk(type) is { } perk ? (int)perk.Apply(value) : value;
}
