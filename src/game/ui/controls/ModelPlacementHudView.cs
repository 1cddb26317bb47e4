/*
 * Loads all assets of a folder, offers their names in a dropdown and keeps one instance of the
 * chosen template in the world. Started begins the load, OnLoaded fills the list and connects the
 * controls, and Reinit swaps the instance at each choice.
 */
using Com.Quillmoor.Core.AssetProviderService;

namespace ORV.Views;

/// <summary>A developer's tool: it puts one template of a folder where the player stands, and turns it.</summary>
public sealed class ModelPlacementHudView : Component
{
    /// <summary>
    /// Found by name in the scene, so renaming the player's object sends new models to the origin.
    /// </summary>
    private const string PlayerName = "Jack(Clone)";
    private const float DegreesPerClick = 5;

    public string Folder = "";
    public Dropdown Dropdown = null!;
    public Button Rotate = null!;

    [Inject] private readonly AssetProviderService _assetProviderService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    private List<GameObject?> _templates = [];
    /// <summary>
    /// Replaced by Reinit; the rotate button reads it at each click, so it turns whichever instance
    /// is current.
    /// </summary>
    private GameObject? _currentAsset;

    protected override void Started() => StartRoutine(_assetProviderService.LoadAllResourcesAsync(Folder, Folder, OnLoaded));

    private void OnLoaded(EngineObject[]? assets)
    {
        assets ??= [];
        // Assets that are not game objects stay as null entries, so that an index in the dropdown
        // means the same asset in this list.
        _templates = [.. assets.Select(asset => asset as GameObject)];
        Dropdown.SetOptions(assets.Select(asset => asset.Name));
        Dropdown.OnValueChanged.AddListener(Reinit);
        Rotate.OnClick.AddListener(() => _currentAsset.OrNull()?.Transform.Rotate(new Vector3(0, DegreesPerClick, 0)));

        // The dropdown never reports the option that it starts on.
        if (_templates.Count > 0)
            Reinit(Dropdown.Value);
    }

    private void Reinit(int index)
    {
        // The old instance goes first, so there is one model at a time. The new one starts
        // unrotated.
        _instantiationService.DestroyInstance(_currentAsset);
        var place = GameObject.Find(PlayerName)?.Transform.Position ?? Vector3.Zero;
        _currentAsset = _instantiationService.InstantiatePrefab(_templates[index], place, Quaternion.Identity);
    }
}
