namespace ORV.Combat;

/// <summary>A fighter's figure in the arena. Battles are not built yet, so nobody dies.</summary>
public class ParticipantBehaviour : Component
{
    public virtual bool IsDead => false;
}
