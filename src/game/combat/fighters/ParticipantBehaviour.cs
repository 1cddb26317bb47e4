/*
 * Turns orders from the battle into movement, animation, sound, floating text and effects for one
 * fighter. AfterInject fills the helpers; Setup must follow before the fighter walks or gets its
 * widget, and LateUpdate does nothing until then. An attack puts its trigger in the animation
 * queue and may start a walk; LateUpdate moves the holder until it arrives, then fires the queue,
 * one trigger a frame. The Play methods act at once or after the action's hit delay, and many do
 * nothing without a visible widget. After Die, LateUpdate steps only the widget, the recoil and
 * the sinking body.
 */
using ORV.Controller;
using ORV.Fx;
using ORV.Helper;
using ORV.Helpers;
using static ORV.Models.BalancingModel;
using static ORV.Views.TextBlock;
using States = ORV.Combat.CharacterAnimationStates;

namespace ORV.Combat;

/// <summary>A fighter's figure in the arena: it shows what the rules have decided, and decides nothing itself.</summary>
/// <remarks>In battle it stands below a holder. The holder walks and turns; the figure only sinks when it is dead.</remarks>
public class ParticipantBehaviour : Component
{
    /// <summary>Of a beast of ordinary size, in metres.</summary>
    private const float HalfSpine = 0.7f;

    public bool IsPlayer;
    public bool IsCoop;
    public bool IsPet;

    /// <summary>It never walks: it appears where it is sent, and strikes from where it stands.</summary>
    public bool IsImmobile;

    /// <summary>What is left of it when the stage takes it back dead.</summary>
    public GameObject? IsDeadParticle;

    /// <summary>How much farther from its target than others it strikes, in metres.</summary>
    public float AttackDistanceOffset;
    public float StatusViewYOffset = 2;

    /// <summary>
    /// Null until injection has run, which Register and Destroyed both allow for.
    /// </summary>
    [Inject] private readonly GameObjectLookupService? _lookupService = null;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly PetService _petService = null!;

    /// <summary>
    /// Triggers that wait for the end of a walk. LateUpdate takes one a frame, and only while
    /// IsMoving is false.
    /// </summary>
    private readonly Queue<int> _animationQueue = new();
    private readonly FighterWalk _walk = new();
    private readonly FighterEffects _effects;
    private readonly FighterWidget _widget;
    private readonly FighterDeath _death;
    private Recoil? _recoil;
    /// <summary>
    /// Null until Setup, and LateUpdate takes that as the sign that the figure is not in a battle
    /// yet.
    /// </summary>
    private CombatConfigurationModel? _config;
    private ParticipantResourceLink? _link;
    private Transform? _initialPosition;

    public ParticipantBehaviour() => (_effects, _widget, _death) = (new(this), new(this), new(this));

    [Transient] public CombatParticipant? Participant { get; set; }

    /// <summary>Where it stands between its attacks.</summary>
    [Transient] public Transform? BattleLocation { get; set; }

    /// <summary>An enemy's place from 0; -1 for the player, -2 for the partner, -3 for the pet.</summary>
    [Transient] public int PositionIndex { get; set; }

    [Transient] public Camera? CombatCamera { get; set; }

    [Transient] public SerializableDictionary<string, CombatBuffModel> ActiveBuffs { get; set; } = [];

    [Transient] public ParticipantAnimationStateHandler AnimationStateHandler { get; } = new();

    [Transient] public SoundSfxBase? SoundSfxBase { get; private set; }

    [Transient] public bool IsEntering { get; set; }

    [Transient] public bool IsMoving { get; set; }

    /// <summary>From the order to attack until the swing is over.</summary>
    [Transient] public bool IsAttacking { get; set; }

    [Transient] public bool IsReceivingDamage { get; set; }

    [Transient] public bool IsDead { get; set; }

    /// <summary>
    /// Turns true two seconds of game time after Die, because Report sets the clock of FighterDeath
    /// to zero and LateUpdate advances it. From then on others no longer walk around the body.
    /// </summary>
    public bool RemoveDeadBody => IsDead && _death.IsOver;

    public bool IsPlayerParty => IsPlayer || IsCoop || IsPet;

    public bool IsHumanoid => IsPlayer || IsCoop;

    /// <summary>
    /// IsAttacking is not among the conditions, so a fighter whose attack is queued but who is not
    /// walking still counts as able to act.
    /// </summary>
    public bool CanPerformAction => !(IsReceivingDamage || IsMoving || IsDead || IsEntering);

