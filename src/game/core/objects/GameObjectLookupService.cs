namespace ORV.Services;

/// <summary>Knows the few objects that many parts of the game must find. One that has been destroyed counts as absent.</summary>
public class GameObjectLookupService
{
    private readonly List<GameObject> _pois = [];
    private Camera? _mainCamera;
    private GameObject? _player;
    private GameObject? _coop;
    private GameObject? _pet;
    private GameObject? _coopPet;
    private GameObject? _combatManager;

    /// <summary>The camera that the start screen has named, or else the engine's main camera.</summary>
    public Camera? GetMainCamera() => _mainCamera.Exists() ? _mainCamera : _mainCamera = World.Current.Rendering.MainCamera;

    public void SetMainCamera(Camera? camera) => _mainCamera = camera;

    public GameObject? GetPlayer() => _player.OrNull();

    public void SetPlayer(GameObject? player) => Register(ref _player, player, nameof(RemovePlayer));

    public void RemovePlayer(int instanceId) => Unregister(ref _player, instanceId);

    public GameObject? GetCoop() => _coop.OrNull();

    public void SetCoop(GameObject? coop) => Register(ref _coop, coop, nameof(RemoveCoop));

    public void RemoveCoop(int instanceId) => Unregister(ref _coop, instanceId);

    public GameObject? GetPet() => _pet.OrNull();

    public void SetPet(GameObject? pet) => Register(ref _pet, pet, nameof(RemovePet));

    public void RemovePet(int instanceId) => Unregister(ref _pet, instanceId);

    public GameObject? GetCoopPet() => _coopPet.OrNull();

    public void SetCoopPet(GameObject? coopPet) => Register(ref _coopPet, coopPet, nameof(RemoveCoopPet));

    public void RemoveCoopPet(int instanceId) => Unregister(ref _coopPet, instanceId);

    public GameObject? GetCombatManager() => _combatManager.OrNull();

    public void AddCombatManager(GameObject? combatManager) => _combatManager = combatManager;

    /// <summary>What the minimap shows.</summary>
    public List<GameObject> GetPOIs() => _pois;

    public GameObject? GetPOI(int index) => _pois.ElementAtOrDefault(index);

    public void AddPOI(GameObject poi) => _pois.Add(poi);

    public void RemovePOI(GameObject poi) => _pois.Remove(poi);

    private static void Register(ref GameObject? entry, GameObject? value, string removal)
    {
        if (value.Exists())
            entry = value;
        else
            LoggingService.LogError($"Use {removal}() method instead");
    }

    /// <summary>By id, so that an object that ends late does not remove its successor.</summary>
    private static void Unregister(ref GameObject? entry, int instanceId)
    {
        if (entry?.InstanceId == instanceId)
            entry = null;
    }
}
