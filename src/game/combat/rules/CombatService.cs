using ORV.Combat;
using ORV.Objectives.Events;
using ORV.Tools;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The rules of a battle: initiative, the queue of actions, the fallen and the doom timer.</summary>
/// <remarks>It keeps nothing itself: all of a battle is in the <see cref="CombatModel"/> that was published last.</remarks>
public class CombatService
{
    public const float DoomTimerStart = 120;
    public const float DoomTimerDamageModifierRate = 1;
    public const float EnemyInitiativeFactor = 15;

    private const int MaxPaidActions = 4;
    private const int FullSide = 3;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly ActionResolver _resolver = null!;

    private CombatModel _model = null!;

    /// <summary>The script that is to run in the next battle.</summary>
    public GameObject? NextCombatFlow { get; set; }

    [Inject]
    public void AfterInject(ModelCache modelCache)
    {
        _model = modelCache.Get<CombatModel>();
        _messageBroker.Sub<CombatModel>(model => _model = model);
        _messageBroker.Sub<CombatParticipantFinishedEntering>(PushEntryAction);
        _messageBroker.Sub<CombatActionCompleted>(PushSoloAndGroupActions);
    }

    /// <summary>The party has one initiative, which fills at the player's speed.</summary>
    public void TickPlayerParty(CombatParticipant player, float delta, float modifier)
    {
        if (!player.Stance.Has(CombatStance.Stunned))
            player.Initiative += player.Speed * delta * modifier;

        ShareInitiative();
    }

    /// <summary>The enemies fill one pool, which goes to whoever is next. One who is stunned stops it for all.</summary>
    public void TickEnemyParty(float delta, float modifier)
    {
        bool isStunned = false;
        for (int i = 0; i < _model.Participants.Count; i++)
        {
            var participant = _model.Participants[i];
            if (participant.ParticipantBehaviour is not { IsPlayerParty: false, IsDead: false })
                continue;

            if (participant.Stance.Has(CombatStance.Stunned))
                isStunned = true;
            else if (participant is { IsNext: true, NextAction: not null })
                HandleNextEnemyAction(participant);
        }

        if (!isStunned)
            _model.EnemyPartyInitiative += delta * EnemyInitiativeFactor * modifier;
    }

    /// <summary>The other way to pace a battle: each fighter fills at its own speed and acts by its own AI.</summary>
    public void Tick(float delta, float modifier)
    {
        foreach (var participant in _model.Participants.ToArray())
        {
            if (!participant.Stance.Has(CombatStance.Stunned))
            {
                float pace = participant.ParticipantBehaviour.IsPlayer ? 1 : modifier;
                participant.Initiative += pace * (participant.Speed * delta);
                if (TryNextAction(participant))
                    participant.SetNextAction();
            }

            ShareInitiative();
        }
    }

    public void TickDoomTimer(float delta)
    {
        _model.DoomTimer += delta;
        if (_model.DoomTimer > DoomTimerStart)
            _model.DoomTimerDamageModifier += delta * DoomTimerDamageModifierRate;
    }

    public void ToggleSpeed()
    {
        if (_model.Speed is 1 or 2)
            _timeManager.SetSpeed(_model.Speed = _model.Speed == 1 ? 2 : 1);

        _messageBroker.Pub(_model);
    }

    public bool HasRequiredInitiative(CombatParticipant? actor, CombatActionDefinition? definition) =>
        actor?.Initiative > definition?.Initiative;

    public bool HasPendingActions() => _model.Pending.Count > 0;

    /// <returns>False, and nothing has changed, when the actor has fallen or cannot pay, or the queue is full.</returns>
    public bool QueueCombatAction(
        CombatParticipant? actor,
        CombatParticipant? target,
        CombatActionDefinition? definition,
        CombatActionResourceLink? link,
        CombatStateActionType stateType)
    {
        if (actor is not { IsAlive: true } || definition is null || !HasRequiredInitiative(actor, definition)
            || _model.Pending.Count >= MaxPaidActions)
        {
            return false;
        }

        CombatParticipant?[] party = [_model.PlayerParticipant, _model.CoopParticipant, _model.PetParticipant];
        foreach (var payer in party.Contains(actor) ? party : [actor])
            payer?.Initiative -= definition.Initiative;

        Enqueue(actor, target, definition, link, stateType, _model.Pending.Count);
        return true;
    }

    /// <summary>Takes the first action off the queue and resolves it.</summary>
    public CombatActionResult? GetNextAction()
    {
        if (_model.Pending is not [var action, ..])
            return null;

        _model.Pending.RemoveAt(0);
        UpdateEnemyPendingAction();

        // Ordered while all who stood were falling, it had nobody to aim at; by now others have taken their places.
        action.Target ??= FindTarget(action.Actor);
        var result = _resolver.Calculate(_model, action, RemoveCorpses);
        _model.Log.Enqueue(result);
        _messageBroker.Pub(_model);
        return result;
    }

    /// <summary>
    /// Without a result to add them to, the dead leave without a fall to show and without a last act. Nor has one whoever falls
    /// while still waiting for a place.
    /// </summary>
    public void RemoveCorpses(CombatActionResult? result = null)
    {
        for (int i = _model.Participants.Count - 1; i >= 0; i--)
        {
            var participant = _model.Participants[i];
            if (participant.IsAlive)
                continue;

            if (result is not null && participant.IsCurrentlyParticipating
                && participant.PossibleStateActions.Remove(CombatStateActionType.Death, out var lastAct))
            {
                RiseForLastAct(participant, lastAct, result.Action.Actor);
                return;
            }

            result?.Effects.Add(new CombatEffectDeath(participant, AfterDeathAction: false));
            CleanModel(participant);
            RemoveParticipantFromModel(participant);
        }
    }