    /// <summary>
    /// Without a parent the figure is its own holder, so callers need no null check.
    /// </summary>
    public Transform Holder => Transform.Parent ?? Transform;

    private CombatParticipantStatusView? StatusView => _widget.View;

    private Recoil Recoil => _recoil ??= new(Transform);

    /// <summary>Where nobody else may run: a beast's nose, middle and tail.</summary>
    private IEnumerable<Vector3> Spine
    {
        get
        {
            // At scale 2 the nose and tail lie 0.7 * 2 = 1.4 from the middle. For humanoids and
            // pets the half is 0, and the three points fall together. The points are local to the
            // holder's parent, the space in which FighterWalk measures.
            float half = IsHumanoid || IsPet ? 0 : HalfSpine * Transform.LocalScale.X;
            var ahead = Holder.LocalRotation.Rotate(Vector3.UnitZ) * half;
            return [Holder.LocalPosition + ahead, Holder.LocalPosition, Holder.LocalPosition - ahead];
        }
    }

    [Inject]
    public void AfterInject()
    {
        // The constructor makes these helpers with new, so their own injected fields stay null
        // until this line. It has to come before anything that plays a sound, creates the widget
        // or reports a death.
        Array.ForEach<object>([_effects, _widget, _death], _instantiationService.ResolveObjectDependencies);
        Register();
    }

    public void Setup(CombatConfigurationModel config)
    {
        // Starts a battle with an empty queue and no attack or hit in progress. IsDead, IsMoving
        // and IsEntering keep their values.
        _config = config;
        _animationQueue.Clear();
        Recoil.Forget();
        IsAttacking = IsReceivingDamage = false;
        AnimationStateHandler.Setup(this, config);
        // Both begin as the fighter's own link. SetSoundSfx later replaces only SoundSfxBase,
        // while _link goes on supplying the dust and the widget's setup. For a monster the lookup
        // reads Participant, so that must be set before Setup.
        SoundSfxBase = _link = GetResLink();
        if (IsHumanoid)
            GetComponent<CharacterCustomizationController>()?.EnterCombatStance();
    }

    /// <summary>
    /// The first arm that matches wins, so the party flags go before the participant's type. A pet
    /// fighter with no pet equipped fails its guard and falls through to the later arms.
    /// </summary>
    public ParticipantResourceLink? GetResLink() => this switch
    {
        { IsPlayer: true } => _links.GetCharacterResourceLink(),
        { IsCoop: true } => _links.GetCoopResourceLink(),
        { IsPet: true } when _petService.GetEquippedPet() is { } pet => _links.Get<PetResourceLink>(pet.Type),
        { Participant: MonsterCombatParticipant monster } => _links.Get<ParticipantResourceLink>(monster.Type),
        _ => _links.GetDefaultResourceLink<ParticipantResourceLink>(),
    };

    public void SetInitialPosition(Transform position) => _initialPosition = position;

    public void AddHitTriggerCallback(Action callback) => AnimationStateHandler.HitCallback = callback;

    /// <summary>
    /// The action's clips stay in use for steps, hits, misses and cheers until the next call or the
    /// next Setup.
    /// </summary>
    public void SetSoundSfx(CombatActionResourceLink link) => SoundSfxBase = link;

    /// <summary>
    /// Needs Participant and an earlier Setup, since the widget is given the participant, the
    /// config and the link.
    /// </summary>
    public void SetParticipantStatusHud(GameObject hudContainer, GameObject template) =>
        _widget.Create(hudContainer, template).Setup(Participant!, _config!, _link!, IsPlayerParty);

    /// <param name="stopDistance">Without one, it walks all the way.</param>
    public void MoveToLocation(Transform? destination, float? stopDistance = null, bool moveBack = false)
    {
        // The query is lazy and runs inside FighterWalk.Start, which skips it if the fighter has
        // already arrived. It finds fighters through the holder's parent, so all holders must
        // share one. A body that has just fallen is still walked around.
        var bystanders = Holder.Parent!.GetComponentsInChildren<ParticipantBehaviour>()
            .Where(other => other != this && !other.RemoveDeadBody)
            .SelectMany(other => other.Spine);
        // Without a given distance the walk ends BattleLocationDistance short of the destination;
        // FighterWalk clamps either value to 0 to 4. A null destination counts as arrived, so the
        // walk ends in the next LateUpdate.
        _walk.Start(Holder, destination, stopDistance ?? _config!.BattleLocationDistance, _config!, bystanders);
        _effects.PlaySteps(SoundSfxBase?.CombatMoveClips);
        Fire(moveBack ? States.StrafeBack : States.Run);
        IsMoving = true;
        // An attack already waiting is what should follow the run. Only an empty queue gets Idle,
        // without which nothing would be fired to end the run on arrival.
        if (_animationQueue.Count == 0)
            _animationQueue.Enqueue(States.Idle);
    }

