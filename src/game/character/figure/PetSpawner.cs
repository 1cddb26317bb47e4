/*
 * Compares the pet the character has equipped with the figure last spawned, and replaces the
 * figure when the pet, its rank or the figure's existence no longer matches. Update removes the
 * old figure and starts Fetch, which loads the link and hands it to SpawnPet. SpawnPet tests
 * everything again, because time passes during the load. Pet and _shown are set and cleared
 * together, and Shows needs both to agree.
 */
namespace ORV.Controller;

/// <summary>Keeps the figure of a person's living, equipped pet beside that person.</summary>
internal sealed class PetSpawner(CharacterCustomizationController character)
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly GameObjectLookupService _gameObjectLookupService = null!;

    private (PetModel Model, int Rank)? _shown;

    public PetMovementController? Pet { get => field.OrNull(); private set; }

    /// <summary>What comes into an arena goes with it.</summary>
    private bool IsInArena => _gameObjectLookupService.GetCombatManager() is { ActiveInHierarchy: true };

    private PetModel? Equipped => character.Model.EquippedPet is { Alive: true } pet ? pet : null;

    public void Update()
    {
        // While combat is in progress Update leaves the figure alone, even if the pet has died or
        // been swapped.
        if (_modelCache.Get<CombatModel>() is { InProgress: true } || Equipped is { } same && Shows(same))
            return;

        Dismiss();
        if (Equipped is { } pet && !IsInArena)
            character.Run(Fetch(pet));
    }

    public void Dismiss()
    {
        _instantiationService.DestroyInstance(Pet?.GameObject);
        (Pet, _shown) = (null, null);
    }

    /// <summary>
    /// Rank is part of the comparison, so going from rank 1 to 2 replaces the figure although the
    /// pet is the same.
    /// </summary>
    private bool Shows(PetModel pet) => Pet.Exists() && _shown == (pet, pet.Rank);

    /// <summary>A person who is just being made gets their holder and place only after their services.</summary>
    private IEnumerator<Wait> Fetch(PetModel pet)
    {
        if (!character.Transform.Parent.Exists())
            yield return Wait.NextFrame;
        yield return Wait.For(_resourceLinkingService.GetAsync<PetResourceLink>(pet.Type, SpawnPet));
    }

    /// <summary>The pet may have been changed while its link was loading.</summary>
    private void SpawnPet(PetResourceLink? link)
    {
        // If Update runs again before the link arrives, it starts another Fetch; Shows then stops
        // the later one here.
        if (Equipped is not { } pet || !link.Exists() || link.Name != pet.Type || Shows(pet))
            return;

        // Must come before Pet is overwritten, or the old figure would stay in the scene with
        // nothing pointing to it.
        Dismiss();
        if (_instantiationService.InstantiatePrefab(link.GetPetPrefab(pet.Rank), character.Transform.Position) is not { } figure)
            return;

        figure.Transform.SetParent(character.Transform.Parent);
        var follower = figure.RequireComponent<PetMovementController>();
        (Pet, _shown) = (follower, (pet, pet.Rank));
        follower.Initialize(pet, character.Transform, character.IsPlayer);
        follower.PlayHappyAnimation(new PetPlayHappy());
        if (character.IsPlayer)
            _gameObjectLookupService.SetPet(figure);
        else
            _gameObjectLookupService.SetCoopPet(figure);
    }
}
