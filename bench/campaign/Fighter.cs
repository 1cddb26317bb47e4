using ORV.Combat;
using ORV.Models;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;
using ORV.Views;

namespace Bench.Campaign;

/// <summary>Fights as a practised person does: the action that hits hardest for its price, and most of the rings.</summary>
internal sealed class Fighter(Rig rig, Random dice)
{
    private const int FramesOfAGlance = 6;
    private const double RingsThatAreCaught = 0.8;
    private const double ShareToGuard = 0.45;

    private QuicktimeButton? _ring;
    private int _reactionLeft;

    /// <summary>How long the battles took and whether they were won, in the game's seconds at normal speed.</summary>
    public List<Battle> Battles { get; } = [];

    private CombatModel Combat => rig.Combat();

    /// <summary>From the first ready action until a screen covers the battle.</summary>
    public void Fights()
    {
        var ui = rig.Get<UiService>();
        var enemies = Combat.AliveEnemies.ConvertAll(enemy => enemy.MonsterModel.Definition.Type);
        int health = rig.Models.Get<CharacterModel>().Health;
        double start = rig.World.Clock.ExactRealTime;
        while (ui.IsVisible(ScreenType.BattleHud) && !ui.IsAnyScreenOrPopupOpen() && !Combat.BattleEnded)
        {
            if (ui.IsVisible(ScreenType.CharacterDialog) || ui.IsVisible(ScreenType.TutorialClickHint))
                ListensToLesson();
            else
                Glances();
            rig.Step(FramesOfAGlance);
            if (rig.World.Clock.ExactRealTime - start > 600)
            {
                throw new PlayFault($"The battle against {string.Join('+', enemies)} does not end: "
                    + string.Join(", ", rig.ActionSlots().Select(slot => $"{slot.ViewModel.Definition.Type} {slot.ViewModel.IsActive} {slot.ViewModel.IsLocked} {ValueOf(slot)}"))
                    + $" initiative {Combat.PlayerParticipant?.Initiative}, pending {string.Join(",", Combat.Pending.Select(a => a.Definition.Type))}, "
                    + string.Join(", ", Combat.Participants.Select(f => $"{f.GetType().Name} {f.Health} {f.Initiative} {f.IsCurrentlyParticipating} {f.Stance.Has(CombatStance.Stunned)}")) + $" speed {rig.World.Clock.TimeScale}");
            }
        }

        double seconds = rig.World.Clock.ExactRealTime - start;
        if (enemies.Count > 0)
            Battles.Add(new Battle(string.Join('+', enemies), seconds, Combat.Victory, health, Combat.PlayerParticipant?.Health ?? 0));
    }

    /// <summary>It holds the battle until she has done as it says.</summary>
    private void ListensToLesson()
    {
        int glances = 3;
        rig.Player.Obeys(until: () => glances-- == 0);
    }

    private void Glances()
    {
        if (rig.QuicktimeButton() is { } ring)
        {
            Answers(ring);
            return;
        }

        _ring = null;
        if (Combat.Pending.Count(action => action.Actor.ParticipantBehaviour.IsPlayerParty) < 2 && Chooses() is { ViewModel.IsActive: true } slot)
            rig.Clicks(slot);
    }

    private void Answers(QuicktimeButton ring)
    {
        if (ring != _ring)
            (_ring, _reactionLeft) = (ring, dice.NextDouble() < RingsThatAreCaught ? dice.Next(2, 5) : int.MaxValue);
        if (--_reactionLeft == 0)
            rig.Clicks(ring);
    }

    /// <summary>It may not be ready yet: a stronger blow is worth the wait.</summary>
    private CombatActionSlot? Chooses() => rig.ActionSlots()
        .Where(slot => !slot.ViewModel.IsLocked)
        .MaxBy(slot => ValueOf(slot) / slot.ViewModel.Definition.Initiative);

    private double ValueOf(CombatActionSlot slot)
    {
        var action = slot.ViewModel.Definition;
        if (slot.ViewModel.IsCharged && action.ChargeCombatAction is { } release)
            action = release;
        var me = Combat.PlayerParticipant!;
        var effects = action.CombatEffects;
        double factor = effects.Where(effect => effect.CombatEffectType == BalancingModel.CombatEffectType.DamageMultiplier)
            .Select(effect => double.Parse(effect.Value)).FirstOrDefault(1);
        if (action.CombatActionTarget is BalancingModel.CombatTarget.Self or BalancingModel.CombatTarget.Party)
        {
            bool isHurt = me.Health < ShareToGuard * me.Model.AttributeCurrent.MaxHitpoints;
            return isHurt && !IsUnderWay(action) ? 1.5 : 0;
        }
        int targets = action.CombatActionTarget == BalancingModel.CombatTarget.Enemies
            ? Combat.Participants.Count(other => other.Faction == CombatFaction.Enemies && other.IsAliveAndParticipating)
            : 1;
        double strength = slot.ViewModel.IsPetAction ? (Combat.PetParticipant?.Attack ?? 0) / (double)Math.Max(1, me.Attack) : 1;
        return factor * strength * strength * targets;
    }

    private bool IsUnderWay(BalancingModel.CombatActionDefinition action) =>
        action.CombatEffects.Exists(effect => Combat.PlayerParticipant!.Model.CombatBuffs.ContainsKey(effect.Value));
}

/// <summary>One battle, with the player's health before and after.</summary>
internal sealed record Battle(string Enemies, double Seconds, bool IsWon, int Before, int After);