    public void ResetToIdle()
    {
        // The queue is emptied first, so that MoveToLocation finds it empty and adds Idle for the
        // arrival.
        IsAttacking = false;
        _animationQueue.Clear();
        MoveToLocation(_initialPosition);
    }

    /// <summary>Stays upright, whatever the height of the point.</summary>
    public void Face(Vector3 point)
    {
        Holder.LookAt(point with { Y = Holder.Position.Y });
        // The figure takes over the holder's rotation, which drops any turn of its own relative to
        // the holder.
        Transform.Rotation = Holder.Rotation;
    }

    public void Face(ParticipantBehaviour? other)
    {
        if (this.Exists() && other.Exists() && !IsDead)
            Face(other.Transform.Position);
    }

    public void QueMeleeAttack(ParticipantBehaviour target, CombatActionResourceLink link)
    {
        // The trigger waits while the fighter runs up; one that is immobile starts no walk, so
        // LateUpdate can fire it straight away. With a hit distance of 1.5, an offset of 0.5 and a
        // target of scale 2, the walk stops 1.5 + 0.5 + 2 - 1 = 3 short. A target of scale 1 adds
        // nothing.
        QueueAttack(States.MeleeAttack, link);

        // A larger target is struck from farther away.
        if (!IsImmobile)
            MoveToLocation(target.Holder, link.HitAnimationDistance + AttackDistanceOffset + target.Transform.LocalScale.X - 1);
    }

    public void QueRangedAttack(ParticipantBehaviour target, CombatActionResourceLink link) =>
        QueueAttack(Animator.IdOf(link.ParticipantAnimation), link);

    public void StartAnimation(int state, float normalizedTime) =>
        GetComponent<Animator>()?.Play(state, layer: -1, normalizedTime);

    /// <summary>
    /// Arriving does not end the sound of steps, as Walk only clears IsMoving. It ends with this
    /// call.
    /// </summary>
    public void StopMovementSfx() => _effects.StopSteps();

    public void PlayReceiveDamage(int value, CombatActionResourceLink link, bool critical)
    {
        if (!ShowBattleHud())
            return;

        // The body reacts at once, but the number, flash and recoil wait for the action's
        // HitEffectsDelay.
        AfterHitDelay(link, () => ShowDamage(value, link, critical));
        Fire(States.ReceiveDamage);
    }

    public void PlayHeal(int value, CombatActionResourceLink link)
    {
        if (!ShowBattleHud())
            return;

        _effects.Spawn(link.DamageParticle);
        // Math.Abs makes the sign of the value irrelevant: 20 and -20 both show as +20.
        StatusView!.AppendInfoText($"+{Math.Abs(value)}", ColorType.Positive, StatusView.HealSprite);
    }

    public void PlayReceiveBuff(BuffDefinition buff, CombatActionResourceLink link)
    {
        if (!ShowBattleHud())
            return;

        // The buff goes into the participant's model as well as the widget. PlayReceiveStance
        // touches only the widget.
        _buffService.AddOrReplaceBuff(Participant!.Model, buff);
        StatusView!.AddBuff(buff);
        ShowBuffImpact(link, buff.Category);
    }

    public void PlayReceiveStance(StanceDefinition stance, CombatActionResourceLink link)
    {
        if (!ShowBattleHud())
            return;

        ShowBuffImpact(link, stance.Category);
        StatusView!.AddStance(stance);
    }

    /// <summary>The rules have ended them already, and may have left some.</summary>
    public void PlayClearBuffs()
    {
        if (ShowBattleHud())
            StatusView!.ClearBuffs(showText: true);
    }

    /// <inheritdoc cref="PlayClearBuffs"/>
    public void PlayClearStances() => StatusView?.ClearStances(showText: true);

    public void PlayReceiveInitiative(int value)
    {
        if (!ShowBattleHud())
            return;

        // The sign is written by hand before the absolute value: -3 gives "-3" with the losing
        // icon, and 0 gives "+0" with the gaining one.
        var icon = value < 0 ? StatusView!.InitiativeLoseSprite : StatusView!.InitiativeGainSprite;
        StatusView.AppendInfoText($"{(value < 0 ? "-" : "+")}{Math.Abs(value)}", ColorType.Initiative, icon);
    }

    public void PlayBlock()
    {
        // The guard's sound and gesture play even without a widget; only the note depends on one.
        PlayGuard();
        ShowNote("Combat.Blocked", StatusView?.BlockSprite);
    }

