using static ORV.Models.BalancingModel;

namespace ORV.Combat;

/// <summary>Plays one action that the rules have settled: the attack, its quick-time event, the blow and the fallen.</summary>
/// <remarks>Its methods stand in the order of a turn. The actor's animators report the blow and the end.</remarks>
internal sealed class ActionPlayback
{
    [Inject] private readonly CombatService _combatService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;

    private CombatManager _manager = null!;
    private ParticipantBehaviour? _currentTarget;

    /// <summary>Stays set when the action has ended.</summary>
    public ParticipantBehaviour? CurrentActor { get; private set; }

    public CombatActionResult? PreviousActionResult { get; private set; }

    public bool IsQuicktime { get; private set; }

    public bool IsActorBusy => CurrentActor.Exists() && !CurrentActor.CanPerformAction && !CurrentActor.IsDead;

    private CombatModel Model => _manager.CombatModel;

    public void Setup(CombatManager manager) => _manager = manager;

    /// <summary>An action without a target is resolved, but not played.</summary>
    public void RunNextAction()
    {
        Model.IsBlowUnderWay = true;
        if (_combatService.GetNextAction() is not { Action: { Target: { } target } action } result)
        {
            Model.IsBlowUnderWay = false;
            return;
        }

        _messageBroker.Pub(new CombatActionStarted(action));
        Model.CurrentAction = result;
        var link = Model.CurrentResLink = _links.Get<CombatActionResourceLink>(action.Definition.Type)!;
        (CurrentActor, _currentTarget) = (action.Actor.ParticipantBehaviour, target.ParticipantBehaviour);
        CurrentActor.Face(_currentTarget);
        EnterQuicktime(result);
        if (action.IsStateAction)
            _manager.CameraMoves.FocusOn(CurrentActor.Transform);

        if (link.IsRanged)
            CurrentActor.QueRangedAttack(_currentTarget, link);
        else
            CurrentActor.QueMeleeAttack(_currentTarget, link);
    }

    /// <summary>The player's tap ends the event with success, the blow without.</summary>
    public void ExitQuicktime(bool success)
    {
        if (!IsQuicktime)
            return;

        IsQuicktime = false;
        CurrentActor?.ResetQuicktimeButtons();
        _currentTarget?.ResetQuicktimeButtons();
        _timeManager.ResumeTime();
        Model.CurrentAction?.QuicktimeAction?.Invoke(success);
        if (!success)
            _currentTarget?.PlayMissedChance();
    }

    /// <summary>The blow lands. It may come after the watchdog has ended its action.</summary>
    public void ApplyEffects()
    {
        if (!Model.IsBlowUnderWay)
            return;

        ExitQuicktime(success: false);
        Model.IsBlowUnderWay = false;
        if ((Model.CurrentAction ?? PreviousActionResult) is { } result)
        {
            AnimateEffects(result.Effects);
            LaunchProjectile();
        }

        var sounds = Model.CurrentResLink?.CombatAttackClips is [_, ..] ? Model.CurrentResLink : CurrentActor?.SoundSfxBase;
        _audioService.PlayTakeOf(sounds?.CombatAttackClips);
        _manager.UpdateAi();
    }

    /// <summary>All that happens once the actor stands ready again.</summary>
    public void EndTurn()
    {
        CurrentActor?.Face(_currentTarget);
        _manager.AnimationStateHandler.ForgetAction();
        SettleTheDead();
        _messageBroker.Pub(new EndCurrentAction());
    }

    /// <summary>Needed between two turns as well, for poison kills without a blow.</summary>
    public void SettleTheDead()
    {
        _messageBroker.Pub(new UpdateDeadParticipants());
        _combatService.RemoveCorpses();
        _messageBroker.Pub(new UpdateAi());
        _messageBroker.Pub(new CheckForBattleEnd());
    }

    /// <summary>For those whom no blow has felled.</summary>
    public void UpdateDeadParticipants()
    {
        foreach (var dead in Model.Participants.FindAll(fighter => !fighter.IsAlive && !fighter.ParticipantBehaviour.IsDead))
        {
            _manager.Reinforcements.ReplaceEnemy(dead);
            dead.ParticipantBehaviour.Die(afterDeathAction: false);
            _manager.Reinforcements.FillEmptyPartySpot();
            _manager.ReplaceFallenTarget();
            _messageBroker.Pub(new UpdateSelection());
        }
    }

    public void EndCurrentAction()
    {
        ExitQuicktime(success: false);
        if (Model.CurrentAction is not { Action: var action })
            return;

        (PreviousActionResult, Model.CurrentAction) = (Model.CurrentAction, null);
        if (action.StateType == CombatStateActionType.Death)
        {
            // Counted among the fallen before its death can end the battle, or it would bring no reward.
            action.Actor.Health = 0;
            _combatService.RemoveCorpses();
            AnimateEffects([new CombatEffectDeath(action.Actor, AfterDeathAction: false)]);

            // It stood as long as its last act took, and may have been the one to strike next.
            _manager.UpdateAi();
        }

        _messageBroker.Pub(new CombatActionCompleted(action));
        _messageBroker.Pub(new CheckForBattleEnd());
    }

    private void EnterQuicktime(CombatActionResult result)
    {
        IsQuicktime = result.QuicktimeAction is not null;
        if (!IsQuicktime)
            return;

        if (result.CanCrit)
            _currentTarget!.ShowCritQuicktime();
        else
            _currentTarget!.ShowDodgeQuicktime();

        _timeManager.SlowTime(_manager.Config.QuicktimeDuration);
    }

    /// <summary>It has changed the state of somebody whom the blow has not reached.</summary>
    private static bool IsAside(ICombatEffect effect, List<ICombatEffect> effects) =>
        effect is CombatEffectBuff or CombatEffectStance
        && !effects.Exists(
            blow => blow is CombatEffectDamage { Damage: > 0, Block: false, Dodged: false } && blow.Target == effect.Target);

    private void AnimateEffects(List<ICombatEffect> effects)
    {
        foreach (var effect in effects.ToArray())
        {
            effect.Animate(IsAside(effect, effects) ? Model.CurrentResLink!.WithoutBlow() : Model.CurrentResLink!);
            if (effect is not CombatEffectDeath)
                continue;

            _manager.Reinforcements.ReplaceEnemy(effect.Target);
            _manager.Reinforcements.FillEmptyPartySpot();
            _manager.SelectNextEnemy();
        }
    }

    private void LaunchProjectile()
    {
        if (Model.CurrentResLink is not { IsRanged: true, UseProjectile: true } link
            || !CurrentActor.Exists() || !_currentTarget.Exists())
        {
            return;
        }

        var template = link.rangedProjectile.OrNull() ?? (CurrentActor.IsPlayer ? FindWeaponProjectile() : null);
        _instantiationService.InstantiatePrefab(template, CurrentActor.Transform.Position, Quaternion.Identity)
            ?.RequireComponent<ProjectileBehaviour>().Init(link.DamageParticle, _currentTarget.Transform.Position);
    }

    private GameObject? FindWeaponProjectile() =>
        _characterService.GetEquippedItemOfCategory(ItemDefinition.ItemCategory.Hands) is { } weapon
            ? _links.Get<ItemResourceLink>(weapon.ItemDefinition.Type)?.ProjectileModel
            : null;
}
