/*
 * GetTargets turns an action and a target kind into the fighters it reaches. It settles the kind
 * first (None, then Default), next lets confusion override the choice, and only then selects by
 * faction or falls through to one single target. All kinds that name one chosen fighter end in
 * GetSingleTarget, where a taunting opponent comes before the action's own target. Nothing is kept
 * between calls, as the participants are read from the CombatModel each time.
 */
using ORV.Combat;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Says whom an action or one of its effects reaches, minding those who taunt, hide or are confused.</summary>
public class CombatTargetingService
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly RandomService _randomService = null!;

    private List<CombatParticipant> Participants => _modelCache.Get<CombatModel>().Participants;

    /// <summary>In the order of the battle's participants. For everybody it is their live list.</summary>
    public virtual IReadOnlyList<CombatParticipant> GetTargets(CombatAction action, CombatTarget kind)
    {
        if (kind == CombatTarget.None)
            return [];

        if (kind == CombatTarget.Default)
            kind = action.Definition.CombatActionTarget;

        var actor = action.Actor;
        // Confusion also bends Self and Friend: such an action goes to one random visible fighter
        // instead. Only Everybody is exempt, since there is nobody left to mistake.
        if (kind != CombatTarget.Everybody && actor.Stance.Has(CombatStance.Confused))
            return GetConfusedTargets(actor, kind);

        return kind switch
        {
            CombatTarget.Self => [actor],
            CombatTarget.Friend => Participants.FindAll(other => other.Faction == actor.Faction && other != actor),
            CombatTarget.Party => GetParty(actor),
            CombatTarget.Enemies => GetOpponents(actor),
            CombatTarget.Everybody => Participants,
            CombatTarget.Default =>
                throw new InvalidOperationException("Combat Actions must not have CombatActionTarget = Default"),
            _ => GetSingleTarget(actor, action.Target),
        };
    }

    private List<CombatParticipant> GetConfusedTargets(CombatParticipant actor, CombatTarget kind)
    {
        if (kind is CombatTarget.Party or CombatTarget.Enemies)
            return _randomService.Bool() ? GetParty(actor) : GetOpponents(actor);

        // Whoever still waits for a place is out of reach. The last of the rest is never drawn.
        var visible = Participants.FindAll(other => other.IsCurrentlyParticipating && !other.Stance.Has(CombatStance.Invisible));
        // The drawn fighter is only a preference. GetSingleTarget still hands the action to a
        // taunting opponent of the actor if there is one.
        return visible.Count > 0 ? GetSingleTarget(actor, visible[_randomService.Range(0, visible.Count - 1)]) : [];
    }

    private List<CombatParticipant> GetParty(CombatParticipant actor) =>
        Participants.FindAll(other => other.Faction == actor.Faction);

    private List<CombatParticipant> GetOpponents(CombatParticipant actor) =>
        Participants.FindAll(other => other.Faction != actor.Faction && other.IsCurrentlyParticipating);

    /// <summary>
    /// With several taunting opponents the first in participant order is taken, even when the
    /// preferred target is null or invisible. Without a taunter those two cases give an empty list.
    /// </summary>
    private List<CombatParticipant> GetSingleTarget(CombatParticipant actor, CombatParticipant? preferred)
    {
        if (Participants.Find(other => other.Faction != actor.Faction && other.Stance.Has(CombatStance.Taunt)) is { } taunter)
            return [taunter];

        return preferred is null || preferred.Stance.Has(CombatStance.Invisible) ? [] : [preferred];
    }
}
