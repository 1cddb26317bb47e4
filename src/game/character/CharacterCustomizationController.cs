namespace ORV.Controller;

/// <summary>Assembles a character's figure and pet. That is not built yet, so there is never a pet.</summary>
public class CharacterCustomizationController : Component
{
    [Transient]
    public Animator?[] BodyPartAnimators { get; } = [];

    public virtual void SetBool(string name, bool value) => Unbuilt.Reached("Posing a character");

    public virtual PetMovementController? GetPet() => null;

    public void SetSleepingState(bool sleeping) => Unbuilt.Reached("Lying down");
}
