namespace SceneEngine;

/// <summary>One playing of a clip. The window keeps a sound running for every voice of the world.</summary>
internal sealed class Voice(AudioSource source, AudioClip clip, float volume, bool isOneShot)
{
    private float _position;
    private bool _hasBegun;

    public AudioClip Clip => clip;

    public bool IsOneShot => isOneShot;

    public float Volume => source.IsMuted ? 0 : Math.Clamp(source.Volume * source.Audibility * volume, 0, 1);

    public float Pitch => source.Pitch;

    public bool Loops => source.Loops && !isOneShot;

    public bool HasRunOut => _position >= clip.Length;

    /// <summary>The first frame does not count: its time had passed before the voice began.</summary>
    public void Advance(float seconds)
    {
        _position += _hasBegun ? seconds * Pitch : 0;
        _hasBegun = true;
        if (Loops)
            _position %= clip.Length;
    }
}
