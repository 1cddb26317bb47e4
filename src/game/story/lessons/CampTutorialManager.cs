/*
 * Injection starts a routine that picks at most one tutorial, in the order first camp, pet,
 * errands. It moves the player to the matching spawn point, waits a frame and only then starts the
 * tutorial. The first one is an object in the scene that gets switched on; the other two are
 * triggered through the TutorialService.
 */
using ORV.StageGenerator;

namespace ORV.Flow;

/// <summary>Chooses the tutorial with which a visit to the camp begins, and where the player stands for it.</summary>
/// <remarks>It must be injected after the player's spawner: put it on a later sibling or on an ancestor.</remarks>
public sealed class CampTutorialManager : Component
{
    public GameObject FirstCampTutorialRoot = null!;
    public UnitSpawner PlayerSpawn = null!;
    public Transform RegularSpawnpoint = null!;
    public Transform FirstCampTutorialSpawnPoint = null!;
    public Transform TutorialPetSpawnPoint = null!;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly TutorialService _tutorialService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly FriendErrandsService _errandsService = null!;

    [Inject]
    public void AfterInject() => StartRoutine(StartTutorials());

    public bool ShouldStartFirstCampTutorial() => _modelCache.Get<CharacterModel>().StoryProgress < StoryPoints.AfterCamp;

    /// <summary>Whoever broke the lesson off with the first pet already summoned goes on from there.</summary>
    public bool ShouldStartPetTriggerTutorial() => _petService.GetAllPets().Count switch
    {
        0 => _petService.GetAllPetDefinitions().Exists(_petService.CanUnlock),
        1 => _tutorialService.GetTriggerTutorials() is { } scenes
            && !_tutorialService.IsActiveOrCompleted(scenes.CampPetTutorialScene),
        _ => false,
    };

    /// <summary>
    /// The null pattern makes this false when the service has no trigger tutorials.
    /// </summary>
    public bool ShouldStartErrandsBuildingTutorial() =>
        _tutorialService.GetTriggerTutorials() is { } scenes
        && !_tutorialService.IsActiveOrCompleted(scenes.CampErrandTutorialScene)
        && _errandsService.AreOpen();

    public void StartFirstCampTutorial() => FirstCampTutorialRoot.SetActive(true);

    public void StartPetTriggerTutorial() => _tutorialService.TriggerCampPetTutorial();

    public void StartErrandsBuildingTutorial() => _tutorialService.TriggerCampErrandTutorial();

    private IEnumerator<Wait> StartTutorials()
    {
        // Both choices are made before the wait and kept, so that the spawn point and the tutorial
        // started after it agree.
        bool startFirstTutorial = ShouldStartFirstCampTutorial();
        bool startPetTutorial = !startFirstTutorial && ShouldStartPetTriggerTutorial();
        var spawnPoint = startFirstTutorial ? FirstCampTutorialSpawnPoint
            : startPetTutorial ? TutorialPetSpawnPoint
            : RegularSpawnpoint;
        // The spawner must already have made the player; otherwise this throws and no tutorial
        // starts.
        var player = PlayerSpawn.UnitInstance ?? throw new InvalidOperationException($"{this} comes before {PlayerSpawn}.");
        player.Transform.Position = spawnPoint.Position;
        yield return Wait.NextFrame;

        if (startFirstTutorial)
            StartFirstCampTutorial();
        else if (startPetTutorial)
            StartPetTriggerTutorial();
        else if (ShouldStartErrandsBuildingTutorial())
            StartErrandsBuildingTutorial();
    }
}
