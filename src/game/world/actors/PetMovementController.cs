namespace ORV.Controller;

/// <summary>Lets a pet follow its owner through a stage. That is not built yet.</summary>
public class PetMovementController : Component
{
    public virtual void TeleportToPlayer(bool tryAlternative) => Unbuilt.Reached("Calling the pet to the player");
}
