using System.Globalization;
using ORV.Combat;
using ORV.Rules;
using ORV.Tests;
using ORV.Views;
using static ORV.Models.BalancingModel;

namespace Bench;

/// <summary>
/// Fights by clicks as a person does: saves up for the action that brings most, heals when it is time, and hits the ring
/// in three of five cases. She keeps what stops an enemy for the moment when its bar is nearly full.
/// </summary>
/// <param name="only">The type of the one action that she knows; then she does nothing else.</param>
internal sealed class SensiblePlayer(Rig rig, Random random, string? only = null)
{
    public const float FrameSeconds = 1 / 30f;

    private const float ReactionSeconds = 0.35f;
    private const float RingsHit = 0.6f;
    private const float WorriedBelow = 0.5f;
    private const float LongestBattleSeconds = 600;

    /// <summary>The share of an enemy's bar from which she saves up to stop it, and at which she or her pet does.</summary>
    private const float BarToSaveFrom = 0.1f;
    private const float BarToStopAt = 0.6f;

    /// <summary>Who falls to the next blow or two needs no stopping.</summary>
    private const float BlowsWorthStopping = 1.6f;

    /// <summary>What could be gained while an action is carried out, so that many small ones are no bargain.</summary>
    private const float InitiativeLostByActing = 20;

    private float _untilReady;
    private bool _hasSeenRing;

    public int Rings { get; private set; }

    /// <summary>From the moment when all stand in their places until one side has fallen.</summary>
    /// <returns>The seconds that it took.</returns>
    public float Fights()
    {
        float seconds = 0;
        while (!rig.Combat().BattleEnded && rig.Combat().PlayerParticipant is { IsAlive: true })
        {
            if (seconds > LongestBattleSeconds)
                throw new TimeoutException("The battle does not end.");
            Acts();
            rig.Step(1, FrameSeconds);
            seconds += FrameSeconds;
        }

        return seconds;
    }

    /// <summary>What she does in one frame of that length.</summary>
    public void Acts()
    {
        var ring = rig.QuicktimeButton();
        if (ring is not null != _hasSeenRing)
        {
            _hasSeenRing = !_hasSeenRing;
            Rings += ring is null ? 0 : 1;
            _untilReady = ring is null || random.NextSingle() < RingsHit ? ReactionSeconds : float.PositiveInfinity;
        }

        if ((_untilReady -= FrameSeconds) > 0)
            return;

        if (ring is not null)
            Clicks(ring);
        else if (rig.Combat().Pending.Count == 0 && Choose() is { ViewModel.IsActive: true } slot)
            Clicks(slot);
    }

    private void Clicks(Component widget)
    {
        rig.World.Input.Tap(((RectTransform)widget.Transform).ScreenRect.Center);
        _untilReady = ReactionSeconds;
    }

    /// <summary>It may not be ready yet; then it is worth waiting for.</summary>
    private CombatActionSlot? Choose()
    {
        var slots = rig.ActionSlots();
        if (only is not null)
            return slots.Find(slot => slot.ViewModel is { IsPetAction: false } action && action.Definition.Type == only);

        var best = slots.MaxBy(slot => GetValue(slot.ViewModel));
        var (party, next) = (rig.Combat().PlayerParticipant!, rig.Combat().AliveEnemies.Find(enemy => enemy.IsNext));
        if (next is not { NextAction: { } threat } || !IsWorthStopping(party, next)
            || slots.Find(slot => Stops(slot.ViewModel)) is not { } stop)
            return best;

        float bar = next.Initiative / threat.Initiative;
        bool comesInTime = party.Initiative + threat.Initiative - next.Initiative > stop.ViewModel.Definition.Initiative;
        if (!comesInTime || bar < (stop.ViewModel.IsPetAction ? BarToStopAt : BarToSaveFrom))
            return best;

        if (bar < BarToStopAt)
            return null;

        if (rig.Combat().SelectedTarget == next)
            return stop;

        rig.World.Input.Tap(rig.PlaceOf(next));
        _untilReady = ReactionSeconds;
        return null;
    }

    private bool IsWorthStopping(CombatParticipant party, CombatParticipant enemy) =>
        !rig.Combat().AliveEnemies.Exists(other => other.Stance.Has(CombatStance.Stunned))
        && enemy.Health > BlowsWorthStopping * CombatRules.GetDamage(party.Attack, enemy.Defence, spread: 1);

    private static bool Stops(CombatActionViewModel action) =>
        !action.IsLocked && action.Definition.CombatActionTarget == CombatTarget.Enemy
        && action.Definition.CombatEffects.Exists(effect =>
            effect.CombatEffectType == CombatEffectType.Initiative
            || effect is { CombatEffectType: CombatEffectType.Stance, Value: "stance_Stunned", Trigger: >= 1 });

    /// <summary>The damage that the time for an action brings, as one learns it in a few battles.</summary>
    private float GetValue(CombatActionViewModel action)
    {
        var combat = rig.Combat();
        var actor = action switch
        {
            { IsLocked: true } => null,
            { IsPetAction: true } => combat.PetParticipant,
            { IsCoopAction: true } => combat.CoopParticipant,
            _ => combat.PlayerParticipant,
        };
        if (actor is null)
            return 0;

        var move = action.IsCharged ? action.Definition.ChargeCombatAction! : action.Definition;
        if (move.CombatActionTarget is CombatTarget.Self or CombatTarget.Party)
            return NeedsHealing(combat.PlayerParticipant!) && Heals(move) ? float.MaxValue : 0;

        var standing = combat.AliveEnemies.FindAll(enemy => enemy.IsAliveAndParticipating);
        var targets = move.CombatActionTarget == CombatTarget.Enemies ? standing : standing.Take(1);
        float factor = move.CombatEffects
            .Where(effect => effect.CombatEffectType == CombatEffectType.DamageMultiplier)
            .Aggregate(1f, (product, effect) => product * float.Parse(effect.Value, CultureInfo.InvariantCulture));
        return factor * targets.Sum(enemy => CombatRules.GetDamage(actor.Attack, enemy.Defence, spread: 1))
            / (move.Initiative + InitiativeLostByActing);
    }

    private static bool NeedsHealing(CombatParticipant fighter) =>
        fighter.Health < WorriedBelow * fighter.Model.AttributeCurrent.MaxHitpoints
        && !fighter.Model.CombatBuffs.Values.Any(buff => buff.BuffDef.HotValue > 0);

    private bool Heals(CombatActionDefinition action) => action.CombatEffects.Exists(effect =>
        effect.CombatEffectType == CombatEffectType.Buff
        && rig.Models.Get<ORV.Models.BalancingModel>().Buffs[effect.Value].HotValue > 0);
}
