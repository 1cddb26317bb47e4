namespace SceneEngine;

/// <summary>One playing of a clip. The window keeps a sound running for every voice of the world.</summary>
internal sealed class Voice(AudioSource source)
{
    private float _volume;
    private float _position;
    private bool _hasBegun;

    public AudioClip Clip { get; private set; } = null!;

    public bool IsOneShot { get; private set; }

    /// <summary>How often it has begun. An ended voice is used again, so that footsteps make no garbage.</summary>
    public int Take { get; private set; }

    public float Volume => source.IsMuted ? 0 : Math.Clamp(source.Volume * source.Audibility * _volume, 0, 1);

    public float Pitch => source.Pitch;

    public bool Loops => source.Loops && !IsOneShot;

    public bool HasRunOut => _position >= Clip.Length;

    public void Begin(AudioClip clip, float volume, bool isOneShot)
    {
        (Clip, _volume, IsOneShot, _position, _hasBegun) = (clip, volume, isOneShot, 0, false);
        Take++;
    }

    /// <summary>The first frame does not count: its time had passed before the voice began.</summary>
    public void Advance(float seconds)
    {
        _position += _hasBegun ? seconds * Pitch : 0;
        _hasBegun = true;
        if (Loops)
            _position %= Clip.Length;
    }
}
