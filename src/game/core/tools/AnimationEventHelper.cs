namespace ORV.Helpers;

/// <summary>Lets an event of an animation clip call whatever the designer has wired to it.</summary>
public sealed class AnimationEventHelper : Component
{
    public Signal OnAnimationEventTriggered { get; } = new();

    public void AnimationEventTriggered() => OnAnimationEventTriggered.Invoke();
}
