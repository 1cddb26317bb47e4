using ORV.Combat;
using static ORV.Controller.CharacterCustomizationController;

namespace ORV.Controller;

/// <summary>Drives the animators of a person's parts alike, and keeps requests back until all of them can listen.</summary>
internal sealed class BodyAnimation(CharacterCustomizationController character)
{
    private readonly List<AnimationStateChangeDescriptor> _pending = [];
    private readonly Dictionary<int, bool> _bools = [];
    private bool _isWaiting;

    private Animator? Master => character.BodyPartAnimators is [var first, ..] ? first.OrNull() : null;

    private AnimationClipCallbackHelper? ClipHelper => Master?.GetComponent<AnimationClipCallbackHelper>();

    public bool AreAnimatorsInitialized() =>
        !character.IsUpdateRunning
        && Array.TrueForAll(character.BodyPartAnimators, static animator => animator.Exists() && animator.IsInitialised);

    /// <summary>Of the requests that wait, only the latest for each parameter is kept, and only the latest trigger.</summary>
    public AnimationClipCallbackHelper? ApplyOrEnqueue(AnimationStateChangeDescriptor change)
    {
        if (!Enum.IsDefined(change.Type))
            throw new ArgumentOutOfRangeException(nameof(change), change.Type, null);

        if (AreAnimatorsInitialized())
        {
            // What still waits is older, and must not overrule this later in the frame.
            ApplyPending();
            Apply(change);
        }
        else
        {
            Enqueue(change);
        }
        return ClipHelper;
    }

    public void SetCombatStance(bool inCombat)
    {
        foreach (var animator in character.BodyPartAnimators)
        {
            animator.OrNull()?.SetLayerWeight(CarryWeaponAnimatorLayer, inCombat ? 1 : 0);
            animator.OrNull()?.SetLayerWeight(HungerAnimatorLayer, inCombat ? 0 : 1);
        }
        character.SetFloat(CharacterAnimationStates.CombatMode, inCombat ? 1 : 0);
    }

    /// <summary>An animator forgets all when it is switched off, but who was hungry or asleep before a battle still is.</summary>
    public void RestoreBools()
    {
        foreach (var animator in character.BodyPartAnimators)
        {
            foreach (var (parameter, value) in _bools)
                animator.OrNull()?.SetBool(parameter, value);
        }
    }

    /// <summary>Brings the other parts to where the first one is.</summary>
    public void SyncronizeAnimatorControllers()
    {
        if (Master is not { IsInitialised: true } master)
            return;

        foreach (var follower in character.BodyPartAnimators.Skip(1).OfType<Animator>())
        {
            foreach (var parameter in master.Parameters.Where(parameter => parameter.Kind != AnimatorParameterKind.Trigger))
                follower.SetFloat(parameter.Id, master.GetFloat(parameter.Id));

            for (int layer = 0; layer < master.LayerCount; layer++)
            {
                follower.SetLayerWeight(layer, master.GetLayerWeight(layer));
                if (master.GetLayerName(layer) != AnimatorSyncLayer && master.GetCurrentState(layer) is { } state)
                    follower.Play(state.Id, layer, master.GetNormalizedTime(layer));
            }
        }
    }

    private void Enqueue(AnimationStateChangeDescriptor change)
    {
        _pending.RemoveAll(older => older.Type == change.Type
            && (change.Type == AnimationStateTriggerType.Trigger || older.TargetState == change.TargetState));
        _pending.Add(change);
        if (!_isWaiting && character.Exists())
            character.Run(SetWhenAnimatorsAreReady());
    }

    private IEnumerator<Wait> SetWhenAnimatorsAreReady()
    {
        _isWaiting = true;
        while (!AreAnimatorsInitialized())
            yield return Wait.NextFrame;
        _isWaiting = false;
        ApplyPending();
    }

    private void ApplyPending()
    {
        foreach (var change in _pending)
            Apply(change);
        _pending.Clear();
    }

    private void Apply(AnimationStateChangeDescriptor change)
    {
        foreach (var animator in character.BodyPartAnimators)
        {
            if (change.Type == AnimationStateTriggerType.Bool)
                animator!.SetBool(change.TargetState, change.BoolValue);
            else if (change.Type == AnimationStateTriggerType.Float)
                animator!.SetFloat(change.TargetState, change.FloatValue);
            else
                animator!.SetTrigger(change.TargetState);
        }

        if (change.Type == AnimationStateTriggerType.Bool)
            _bools[change.TargetState] = change.BoolValue;
        if (change.AnimationStateEndedCallback is { } callback)
            ClipHelper?.AnimationStateEndedCallback = callback;
    }
}
