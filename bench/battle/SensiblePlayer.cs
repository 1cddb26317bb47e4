using System.Globalization;
using ORV.Combat;
using ORV.Models;
using ORV.Rules;
using ORV.Services;
using ORV.Tests;
using ORV.Views;
using static ORV.Models.BalancingModel;

namespace Bench;

/// <summary>
/// Fights by clicks as a person does, by what the screen shows: saves up for the action that brings most, heals when it is
/// time, hits the ring in three of five cases, and notices three of four heavy blows early enough to answer them.
/// </summary>
internal sealed class SensiblePlayer(Rig rig, Random random, Habit? habit = null)
{
    public const float FrameSeconds = 1 / 30f;

    private const float ReactionSeconds = 0.35f;
    private const float WorriedBelow = 0.5f;
    private const float LongestBattleSeconds = 600;

    /// <summary>As a share of her health. For less than that she does not interrupt her own attack.</summary>
    private const float BlowWorthAnswering = 0.08f;

    /// <summary>The share of an enemy's bar at which she wants to have the initiative for her answer.</summary>
    private const float BarToAnswerAt = 0.8f;

    /// <summary>What could be gained while an action is carried out, so that many small ones are no bargain.</summary>
    private const float InitiativeLostByActing = 35;

    /// <summary>Whoever shoots stays where she is.</summary>
    private const float InitiativeLostByShooting = 20;

    private readonly Habit _habit = habit ?? new Habit();
    private float _untilReady;
    private bool _hasSeenRing;
    private (CombatActionDefinition? Action, bool IsNoticed) _threat;

    public int Rings { get; private set; }

    private CombatModel Combat => rig.Combat();

    private CombatParticipant Party => Combat.PlayerParticipant!;

    /// <summary>From the moment when all stand in their places until one side has fallen.</summary>
    /// <returns>The seconds that it took.</returns>
    public float Fights()
    {
        float seconds = 0;
        while (!Combat.BattleEnded && Combat.PlayerParticipant is { IsAlive: true })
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
            _untilReady = ring is null || random.NextSingle() < _habit.RingsHit ? ReactionSeconds : float.PositiveInfinity;
        }

        if ((_untilReady -= FrameSeconds) > 0)
            return;

