namespace ORV.ActionButton;

/// <summary>What an action button does, how many uses are left, and how its place looks with so many.</summary>
[Inline]
public abstract class ActionButtonBehaviour
{
    private static readonly Vector3 ParticleOffset = new(0, 0.5f, 0);

    /// <summary>Templates by the uses left. A gap takes the next higher one; a gap at 0 leaves the place bare.</summary>
    public List<GameObject?> VisualsForUsageStatus = [];

    /// <summary>Spawned when the uses are exhausted.</summary>
    public GameObject? TriggerParticle;

    private InstantiationService _instantiationService = null!;

    [Transient]
    public GameObject? Location { get; private set; }

    [Transient]
    public UsablePoiModel? PoiModel { get; private set; }

    [Transient]
    public float InteractionRadius { get; set; }

    [Transient]
    public Vector3 WorldPosition { get; set; }

    /// <summary>There is no way back, so the button itself must be pressed: a click on the thing only leads there.</summary>
    public virtual bool IsFinal => false;

    protected PoiService PoiService { get; private set; } = null!;

    public void Init(GameObject location, InstantiationService instantiationService, PoiService poiService)
    {
        Location = location;
        _instantiationService = instantiationService;
        PoiService = poiService;
    }

    public virtual void OnDestroy()
    {
        Location = null;
        VisualsForUsageStatus = [];
        TriggerParticle = null;
    }

    public virtual void ApplyPoiModel(UsablePoiModel? model) => PoiModel = model;

    /// <summary>The uses that are left; without a model they never run out.</summary>
    public virtual int GetLoad() => PoiModel?.Load ?? 1;

    public bool HasUsagesLeft() => GetLoad() > 0;

    public abstract void Trigger();

    /// <summary>The template for the uses that are left. With none left, it also spawns the particle.</summary>
    public GameObject? GetVisualsForUsageStatus()
    {
        if (VisualsForUsageStatus.Count == 0)
            return null;

        int load = GetLoad();
        if (load == 0 && TriggerParticle.Exists())
            _instantiationService.InstantiatePrefab(TriggerParticle, WorldPosition + ParticleOffset);
        if (load <= 0)
            return VisualsForUsageStatus[0];
        return load < VisualsForUsageStatus.Count ? FindNextDefinedVisualsHigherOrLevel(load) : VisualsForUsageStatus[^1];
    }

    protected TLocation GetLocation<TLocation>()
        where TLocation : Component =>
        Location?.RequireComponent<TLocation>() ?? throw new InvalidOperationException($"{GetType().Name} has no location.");

    private GameObject? FindNextDefinedVisualsHigherOrLevel(int load) =>
        VisualsForUsageStatus.Skip(load).FirstOrDefault(visual => visual.Exists());
}