    private void ShareInitiative()
    {
        if (_model.PlayerParticipant is not { } player)
            return;

        _model.CoopParticipant?.Initiative = player.Initiative;
        _model.PetParticipant?.Initiative = player.Initiative;
    }

    private void HandleNextEnemyAction(CombatParticipant enemy)
    {
        enemy.Initiative += _model.EnemyPartyInitiative;
        _model.EnemyPartyInitiative = 0;
        if (TryNextAction(enemy))
            (enemy.NextAction, enemy.IsNext) = (null, false);
    }

    /// <returns>Whether the action was offered to the queue, which may have refused it.</returns>
    private bool TryNextAction(CombatParticipant actor)
    {
        // With even frames initiative meets the cost exactly; an offer then would be refused, and the turn lost.
        if (actor.NextAction is not { } action || !HasRequiredInitiative(actor, action) || FindTarget(actor) is not { } target)
            return false;

        QueueCombatAction(actor, target, action, actor.ResourceLinks[action.Type], CombatStateActionType.Queued);
        return true;
    }

    private void Enqueue(
        CombatParticipant actor,
        CombatParticipant? target,
        CombatActionDefinition chosen,
        CombatActionResourceLink? link,
        CombatStateActionType stateType,
        int position)
    {
        var definition = chosen;
        if (chosen is { Charges: > 0, ChargeCombatAction: { } release }
            && actor.ChargedActions.GetValueOrDefault(chosen) >= chosen.Charges)
        {
            // At once, as the button shows it: another use before the release has run is a plain one.
            actor.ChargedActions[chosen] = 0;
            (definition, link, stateType) = (release, actor.ResourceLinks[release.Type], CombatStateActionType.Charged);
        }

        if (definition.Charges > 0)
            actor.ChargedActions[definition] = actor.ChargedActions.GetValueOrDefault(definition) + 1;

        _model.Pending.Insert(position, new CombatAction
        {
            Actor = actor,
            Target = target,
            QueueTime = TimeUtils.GetDateTimeNow(),
            Definition = definition,
            ResourceLink = link,
            StateType = stateType,
            ChargeSource = chosen,
        });
        PublishQueue();
    }

    private void PushEntryAction(CombatParticipantFinishedEntering arrival)
    {
        if (arrival.Participant.Participant is { } participant)
            PushStateAction(participant, CombatStateActionType.Entry);
    }

    private void PushSoloAndGroupActions(CombatActionCompleted completed)
    {
        foreach (var side in new[] { GetStanding(CombatFaction.Enemies), GetStanding(CombatFaction.Party) })
        {
            if (side is [var last])
                PushStateAction(last, CombatStateActionType.Solo);
            else if (side.Count == FullSide)
                side.ForEach(member => PushStateAction(member, CombatStateActionType.Fiesta));
        }
    }

    /// <summary>It costs nothing, is never refused, and fires once in a battle.</summary>
    private void PushStateAction(CombatParticipant actor, CombatStateActionType type)
    {
        if (actor.PossibleStateActions.Remove(type, out var action))
            Enqueue(actor, FindTarget(actor), action, actor.ResourceLinks[action.Type], type, _model.Pending.Count);
    }

    private void RiseForLastAct(CombatParticipant fallen, CombatActionDefinition action, CombatParticipant killer)
    {
        fallen.Health = 1;
        fallen.ParticipantBehaviour.IsDead = false;
        fallen.ParticipantBehaviour.RemoveHud();
        Enqueue(fallen, killer, action, fallen.ResourceLinks[action.Type], CombatStateActionType.Death, position: 0);
    }

    private void CleanModel(CombatParticipant dead)
    {
        bool hasChanged = _model.SelectedTarget == dead;
        if (hasChanged)
            _model.SelectedTarget = GetStanding(CombatFaction.Enemies).FirstOrDefault();

        hasChanged |= _model.Pending.RemoveAll(action => action.Actor == dead) > 0;
        foreach (var action in _model.Pending.Where(action => action.Target == dead))
        {
            action.Target = dead.Faction == CombatFaction.Enemies ? _model.SelectedTarget : _model.PlayerParticipant;
            hasChanged = true;
        }

        if (hasChanged)
            PublishQueue();
    }

    private void RemoveParticipantFromModel(CombatParticipant dead)
    {
        if (dead is MonsterCombatParticipant monster)
        {
            _model.AliveEnemies.Remove(monster);
            _model.FallenEnemies.Add(monster);
            if (monster.Faction == CombatFaction.Enemies)
                _messageBroker.Pub(new EnemyKilledEvent(monster.MonsterModel.Definition, monster.IsSpawned));
        }

        _model.Participants.Remove(dead);
    }

    private CombatParticipant? FindTarget(CombatParticipant actor)
    {
        if (actor.Faction == CombatFaction.Enemies)
            return actor.Ai.GetTarget(GetStanding(CombatFaction.Party));

        return _model.SelectedTarget is { IsAlive: true } selected
            ? selected
            : GetStanding(CombatFaction.Enemies).FirstOrDefault();
    }

    private List<CombatParticipant> GetStanding(CombatFaction faction) =>
        _model.Participants.FindAll(participant => participant.Faction == faction && participant.IsAliveAndParticipating);

    private void PublishQueue()
    {
        UpdateEnemyPendingAction();
        _messageBroker.Pub(_model);
    }

    private void UpdateEnemyPendingAction() =>
        _model.EnemyPendingAction = _model.Pending.Exists(action => action.Actor.Faction == CombatFaction.Enemies);
}
