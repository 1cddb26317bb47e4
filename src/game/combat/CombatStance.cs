namespace ORV.Combat;

/// <summary>The states that a fighter can be put into.</summary>
public enum CombatStance
{
    Invincible, Invisible, Taunt, Stunned, ExhaustedS, Confused, ExhaustedM, ExhaustedL, ExhaustedXL, Counter, Immobile,
}
