namespace ORV.StageGenerator;

/// <summary>Makes a figure below its object as soon as it has its services, and gives it the object's name.</summary>
public class UnitSpawner : Component
{
    public GameObject? Unit;

    [Transient]
    public GameObject? UnitInstance { get; set; }

    [Inject]
    public void AfterInject(InstantiationService instantiationService)
    {
        UnitInstance = instantiationService.InstantiatePrefabAsChild(Unit, GameObject);
        UnitInstance?.Name = Name;
    }
}
