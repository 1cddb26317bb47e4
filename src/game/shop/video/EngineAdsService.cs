/*
 * Implements rewarded videos with a player prefab from the game's resources, so a video is
 * available whenever that prefab loads, whatever the zone. ShowAdd creates the player, and the
 * player's answer removes it again and leads to exactly one of the two callbacks.
 */
using static ORV.Models.CharacterModel.Freemium;

namespace ORV.Services;

/// <summary>Plays our own film of the island as the rewarded video.</summary>
public class EngineAdsService : IAdsService
{
    private const string PlayerTemplate = "templates/shop/video_player";

    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    private VideoPlayer? _player;

    /// <summary>The film is shipped with the game: there is nothing to fetch.</summary>
    public void Initialize()
    {
    }

    public bool HasAddAvailable(string zone) => Template.Exists();

    public void ShowAdd(Action success, Action fail, FreemiumType type)
    {
        if (Template is not { } template)
            return;

        // Removes a player left from an earlier call, so that the field refers to the only one.
        _instantiationService.DestroyInstance(_player.OrNull()?.GameObject);
        _player = _instantiationService.InstantiatePrefab(template).RequireComponent<VideoPlayer>();
        _player.Play(isFinished =>
        {
            _instantiationService.DestroyInstance(_player.GameObject);
            // Counted before the callback, so that success already sees the reduced number of
            // uses.
            if (isFinished)
                _characterService.IncreaseFreemiumUsedCount(type.ToString());
            (isFinished ? success : fail)();
        });
    }

    private static GameObject? Template => World.Current.Resources.Load<GameObject>(PlayerTemplate);
}
