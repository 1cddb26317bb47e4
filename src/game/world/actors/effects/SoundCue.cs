namespace ORV.Fx;

/// <summary>Lets the events of an animator play a sound effect.</summary>
public sealed class SoundCue : Component
{
    public AudioClip? Clip;

    [Inject] private readonly AudioService _audioService = null!;

    public void PlaySound() => _audioService.PlaySfx(Clip);
}
