/*
 * Fills the pool with one PetRankEntry for each bonus that PetService lists for the pet at the
 * given level.
 */
using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>Lists what each rank of a pet gives.</summary>
public sealed class PetRankTab : Component
{
    public ObjectPool PetModifierEntryPool = null!;

    [Inject] private readonly PetService _petService = null!;

    public void SetRankEntries(PetDefinitionModel definition, int petLevel)
    {
        // A pet that is not owned has rank 0, so its ranks all appear as locked.
        int ownedRank = _petService.GetPet(definition.Type)?.Rank ?? 0;
        // Index 0 is rank 1: an owned rank of 2 unlocks the indexes 0 and 1.
        PetModifierEntryPool.Show<PetRankEntry, (int Index, Modifier Bonus)>(
            _petService.GetModifierListByRankForPet(definition, petLevel).Index(),
            (entry, rank) => entry.Init(rank.Bonus, rank.Index + 1, unlocked: rank.Index < ownedRank, definition));
    }
}