    /// <summary>The gesture alone, where there was no blow.</summary>
    public void PlayGuard()
    {
        _effects.PlaySfx(SoundSfxBase?.CombatMissClips);
        Fire(States.Block);
    }

    public void PlayMiss()
    {
        if (!ShowBattleHud())
            return;

        _effects.PlaySfx(SoundSfxBase?.CombatMissClips);
        Fire(States.Dodge);
        ShowNote("Combat.Dodged", StatusView!.DodgeSprite);
    }

    public virtual void PlayResisted() => ShowNote("Combat.Resisted", StatusView?.BuffsClearedSprite);

    public void PlayWin(bool playSound)
    {
        Cheer(playSound ? SoundSfxBase?.CombatVictoryClips : null);
        GetComponent<CharacterCustomizationController>()?.GetPet().OrNull()?.PlayHappyAnimation();
    }

    public void PlayTaunt() => Cheer(SoundSfxBase?.CombatNotifyClips);

    public void Die(bool afterDeathAction)
    {
        // A second call ends here, so the death is reported once and the battle's end is not
        // checked again for the same fall.
        if (IsDead)
            return;

        // The player keeps the widget, and FighterDeath.Step lets a body sink only when its widget
        // is gone.
        if (!IsPlayer)
        {
            RemoveHud();
            ShedEffects();
            StatusView?.EndThreat();
        }

        _death.Report();
        _effects.PlaySfx(SoundSfxBase?.CombatDefeatClips);
        _animationQueue.Clear();
        // Goes straight to the handler and not through Fire, which ignores triggers once IsDead is
        // set.
        AnimationStateHandler.InstantDeath();
        // Set before the message goes out, so that whoever handles CheckForBattleEnd already finds
        // this fighter dead.
        IsDead = true;
        if (afterDeathAction)
            _messageBroker.Pub(new CheckForBattleEnd());
    }

    /// <summary>Once the last floating texts have had their time.</summary>
    public void RemoveHud()
    {
        // Before Setup there are no durations to wait for, and SetParticipantStatusHud cannot have
        // made a widget.
        if (_config is not null)
            _widget.RemoveAfter(_config.AnimateTextDuration + _config.AnimateTextPauseDuration);
    }

    /// <returns>Whether there is a widget to show.</returns>
    public bool ShowBattleHud() => _widget.Show();

    /// <summary>No clock runs after the battle that would end them, and over the fallen they would hang in the air.</summary>
    public void ShedEffects() => StatusView?.RemoveFromFigure();

    public void HideBattleHud() => _widget.Hide();

    public void MarkSelected() => StatusView?.Select();

    public void MarkDeselected() => StatusView?.Deselect();

    public void ShowCritQuicktime() => StatusView?.ShowCrit();

    public void ShowDodgeQuicktime() => StatusView?.ShowDodge();

    public void ResetQuicktimeButtons() => StatusView?.ResetQuicktimeButtons();

    public void PlayMissedChance()
    {
        _effects.PlaySfx(SfxConstants.SfxResource.CombatActionFail);
        _widget.Note("Combat.TooLate", icon: null);
    }

    public void UpdateHp() => StatusView?.UpdateHp();

    /// <summary>
    /// Call it while the figure still has its parent on the stage, because that parent is what gets
    /// noted.
    /// </summary>
    internal void LeaveStage() => _death.NoteMarker();

    protected override void Enabled()
    {
        // A dead figure that is switched on again bursts and is destroyed a frame later. A living
        // one registers itself anew.
        if (IsDead)
            StartRoutine(_death.Vanish());
        else
            Register();
    }

    /// <summary>Late, so that it follows what the battle has ordered in the same frame.</summary>
    protected override void LateUpdate()
    {
        if (_config is null)
            return;

        // The widget and the recoil come before the check for death, so the last floating texts
        // still follow a fallen fighter.
        _widget.Follow();
        Recoil.Step(World.Clock.DeltaTime);
        if (IsDead)
        {
            _death.Step(_widget.IsThere);
            return;
        }

        if (IsMoving)
            Walk();

        // Checked after Walk, so the waiting trigger fires in the very frame in which the arrival
        // is noticed. With Idle and Win queued, Idle fires in that frame and Win in the next.
        if (!IsMoving && _animationQueue.TryDequeue(out int trigger))
            Fire(trigger);

        StatusView?.UpdateInitiative();
    }

