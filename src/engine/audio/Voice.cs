namespace SceneEngine;

/// <summary>One playing of a clip. The window keeps a sound running for every voice of the world.</summary>
internal sealed class Voice(AudioSource source)
{
    private float _volume;
    private float _pitch;
    private bool _hasBegun;

    /// <summary>The share of its volume that a fade leaves, and what is added to that each second.</summary>
    private float _presence;
    private float _fading;

    public AudioClip Clip { get; private set; } = null!;

    public bool IsOneShot { get; private set; }

    /// <summary>In seconds.</summary>
    public float Position { get; private set; }

    /// <summary>Whether it is on its way out.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>How often it has begun. An ended voice is used again, so that footsteps make no garbage.</summary>
    public int Take { get; private set; }

    public float Volume => source.IsMuted ? 0 : Math.Clamp(source.Volume * source.Audibility * _volume * _presence, 0, 1);

    public float Pitch => source.Pitch * _pitch;

    public bool Loops => source.Loops && !IsOneShot;

    public bool HasRunOut => Position >= Clip.Length || (IsLeaving && _presence == 0);

    public void Begin(AudioClip clip, bool isOneShot, float volume, float pitch, float from, float fade)
    {
        (Clip, IsOneShot, _volume, _pitch) = (clip, isOneShot, volume, pitch);
        (Position, _hasBegun, IsLeaving) = (from % clip.Length, false, false);
        (_presence, _fading) = fade > 0 ? (0, 1 / fade) : (1, 0);
        Take++;
    }

    /// <summary>Lets it fade out; without any seconds it has run out at once.</summary>
    public void Leave(float fade)
    {
        IsLeaving = true;
        (_presence, _fading) = fade > 0 ? (_presence, -1 / fade) : (0, 0);
    }

    /// <summary>The first frame does not count: its time had passed before the voice began.</summary>
    public void Advance(float seconds)
    {
        if (_hasBegun)
        {
            Position += seconds * Pitch;
            _presence = Maths.Clamp01(_presence + seconds * _fading);
        }
        _hasBegun = true;
        if (Loops)
            Position %= Clip.Length;
    }
}
