namespace ORV.Views;

/// <summary>Hides its object from a player who has no pet and could not summon one. It looks once, when it is loaded.</summary>
public sealed class HideWhenPetFeatureLocked : Component
{
    [Inject]
    public void AfterInject(PetService petService)
    {
        if (!petService.HasEnoughPetShardsToUnlockAnyPet() && !petService.IsAnyPetSummoned())
            GameObject.SetActive(false);
    }
}
