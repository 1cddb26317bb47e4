using ORV.Models;

namespace ORV.Services;

/// <summary>Runs the buffs and injuries of everybody, and the player's hunger.</summary>
public class BuffService
{
    public void ResetHunger() => Unbuilt.Reached("Hunger");

    public virtual void ResetHunger(CharacterModel character) => Unbuilt.Reached("Hunger");

    public virtual void ActivateHunger(bool reset) => Unbuilt.Reached("Hunger");

    public virtual void DeactivateHunger() => Unbuilt.Reached("Hunger");

    public virtual void SetBuffsBlinking(bool blinking) => Unbuilt.Reached("The course of buffs");

    public virtual void RemoveExpiredStageBuffs() => Unbuilt.Reached("The course of buffs");
}
