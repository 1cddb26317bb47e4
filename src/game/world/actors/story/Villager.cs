using ORV.Combat;

namespace ORV.Controller;

/// <summary>A person of the camp who is assembled like the player, but only stands there.</summary>
public abstract class Villager : CharacterCustomizationController
{
    public override void SetupInitialAnimationState()
    {
        SetBool(CharacterAnimationStates.SleepingState, false);
        SetBool(CharacterAnimationStates.Idle, true);
    }
}
