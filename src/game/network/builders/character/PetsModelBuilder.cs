/*
 * Replaces the pets in the stable, then points the character to the new object of the pet it has
 * with it. The order matters, because the equipped pet is looked up in the refilled stable.
 */
namespace ORV.Builder;

/// <summary>Keeps the player's pets as the server has them.</summary>
public sealed class PetsModelBuilder : BaseModelBuilder<PetStableModel>
{
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly PetService _petService = null!;

    protected override void RegisterConverters() => RegisterConverter<Proto.PetStable>(CreateOrUpdatePetStableModel);

    private PetStableModel CreateOrUpdatePetStableModel(Proto.PetStable wire)
    {
        var now = _timeManager.GetCurrentServerTime();
        var stable = GetOrInit<PetStableModel>();
        var pets = wire.pets.ConvertAll(pet => Records.CreatePetModel(pet, now, playerPet: true));
        // Cuts health down to the most that the service allows for the type: 120 with a limit of
        // 100 becomes 100.
        pets.ForEach(pet => pet.Health = Math.Min(pet.Health, _petService.GetMostHealth(pet.Type)));
        stable.Pets.ReplaceWith(pets);

        var character = GetOrInit<CharacterModel>();
        // The stable now holds new objects, so the character has to take the one with the same id
        // or it would keep outdated values.
        if (stable.Pets.Find(pet => pet.Id == character.EquippedPet?.Id) is { } equipped)
        {
            // A change of the attributes publishes the character.
            character.EquippedPet = equipped;
            // When RemovePetModifer answers false, the character is published here, since its pet
            // object was exchanged all the same.
            if (equipped.Alive)
                _attributeService.ApplyPetModifer(equipped);
            else if (!_attributeService.RemovePetModifer())
                MessageBroker.Pub(character);
        }

        return stable;
    }
}