        if (ring is not null)
            Clicks(ring);
        else if (Combat.Pending.Count == 0 && Choose() is { ViewModel.IsActive: true } slot)
            Clicks(slot);
    }

    public static float GetPlainFactor(CombatActionDefinition move) => move.CombatEffects
        .Where(effect => effect.CombatEffectType == CombatEffectType.DamageMultiplier)
        .Aggregate(1f, (product, effect) => product * float.Parse(effect.Value, CultureInfo.InvariantCulture));

    private static bool IsInReach(CombatParticipant enemy) =>
        !enemy.Stance.Has(CombatStance.Invincible) && !enemy.Stance.Has(CombatStance.Invisible);

    private static bool Blocks(CombatActionSlot slot) =>
        slot.ViewModel.Definition.CombatActionTarget is CombatTarget.Self or CombatTarget.Party;

    private static bool NeedsHealing(CombatParticipant fighter) =>
        fighter.Health < WorriedBelow * fighter.Model.AttributeCurrent.MaxHitpoints
        && !fighter.Model.CombatBuffs.Values.Any(buff => buff.BuffDef.HotValue > 0);

    private void Clicks(Component widget)
    {
        rig.World.Input.Tap(((RectTransform)widget.Transform).ScreenRect.Center);
        _untilReady = ReactionSeconds;
    }

    /// <summary>It may not be ready yet; then it is worth waiting for.</summary>
    private CombatActionSlot? Choose()
    {
        var slots = rig.ActionSlots();
        if (_habit.Only is { } only)
            return slots.Find(slot => slot.ViewModel.Definition.Type == only);

        if (_habit.IsHeedless)
            slots.RemoveAll(slot => slot.ViewModel.AnswersHeavyBlow);
        var best = slots.MaxBy(slot => GetValue(slot.ViewModel))!;
        if (NoticeHeavyBlow() is { } enemy && !FallsBeforeStriking(enemy, best.ViewModel)
            && PickAnswer(slots, enemy) is { } answer)
        {
            // Another move now would delay the blow until she no longer stands braced.
            bool isClose = HeavyBlow.FindAboutToLand(Combat) == enemy;
            if (isClose)
                return Party.Stance.Has(CombatStance.Invincible) || (!Blocks(answer) && !Aims(enemy)) ? null : answer;
            if (!LeavesTimeFor(answer.ViewModel, best.ViewModel, enemy))
                return null;
        }

        // Whoever is confused would hit herself.
        return Party.Stance.Has(CombatStance.Confused) || !AimsAtSomebodyInReach() ? null : best;
    }

    private MonsterCombatParticipant? NoticeHeavyBlow()
    {
        var enemy = Combat.AliveEnemies.Find(enemy => enemy.IsNext && HeavyBlow.IsHeavy(enemy.NextAction) && Hurts(enemy));
        if (enemy?.NextAction != _threat.Action)
            _threat = (enemy?.NextAction, random.NextSingle() < _habit.BlowsNoticed);
        return _threat.IsNoticed ? enemy : null;
    }

    /// <summary>She has seen the numbers of earlier blows.</summary>
    private bool Hurts(CombatParticipant enemy) =>
        CombatRules.GetDamage(enemy.Attack, Party.Defence, spread: 1) * GetFactor(enemy.NextAction!)
            > BlowWorthAnswering * Party.Model.AttributeCurrent.MaxHitpoints;

    private bool FallsBeforeStriking(CombatParticipant enemy, CombatActionViewModel attack)
    {
        if (attack.Definition.CombatActionTarget == CombatTarget.Enemy && Combat.SelectedTarget != enemy)
            return false;

        float initiative = Party.Initiative + GetGainUntil(enemy, share: 1);
        int blows = (int)(initiative / (attack.Definition.Initiative + InitiativeLostByActing));
        return enemy.Health <= Math.Max(1, blows) * GetDamage(attack, enemy);
    }

    /// <summary>What blocks is the surest, and then what costs least.</summary>
    private static CombatActionSlot? PickAnswer(List<CombatActionSlot> slots, CombatParticipant enemy) => slots
        .Where(slot => slot.ViewModel is { AnswersHeavyBlow: true, IsLocked: false }
            && (Blocks(slot) || !enemy.Stance.Has(CombatStance.Stunned)))
        .OrderByDescending(Blocks).ThenBy(slot => slot.ViewModel.Definition.Initiative)
        .FirstOrDefault();

    /// <summary>While a heavy blow is being wound up, she spends only what will be back when it has to be answered.</summary>
    private bool LeavesTimeFor(CombatActionViewModel answer, CombatActionViewModel attack, CombatParticipant enemy) =>
        Party.Initiative - attack.Definition.Initiative + GetGainUntil(enemy, BarToAnswerAt) > answer.Definition.Initiative;

    /// <summary>What she will have gained when so much of an enemy's bar is full.</summary>
    private float GetGainUntil(CombatParticipant enemy, float share) =>
        (share * enemy.NextAction!.Initiative - enemy.Initiative) * Party.Speed
            / (CombatService.EnemyInitiativeFactor * rig.Models.Get<CombatConfigurationModel>().TickModifier1Enemy);

    /// <summary>Blows at a closed shell or at whoever has burrowed are lost; then she aims at another, or waits.</summary>
    private bool AimsAtSomebodyInReach()
    {
        if (Combat.SelectedTarget is not { } target || IsInReach(target))
            return true;

        if (Combat.AliveEnemies.Find(enemy => enemy.IsAliveAndParticipating && IsInReach(enemy)) is { } other)
            Aims(other);
        return false;
    }

    /// <returns>Whether she has done so before.</returns>
    private bool Aims(CombatParticipant enemy)
    {
        if (Combat.SelectedTarget == enemy)
            return true;

        rig.World.Input.Tap(rig.PlaceOf(enemy));
        _untilReady = ReactionSeconds;
        return false;
    }

    /// <summary>The damage that the time for an action brings, as one learns it in a few battles.</summary>
    private float GetValue(CombatActionViewModel action)
    {
        var move = GetMove(action);
        if (action.IsLocked)
            return 0;

        if (move.CombatActionTarget is CombatTarget.Self or CombatTarget.Party)
            return NeedsHealing(Party) && Heals(move) ? float.MaxValue : 0;

        var standing = Combat.AliveEnemies.FindAll(enemy => enemy.IsAliveAndParticipating);
        var targets = move.CombatActionTarget == CombatTarget.Enemies
            ? standing
            : standing.FindAll(enemy => enemy == Combat.SelectedTarget);

        // One ring doubles the blow for all whom it strikes.
        float luck = 2 - MathF.Pow(1 - (Party.Crit / 100f), targets.Count);
        return targets.Sum(enemy => Math.Min(enemy.Health, luck * GetDamage(action, enemy)))
            / (move.Initiative + (action.ResourceLink is { IsRanged: true } ? InitiativeLostByShooting : InitiativeLostByActing));
    }

    private float GetDamage(CombatActionViewModel action, CombatParticipant enemy)
    {
        var actor = action switch
        {
            { IsPetAction: true } => Combat.PetParticipant,
            { IsCoopAction: true } => Combat.CoopParticipant,
            _ => Party,
        };
        return actor is null
            ? 0
            : CombatRules.GetDamage(actor.Attack, enemy.Defence, spread: 1) * GetFactor(GetMove(action));
    }

    /// <summary>What charges something is worth a share of what it releases.</summary>
    private static float GetFactor(CombatActionDefinition move) => move.ChargeCombatAction is { } release && move.Charges > 0
        ? (move.Charges * GetPlainFactor(move) + GetPlainFactor(release)) / (move.Charges + 1)
        : GetPlainFactor(move);

    private static CombatActionDefinition GetMove(CombatActionViewModel action) =>
        action.IsCharged ? action.Definition.ChargeCombatAction! : action.Definition;

    private bool Heals(CombatActionDefinition action) => action.CombatEffects.Exists(effect =>
        effect.CombatEffectType == CombatEffectType.Buff
        && rig.Models.Get<BalancingModel>().Buffs[effect.Value].HotValue > 0);
}

/// <summary>How somebody fights who is not as sensible as she could be, or more attentive.</summary>
/// <param name="Only">The type of the one action that she knows; then she does nothing else.</param>
/// <param name="IsHeedless">She chooses as well, but only among what answers no heavy blow.</param>
/// <param name="RingsHit">The share of the rings that she hits.</param>
/// <param name="BlowsNoticed">The share of the heavy blows that she notices early enough to answer them.</param>
internal sealed record Habit(
    string? Only = null, bool IsHeedless = false, float RingsHit = 0.6f, float BlowsNoticed = 0.75f);
