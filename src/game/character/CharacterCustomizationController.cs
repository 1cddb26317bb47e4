namespace ORV.Controller;

/// <summary>Assembles a character's figure and pet. That is not built yet, so there is never a pet.</summary>
public class CharacterCustomizationController : Component
{
    public virtual PetMovementController? GetPet() => null;
}
