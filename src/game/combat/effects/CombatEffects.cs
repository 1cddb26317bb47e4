using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>A fighter was hit or healed, or has blocked or dodged.</summary>
public sealed record CombatEffectDamage(CombatParticipant Target, int Damage, bool Crit, bool Block, bool Dodged) : ICombatEffect
{
    public void Animate(CombatActionResourceLink link)
    {
        if (Block)
            Target.ParticipantBehaviour.PlayBlock();
        else if (Damage > 0)
            Target.ParticipantBehaviour.PlayReceiveDamage(Damage, link, Crit);
        else if (Dodged)
            Target.ParticipantBehaviour.PlayMiss();
        else if (Damage < 0)
            Target.ParticipantBehaviour.PlayHeal(Damage, link);
    }
}

/// <summary>A fighter was put into a stance.</summary>
public sealed record CombatEffectStance(CombatParticipant Target, StanceDefinition Stance) : ICombatEffect
{
    public void Animate(CombatActionResourceLink link) => Target.ParticipantBehaviour.PlayReceiveStance(Stance, link);
}

/// <summary>A fighter's stances were ended.</summary>
public sealed record CombatEffectClearStance(CombatParticipant Target) : ICombatEffect
{
    public void Animate(CombatActionResourceLink link) => Target.ParticipantBehaviour.PlayClearStances();
}

/// <summary>A fighter got a buff or an injury.</summary>
public sealed record CombatEffectBuff(CombatParticipant Target, BuffDefinition Buff) : ICombatEffect
{
    public void Animate(CombatActionResourceLink link) => Target.ParticipantBehaviour.PlayReceiveBuff(Buff, link);
}

/// <summary>A fighter's buffs were ended.</summary>
public sealed record CombatEffectClearBuff(CombatParticipant Target) : ICombatEffect
{
    public void Animate(CombatActionResourceLink link) => Target.ParticipantBehaviour.PlayClearBuffs();
}

/// <summary>A fighter has shrugged an effect off.</summary>
public sealed record CombatEffectResisted(CombatParticipant Target) : ICombatEffect
{
    public void Animate(CombatActionResourceLink link) => Target.ParticipantBehaviour.PlayResisted();
}

/// <summary>A fighter has gained or lost initiative.</summary>
public sealed record CombatEffectInitiative(CombatParticipant Target, int Initiative) : ICombatEffect
{
    public void Animate(CombatActionResourceLink link) => Target.ParticipantBehaviour.PlayReceiveInitiative(Initiative);
}

/// <summary>A fighter calls another of an enemy definition to one side.</summary>
public sealed record CombatEffectSpawn(CombatParticipant Target, string Value, CombatFaction Faction, ORVMessageBroker Broker)
    : ICombatEffect
{
    public void Animate(CombatActionResourceLink link)
    {
        Target.ParticipantBehaviour.PlayGuard();
        Broker.Pub(new CombatManagerSpawn(Value, Faction));
    }
}

/// <summary>A fighter says a line.</summary>
public sealed record CombatEffectSpeech(CombatParticipant Target, string Value, ORVMessageBroker Broker) : ICombatEffect
{
    public void Animate(CombatActionResourceLink link)
    {
        Target.ParticipantBehaviour.PlayWin(playSound: false);
        Broker.Pub(new CombatManagerParticipantSpeak(Target.ParticipantBehaviour.Transform, Value));
    }
}

/// <summary>A fighter has fallen, perhaps after a last act.</summary>
public sealed record CombatEffectDeath(CombatParticipant Target, bool AfterDeathAction) : ICombatEffect
{
    public void Animate(CombatActionResourceLink link) => Target.ParticipantBehaviour.Die(AfterDeathAction);
}
