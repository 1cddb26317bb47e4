/*
 * Orders go out to all animators of the fighter, while reports come back from the first alone,
 * through the AnimationClipCallbackHelper beside it. The two report methods drop repeats and
 * reports from a disabled fighter, handle the attack's own consequences and then call the
 * listener. Setup must run before anything else reports, and it starts the memory of earlier
 * reports afresh. An attack runs from the fighter's IsAttacking through HitTriggered to
 * FinishAttack, and _hitTriggered keeps its blow to one.
 */
using ORV.Controller;
using static ORV.Combat.CharacterAnimationStates;

namespace ORV.Combat;

/// <summary>Drives all animators of one fighter alike, and passes each report of the first on to the battle once.</summary>
public sealed class ParticipantAnimationStateHandler
{
    private ParticipantBehaviour _fighter = null!;
    private CombatConfigurationModel _config = null!;
    private Action<int, ParticipantBehaviour>? _startedProxy;
    private int _previousStarted;
    private int _previousEnded;
    private bool _hitTriggered;

    /// <summary>Runs once in each attack, when the blow lands.</summary>
    public Action? HitCallback { get; set; }

    public Action<int, ParticipantBehaviour>? AnimationStateEndedCallbackProxy { get; set; }

    /// <summary>A person has one for each part of the body.</summary>
    private IEnumerable<Animator> Animators =>
        (_fighter.GetComponent<CharacterCustomizationController>()?.BodyPartAnimators ?? [_fighter.GetComponent<Animator>()])
        .OfType<Animator>();

    public void Setup(ParticipantBehaviour fighter, CombatConfigurationModel config)
    {
        // Has to come first, because Animators reads the fighter stored here.
        CacheInjections(fighter, config);
        (_previousStarted, _previousEnded, _hitTriggered) = (0, 0, false);
        if (Animators.FirstOrDefault() is not { } first)
            return;

        // An existing helper is reused, so a second Setup replaces the listeners instead of
        // doubling the reports.
        var reports = first.GetComponent<AnimationClipCallbackHelper>()
            ?? first.GameObject.AddComponent<AnimationClipCallbackHelper>();
        reports.HitAnimationCallback = HitTriggered;
        reports.AnimationStateStartedCallback = AnimationStateStartedCallback;
        reports.AnimationStateEndedCallback = AnimationStateEndedCallback;
        SetFloat(CombatMode, 1);
    }

    public void CacheInjections(ParticipantBehaviour fighter, CombatConfigurationModel config) =>
        (_fighter, _config) = (fighter, config);

    /// <summary>First takes back the waiting triggers that this one makes pointless.</summary>
    public void SetTrigger(int id)
    {
        // A trigger waits until its state change happens. One left over from before could make a
        // dying figure run or swing, so Die withdraws four of them; Idle withdraws none.
        ReadOnlySpan<int> outdated =
            id == MeleeAttack ? [Run]
            : id == Run ? [Idle]
            : id == Die ? [StrafeBack, MeleeAttack, Run, Idle]
            : id == Win ? [Die]
            : [];
        foreach (int trigger in outdated)
            ResetTrigger(trigger);

        Each(animator => animator.SetTrigger(id));
    }

    public void ResetTrigger(int id) => Each(animator => animator.ResetTrigger(id));

    public void SetFloat(int id, float value) => Each(animator => animator.SetFloat(id, value));

    /// <summary>
    /// Unlike SetTrigger(Die), this leaves waiting triggers in place.
    /// </summary>
    public void InstantDeath() => Each(animator => animator.SetTrigger(Die));

    public void AddAnimationStartedCallback(Action<int, ParticipantBehaviour> callback) => _startedProxy = callback;

    public void AddAnimationEndedCallback(Action<int, ParticipantBehaviour> callback) =>
        AnimationStateEndedCallbackProxy = callback;

    public void AnimationStateStartedCallback(int state)
    {
        // Only repeats in a row are dropped: Run, Run, Idle, Run is passed on as Run, Idle, Run. A
        // report from a disabled fighter is not remembered, so the same state can still get
        // through later.
        if (state == _previousStarted || !_fighter.IsEnabled)
            return;

        _previousStarted = state;
        if (IsAttack(state) && _fighter.IsPlayerParty)
            _fighter.HideBattleHud();

        _startedProxy?.Invoke(state, _fighter);
    }

    public void AnimationStateEndedCallback(int state)
    {
        if (state == _previousEnded || !_fighter.IsEnabled)
            return;

        _previousEnded = state;
        // Comes before the flag is cleared below, or HitTriggered would let a blow that has landed
        // land again. It also precedes the listener, which may end the turn.
        if (IsAttack(state) && _fighter.IsAttacking)
            FinishAttack(walksBack: state == MeleeAttack);

        if (IsAttack(state))
        {
            _hitTriggered = false;
            _fighter.ShowBattleHud();
        }

        AnimationStateEndedCallbackProxy?.Invoke(state, _fighter);
    }

    public void HitTriggered()
    {
        if (_hitTriggered || !_fighter.IsAttacking)
            return;

        _hitTriggered = true;
        HitCallback?.Invoke();
    }

    private static bool IsAttack(int state) => state == MeleeAttack || state == RangedAttack;

    /// <summary>
    /// The animators are looked up anew for each order, so changed body parts are included. Once
    /// the figure is gone, nothing happens.
    /// </summary>
    private void Each(Action<Animator> order)
    {
        foreach (var animator in _fighter.Exists() ? Animators : [])
            order(animator);
    }

    private void FinishAttack(bool walksBack)
    {
        // A swing that was cut short lands all the same: the rules have settled it already.
        HitTriggered();
        // Cleared only after HitTriggered, which ignores a fighter that is not attacking. A ranged
        // attacker has not left its place, and a dead one stays where it fell, so neither walks
        // back.
        _fighter.IsAttacking = false;
        if (walksBack && !_fighter.IsDead)
            _fighter.MoveToLocation(_fighter.BattleLocation, _config.BattleLocationDistance, moveBack: true);
    }
}