    protected override void Destroyed()
    {
        // Without the lookup service injection never ran, so the effects have no pooling service
        // to release to and nothing was registered.
        if (_lookupService is null)
            return;

        _effects.Release();
        if (IsPlayer)
            _lookupService.RemovePlayer(GameObject.InstanceId);

        if (IsCoop)
            _lookupService.RemoveCoop(GameObject.InstanceId);

        // The flag does not tell whose pet this is, so the id is taken out of both lookups.
        if (IsPet)
        {
            _lookupService.RemovePet(GameObject.InstanceId);
            _lookupService.RemoveCoopPet(GameObject.InstanceId);
        }
    }

    /// <summary>
    /// Called from both AfterInject and Enabled, whichever comes first. If the figure is enabled
    /// before injection the service is still null and nothing happens, and AfterInject then makes
    /// up for it.
    /// </summary>
    private void Register()
    {
        if (IsPlayer)
            _lookupService?.SetPlayer(GameObject);

        if (IsCoop)
            _lookupService?.SetCoop(GameObject);
    }

    /// <summary>The dead stay down.</summary>
    private void Fire(int trigger)
    {
        if (!IsDead)
            AnimationStateHandler.SetTrigger(trigger);
    }

    private void QueueAttack(int trigger, CombatActionResourceLink link)
    {
        IsAttacking = true;
        AnimationStateHandler.SetFloat(States.AttackNumber, link.AttackNumber);
        // Drops whatever was waiting, such as an Idle or a cheer, so that the attack is next.
        _animationQueue.Clear();
        _animationQueue.Enqueue(trigger);
    }

    /// <summary>A cheer waits for the end of a walk, and never cuts into an attack.</summary>
    private void Cheer(AudioClip[]? clips)
    {
        // The sound plays even during an attack; only the animation is held back. A filled queue
        // means that a walk or another trigger is still pending, and Win lines up behind it.
        _effects.PlaySfx(clips);
        if (IsAttacking)
            return;

        if (_animationQueue.Count > 0)
            _animationQueue.Enqueue(States.Win);
        else
            Fire(States.Win);
    }

    private void Walk()
    {
        // Arrival is tested before the step, so the step that reaches the goal still leaves
        // IsMoving set until the next frame. An immobile fighter likewise jumps in one frame and
        // arrives in the next.
        if (_walk.HasArrived)
        {
            IsMoving = false;
            // During an entrance the handler is told here that the run has ended, as arrival and
            // not the animation's length decides that.
            if (IsEntering)
                AnimationStateHandler.AnimationStateEndedCallback(States.Run);
        }
        else if (_walk.Step(IsImmobile))
        {
            _effects.RaiseDust(_link?.MoveDustPrefab);
        }
    }

    private void ShowDamage(int value, CombatActionResourceLink link, bool critical)
    {
        ShowImpact(critical ? link.CriticalDamageParticle : link.DamageParticle);
        GetComponent<HitFlash>()?.Flash();
        if (!IsImmobile)
            Recoil.Begin();

        _messageBroker.Pub(new TimeManagerHitStop());
        _messageBroker.Pub(new CombatManagerCameraShake());
        // Asked again, because the widget may have gone during the hit delay. The effect, hit stop
        // and camera shake do not depend on it.
        if (ShowBattleHud())
        {
            StatusView!.AppendInfoText(
                $"{value}", ColorType.Negative, StatusView.DamageSprite, critical ? FontSize.Huge : FontSize.Medium);
        }
    }

    /// <summary>Only harm makes a fighter cry out. What helps has the sound of its action.</summary>
    private void ShowBuffImpact(CombatActionResourceLink link, BuffCategory category) =>
        AfterHitDelay(link, category == BuffCategory.Debuff
            ? () => ShowImpact(link.CriticalDamageParticle)
            : () => _effects.Spawn(link.BlockParticle));

    private void ShowImpact(GameObject? effect)
    {
        _effects.Spawn(effect);
        _effects.PlaySfx(SoundSfxBase?.CombatReceiveDamageClips);
    }

    private void ShowNote(string textKey, Sprite? icon)
    {
        if (ShowBattleHud())
            _widget.Note(textKey, icon);
    }

    private void AfterHitDelay(CombatActionResourceLink link, Action show)
    {
        // The routine runs on the shared provider and not on this component, so the figure may be
        // destroyed or switched off before the delay is over. That is why both are checked before
        // anything is shown, existence first.
        _coroutineProvider.StartCoroutine(Delayed());

        IEnumerator<Wait> Delayed()
        {
            yield return Wait.Seconds(link.HitEffectsDelay);
            if (this.Exists() && GameObject.ActiveInHierarchy)
                show();
        }
    }
}
