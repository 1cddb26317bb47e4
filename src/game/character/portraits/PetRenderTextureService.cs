/*
 * Keeps copies of pets in a dictionary by type and rank, and points a profile camera on them at
 * the caller's texture. RenderPetOnTexture makes the copy on first demand and CleanRenderTexture
 * destroys it, so callers must pair the two with the same type and rank. For the equipped pet, the
 * follower in the world gets the camera if there is one; otherwise a living pet is drawn as a
 * copy, which _equippedCopy remembers for the cleanup.
 */
using ORV.Controller;
using ORV.Proxy;

namespace ORV.Services;

/// <summary>Draws pets into pictures: the one that walks with the player, or a copy of any that stands far away.</summary>
public class PetRenderTextureService
{
    private const float SafeDistance = -1000;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly GameObjectLookupService _gameObjectLookupService = null!;
    [Inject] private readonly PetService _petService = null!;

    private readonly Dictionary<string, GameObject> _petModels = [];
    private int _safePositionCounter;
    /// <summary>
    /// The copy made for the equipped pet, noted down because the player may have equipped another
    /// by the time it is cleaned; null while a follower or nothing is shown.
    /// </summary>
    private (string Type, int Rank)? _equippedCopy;

    public void RenderPetOnTexture(string petDefinitionType, int rank, Texture renderTexture) =>
        GetProfileCameraProxy(petDefinitionType, rank).Init(renderTexture, renderObject: null, playVictoryAnimation: false);

    public void CleanRenderTexture(string petDefinitionType, int rank)
    {
        if (_petModels.Remove(GetDictionaryKey(petDefinitionType, rank), out var model))
            _instantiationService.DestroyInstance(model);
        // Places are counted afresh once no copy is left; any earlier, a new copy could land on
        // one that still stands.
        if (_petModels.Count == 0)
            _safePositionCounter = 0;
    }

    /// <summary>Where no pet walks along, as on the island map, a copy sits for it.</summary>
    /// <param name="parentContainer">Is shown when there is a pet to see, and hidden otherwise.</param>
    public void RenderEquippedPetOnTexture(Texture renderTexture, GameObject? parentContainer)
    {
        CleanRenderTextureForEquippedPet();
        var follower = GetEquippedPetMovementController();
        if (follower.Exists())
        {
            ProfileCameraProxy.Of(follower.GameObject).Init(renderTexture, follower.GameObject, playVictoryAnimation: false);
        }
        else if (_petService.GetEquippedPet() is { Alive: true } pet)
        {
            _equippedCopy = (pet.Type, pet.Rank);
            RenderPetOnTexture(pet.Type, pet.Rank, renderTexture);
        }

        parentContainer?.SetActive(follower.Exists() || _equippedCopy is not null);
    }

    public void CleanRenderTextureForEquippedPet()
    {
        // The follower belongs to the world, so its camera is switched off but the pet is not
        // destroyed.
        GetEquippedPetMovementController()?.GetComponentInChildren<ProfileCameraProxy>(includeInactive: true)?.DisableCamera();
        if (_equippedCopy is var (type, rank))
            CleanRenderTexture(type, rank);
        _equippedCopy = null;
    }

    public ProfileCameraProxy GetProfileCameraProxy(string petDefinitionType, int rank) =>
        ProfileCameraProxy.Of(GetPetModel(petDefinitionType, rank));

    /// <summary>Made when first asked for, and again after its scene has taken it along.</summary>
    public GameObject GetPetModel(string petDefinitionType, int rank)
    {
        string key = GetDictionaryKey(petDefinitionType, rank);
        if (_petModels.GetValueOrDefault(key).OrNull() is { } model)
            return model;

        var template = _resourceLinkingService.Get<PetResourceLink>(petDefinitionType)?.GetPetPrefab(rank);
        // A missing figure throws before the assignment, so no null enters the dictionary.
        return _petModels[key] = _instantiationService.InstantiatePrefab(template, GetSafePosition())
            ?? throw new InvalidOperationException($"There is no figure for the pet '{petDefinitionType}'.");
    }

    public PetMovementController? GetEquippedPetMovementController() =>
        _gameObjectLookupService.GetPlayer()?.GetComponentInChildren<CharacterCustomizationController>()?.GetPet();

    /// <summary>
    /// One number fills all three axes: the first copy stands at -1000 on each, the second at
    /// -2000, which keeps them apart.
    /// </summary>
    public Vector3 GetSafePosition() => new(SafeDistance * ++_safePositionCounter);

    public string GetDictionaryKey(string petDefinitionType, int rank) => $"{petDefinitionType}_{rank}";
}
