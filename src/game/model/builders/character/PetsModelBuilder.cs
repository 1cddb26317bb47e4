/*
 * Rebuilds the list of pets from each PetStable message and then points the character at the new
 * object for its equipped pet.
 */
using ORV.Managers;
using ORV.Models;

namespace ORV.Builder;

/// <summary>Keeps the player's pets as the server has them.</summary>
public sealed class PetsModelBuilder : BaseModelBuilder<PetStableModel>
{
    private TimeManager _timeManager = null!;

    [Inject]
    public void AfterInject(TimeManager timeManager) => _timeManager = timeManager;

    protected override void RegisterConverters() => RegisterConverter<Proto.PetStable>(CreateOrUpdatePetStableModel);

    private PetStableModel CreateOrUpdatePetStableModel(Proto.PetStable wire)
    {
        var now = _timeManager.GetCurrentServerTime();
        var stable = GetOrInit<PetStableModel>();
        stable.Pets.ReplaceWith(wire.pets.ConvertAll(pet => Records.CreatePetModel(pet, now, playerPet: true)));

        var character = GetOrInit<CharacterModel>();
        // The pets above are new objects, so the character would go on holding an outdated one. It
        // is matched by Id; without a match the character is neither changed nor published.
        if (stable.Pets.Find(pet => pet.Id == character.EquippedPet?.Id) is { } equipped)
        {
            character.EquippedPet = equipped;
            MessageBroker.Pub(character);
        }

        return stable;
    }
}
