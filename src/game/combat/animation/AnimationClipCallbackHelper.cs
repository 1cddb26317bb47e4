/*
 * Each method calls the delegate in its slot and does nothing while the slot is empty.
 * StatePublisher reports state changes through here, and ParticipantAnimationStateHandler listens.
 * A slot is a plain property, so assigning it replaces the earlier listener.
 */
namespace ORV.Combat;

/// <summary>Sits beside an animator and passes its state reports and clip events on to whoever has filled a slot.</summary>
public sealed class AnimationClipCallbackHelper : Component
{
    public Action<int>? AnimationStateStartedCallback { get; set; }

    public Action<int>? AnimationStateEndedCallback { get; set; }

    public Action<string>? AnimationEventTriggerCallback { get; set; }

    public Action? AnimationEndedCallback { get; set; }

    /// <summary>
    /// A clip may fire this more than once, as the handler that ParticipantAnimationStateHandler
    /// puts here lets one blow through per attack.
    /// </summary>
    public Action? HitAnimationCallback { get; set; }

    public Action? DeathDropWeaponcallback { get; set; }

    public void AnimationStateStarted(int stateId) => AnimationStateStartedCallback?.Invoke(stateId);

    public void AnimationStateEnded(int stateId) => AnimationStateEndedCallback?.Invoke(stateId);

    public void AnimationEventTriggered(string eventId) => AnimationEventTriggerCallback?.Invoke(eventId);

    public void AnimationCompleted() => AnimationEndedCallback?.Invoke();

    public void HitAnimationTrigger() => HitAnimationCallback?.Invoke();

    public void DeathDropWeapon() => DeathDropWeaponcallback?.Invoke();
}
