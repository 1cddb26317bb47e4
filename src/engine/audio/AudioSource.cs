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

    /// <summary>Whether the clip or any one-shot is still running.</summary>
    public bool IsPlaying => _voices.Count > 0;

    /// <summary>Starts <see cref="Clip"/> from its beginning; one-shots go on.</summary>
    public void Play()
    {
        End(static voice => !voice.IsOneShot);
        Start(Clip, 1, isOneShot: false);
    }

    public void PlayOneShot(AudioClip? clip, float volume = 1) => Start(clip, volume, isOneShot: true);

    /// <summary>Ends the clip and all one-shots.</summary>
    public void Stop() => End(static _ => true);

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

    protected override void Disabled() => Stop();

    private void Start(AudioClip? clip, float volume, bool isOneShot)
    {
        if (!clip.Exists() || !IsActiveAndEnabled)
            return;

        var voice = _spare ?? new Voice(this);
        _spare = null;
        voice.Begin(clip, volume, isOneShot);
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
