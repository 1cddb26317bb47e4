namespace ORV.Combat;

/// <summary>A fighter's figure in the arena. Battles are not built yet, so nobody dies.</summary>
public class ParticipantBehaviour : Component
{
    public bool IsPlayer;
    public bool IsCoop;
    public bool IsPet;

    public virtual bool IsDead => false;

    [Inject]
    public void AfterInject(Services.GameObjectLookupService lookupService)
    {
        if (IsPlayer)
            lookupService.SetPlayer(GameObject);
        if (IsCoop)
            lookupService.SetCoop(GameObject);
    }
}
