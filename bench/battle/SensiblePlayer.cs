using System.Globalization;
using ORV.Combat;
using ORV.Rules;
using ORV.Tests;
using ORV.Views;
using static ORV.Models.BalancingModel;

namespace Bench;

/// <summary>
/// Fights by clicks as a person does: saves up for the action that brings most, heals when it is time, and hits the ring
/// in three of five cases.
/// </summary>
internal sealed class SensiblePlayer(Rig rig, Random random)
{
    public const float FrameSeconds = 1 / 30f;

    private const float ReactionSeconds = 0.35f;
    private const float RingsHit = 0.6f;
    private const float WorriedBelow = 0.5f;
    private const float LongestBattleSeconds = 600;

    /// <summary>What could be gained while an action is carried out, so that many small ones are no bargain.</summary>
    private const float InitiativeLostByActing = 20;

    private float _untilReady;
    private bool _hasSeenRing;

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
    private CombatActionSlot? Choose() => rig.ActionSlots().MaxBy(slot => GetValue(slot.ViewModel));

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
