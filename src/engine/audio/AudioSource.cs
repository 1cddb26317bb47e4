namespace SceneEngine;

/// <summary>Plays one clip, and any number of one-shots over it, in real time. Switching it off silences it.</summary>
public sealed class AudioSource : Component
{
    private readonly List<Voice> _voices = [];
    private Voice? _spare;

    public AudioClip? Clip { get; set; }

    public float Volume { get; set; } = 1;

    public float Pitch { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>A muted source goes on playing, unheard.</summary>
    public bool IsMuted { get; set; }

    public bool PlaysWhenEnabled { get; set; }

    /// <summary>Seconds over which the clip comes in and goes out. One-shots start and end at once.</summary>
    public float Fade { get; set; }

    /// <summary>
    /// Metres from the main camera's line of sight at which it falls silent; it fades over the outer half. 0 is heard everywhere.
    /// </summary>
    public float Reach { get; set; }

    /// <summary>The share of its volume that the distance leaves.</summary>
    public float Audibility
    {
        get
        {
            if (Reach <= 0 || World.Rendering.MainCamera?.Transform is not { } eye)
                return 1;
            return Maths.InverseLerp(Reach, Reach / 2, Vector3.Cross(Transform.Position - eye.Position, eye.Forward).Length());
        }
    }

    /// <summary>Whether the clip or any one-shot is still running, and not just fading out.</summary>
    public bool IsPlaying => _voices.Exists(static voice => !voice.IsLeaving);

    /// <summary>How far the clip has played, in seconds.</summary>
    public float Position => _voices.Find(static voice => voice is { IsOneShot: false, IsLeaving: false })?.Position ?? 0;

    /// <summary>Starts <see cref="Clip"/> at that second, in place of the one that plays; one-shots go on.</summary>
    public void Play(float from = 0)
    {
        FadeOut();
        Start(Clip, isOneShot: false, from: from);
    }

    public void PlayOneShot(AudioClip? clip, float volume = 1, float pitch = 1) =>
        Start(clip, isOneShot: true, volume, pitch);

    /// <summary>Ends the clip and all one-shots.</summary>
    public void Stop()
    {
        End(static voice => voice.IsOneShot);
        FadeOut();
    }

    protected override void Enabled()
    {
        if (PlaysWhenEnabled)
            Play();
    }

    protected override void Update()
    {
        foreach (var voice in _voices)
            voice.Advance(World.Clock.RealDeltaTime);
        End(static voice => voice.HasRunOut);
    }

    /// <summary>At once: nothing would lead a fade to its end.</summary>
    protected override void Disabled() => End(static _ => true);

    private void FadeOut()
    {
        foreach (var voice in _voices)
        {
            if (!voice.IsOneShot)
                voice.Leave(Fade);
        }
        End(static voice => voice.HasRunOut);
    }

    private void Start(AudioClip? clip, bool isOneShot, float volume = 1, float pitch = 1, float from = 0)
    {
        if (!clip.Exists() || !IsActiveAndEnabled)
            return;

        var voice = _spare ?? new Voice(this);
        _spare = null;
        voice.Begin(clip, isOneShot, volume, pitch, from, isOneShot ? 0 : Fade);
        _voices.Add(voice);
        World.Voices.Add(voice);
    }

    private void End(Predicate<Voice> which)
    {
        for (int i = _voices.Count - 1; i >= 0; i--)
        {
            if (!which(_voices[i]))
                continue;
            _spare = _voices[i];
            World.Voices.Remove(_spare);
            _voices.RemoveAt(i);
        }
    }
}
