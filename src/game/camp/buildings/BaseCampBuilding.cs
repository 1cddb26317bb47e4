using ORV.Game.NPC;

namespace ORV.CampBuildings;

/// <summary>A building in a camp's scene: it shows a model and a mark, and notices the player in its trigger volume.</summary>
public abstract class BaseCampBuilding : Component
{
    private const string BuildTrigger = "build";

    public string BuildingType = "";

    /// <summary>Floats above it while there is something to do here.</summary>
    public GameObject? ActionPossibleMark;

    /// <summary>Without one, the mark hangs beside the model.</summary>
    public GameObject? ActionPossibleMarkContainer;
    public Transform BuildingContainer = null!;

    [Inject] protected readonly ORVMessageBroker MessageBroker = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    private GameObject? _mark;
    private bool _isFirstModel = true;

    public void SetActionPossibleMark(bool isShown)
    {
        if (!isShown)
        {
            _instantiationService.DestroyInstance(_mark);
            _mark = null;
        }
        else if (ActionPossibleMark.Exists() && !_mark.Exists())
        {
            ActionPossibleMarkContainer = ActionPossibleMarkContainer.OrNull() ?? BuildingContainer.GameObject;
            _mark = _instantiationService.InstantiatePrefabAsChild(ActionPossibleMark, ActionPossibleMarkContainer);
        }
    }

    protected abstract void OnPlayerEnterBuilding();

    protected abstract void OnPlayerExitBuilding();

    /// <summary>The first model just stands there; every later one is seen being built.</summary>
    protected void ShowModel(GameObject template)
    {
        _instantiationService.DestroyAllChildren(BuildingContainer.GameObject);
        var model = _instantiationService.InstantiatePrefabAsChild(template, BuildingContainer.GameObject);
        if (!_isFirstModel)
            model.GetComponent<Animator>()?.SetTrigger(BuildTrigger);
        _isFirstModel = false;
    }

    protected override void TriggerEntered(Collider other)
    {
        if (other.IsPlayer())
            OnPlayerEnterBuilding();
    }

    protected override void TriggerExited(Collider other)
    {
        if (other.IsPlayer())
            OnPlayerExitBuilding();
    }
}
