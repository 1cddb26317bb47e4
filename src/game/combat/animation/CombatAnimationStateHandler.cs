/*
 * Takes the reports of starting and ending states, updates the fighter's flags and calls EndTurn
 * on the playback when the actor is done. A melee turn ends when the actor reaches Idle after
 * walking back, a ranged one when the attack state ends. EndTurn in turn calls ForgetAction, which
 * clears the walk-back flag and puts the camera guide to rest. Setup must come before the first
 * report, and SetupCamera before any turn ends, since ForgetAction moves the guide.
 */
using static ORV.Combat.CharacterAnimationStates;

namespace ORV.Combat;

/// <summary>Moves the battle on by what the fighters' animators report, and directs the battle camera.</summary>
/// <remarks>A battle has no timers: an action is over when its actor stands ready again.</remarks>
public sealed class CombatAnimationStateHandler
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;

    private CombatManager _manager = null!;
    private Camera? _gameCamera;
    private Camera? _combatCamera;
    private Animator? _cameraAnimator;
    private Transform _cameraGuide = null!;
    private (Vector3 Position, Quaternion Rotation) _guideAtRest;
    /// <summary>
    /// Tells the Idle that closes a turn from one that the actor enters before walking back.
    /// ForgetAction clears it for the next action.
    /// </summary>
    private bool _strafeBackStarted;

    private CombatModel Model => _modelCache.Get<CombatModel>();

    public void Setup(CombatManager manager) => _manager = manager;

    public void SetupCamera(Camera combatCamera, Transform cameraGuide)
    {
        _gameCamera = _lookupService.GetMainCamera();
        (_combatCamera, _cameraGuide) = (combatCamera, cameraGuide);
        combatCamera.GameObject.SetActive(true);
        _cameraAnimator = combatCamera.GetComponent<Animator>();
        _gameCamera.OrNull()?.GameObject.SetActive(false);
        // Recorded before OnCrit can move the guide, because ForgetAction returns it to this pose
        // after each turn.
        _guideAtRest = (cameraGuide.Position, cameraGuide.Rotation);
        _coroutineProvider.StartCoroutine(FlyIn());
    }

    /// <summary>The stage gets its camera back, however the battle was left.</summary>
    public void ResetCamera()
    {
        _combatCamera.OrNull()?.GameObject.SetActive(false);
        _gameCamera.OrNull()?.GameObject.SetActive(true);
    }

    /// <summary>A return to rest that has not begun yet gives way.</summary>
    public void AnimateCamera(int trigger)
    {
        _cameraAnimator.OrNull()?.ResetTrigger(CameraIdleAnimation);
        _cameraAnimator.OrNull()?.SetTrigger(trigger);
    }

    public void AnimationStateStarted(int state, ParticipantBehaviour fighter)
    {
        // Noted before the check for the actor, so a step back by any fighter counts, while the
        // Idle that ends the turn must be the actor's own.
        _strafeBackStarted |= state == StrafeBack;
        if (!IsActor(fighter))
            return;

        if (state == Run || state == StrafeBack)
            fighter.IsMoving = true;
        else if (state == Idle && _strafeBackStarted)
            _manager.Playback.EndTurn();
        else if (state == ReceiveDamage)
            fighter.IsReceivingDamage = true;
    }

    public void AnimationStateEnded(int state, ParticipantBehaviour fighter)
    {
        // Cleared for any fighter, though only the actor has it set above.
        if (state == Idle || state == ReceiveDamage)
            fighter.IsReceivingDamage = false;

        if (state == Run && fighter.IsEntering)
            CountArrival(fighter);

        if (state == Run || state == StrafeBack)
            fighter.StopMovementSfx();

        // Whoever falls by their own blow never walks back.
        if (IsActor(fighter) && (state == RangedAttack || (state == MeleeAttack && fighter.IsDead)))
            _manager.Playback.EndTurn();
    }

    public void OnQuicktimeStart()
    {
        // The camera follows the side that acts: an enemy's blow can be dodged, a party member's
        // can be critical. Other combinations leave it where it is.
        if (Model.CurrentAction is { CanDodge: true, Action.Actor.Faction: CombatFaction.Enemies })
            AnimateCamera(CameraDodgeQuicktime);
        else if (Model.CurrentAction is { CanCrit: true, Action.Actor.Faction: CombatFaction.Party })
            AnimateCamera(CameraCritQuicktime);
    }

    public void OnDodge()
    {
        if (Model.CurrentAction is not null)
            AnimateCamera(CameraIdleAnimation);
    }

    public void OnCrit()
    {
        if (!_manager.Config.PlayerActionCutsceneCameraMovement || Model.CurrentResLink is not { UseCutsceneCamera: true }
            || Model.CurrentAction is not { CanCrit: true, Action: var action }
            || action is not { Actor.Faction: CombatFaction.Party, Target: { } target })
        {
            return;
        }

        // Rounding leaves no mixture of the two camera moves: 0.3 gives 0 and 0.7 gives 1.
        _cameraAnimator.OrNull()?.SetFloat(CameraAttackAnimationBlend, MathF.Round(RandomStream.Shared.NextValue()));
        AnimateCamera(CameraPartyAttackAnimation);
        // The guide is moved first, because LookAt turns it from where it stands.
        _cameraGuide.Position = action.Actor.ParticipantBehaviour.Holder.Position;
        _cameraGuide.LookAt(target.ParticipantBehaviour.Holder.Position);
    }

    /// <summary>Camera and flags are as between two actions.</summary>
    internal void ForgetAction()
    {
        _strafeBackStarted = false;
        // Set only when the camera is elsewhere, as a trigger for a state it is already in could
        // stay waiting. Without an animator the comparison holds too, but AnimateCamera then does
        // nothing.
        if (_cameraAnimator.OrNull()?.GetCurrentState()?.Id != CameraIdleAnimation)
            AnimateCamera(CameraIdleAnimation);

        (_cameraGuide.Position, _cameraGuide.Rotation) = _guideAtRest;
    }

    /// <summary>
    /// Between two actions the left side is null, so a fighter that has a participant is not taken
    /// for the actor.
    /// </summary>
    private bool IsActor(ParticipantBehaviour fighter) => ReferenceEquals(Model.CurrentAction?.Action.Actor, fighter.Participant);

    /// <summary>
    /// Counts each fighter once, because IsEntering is cleared with the count. With two on their
    /// way, the first arrival leaves 1 and the second reaches 0, which marks the selected target.
    /// The messages go out last, so that listeners see the new count and flag.
    /// </summary>
    private void CountArrival(ParticipantBehaviour fighter)
    {
        var model = Model;
        if (model.ParticipantsEntering <= 0)
            return;

        if (--model.ParticipantsEntering == 0)
            model.SelectedTarget?.ParticipantBehaviour.MarkSelected();

        fighter.IsEntering = false;
        _messageBroker.Pub(model);
        _messageBroker.Pub(new CombatParticipantFinishedEntering(fighter));
        _messageBroker.Pub(new GiveAngryLooksEvent());
    }

    private IEnumerator<Wait> FlyIn()
    {
        // Holds the entry trigger back, frame by frame, until the animator is ready to take it.
        // The loop also ends if the camera disappears.
        while (_combatCamera.Exists() && _cameraAnimator is not { IsInitialised: true })
            yield return Wait.NextFrame;

        Model.IsEntering = true;
        AnimateCamera(CameraEntryAnimation);
    }
}
