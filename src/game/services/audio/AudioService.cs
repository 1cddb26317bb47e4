using ORV.Helpers;

namespace ORV.Services;

/// <summary>Plays all sound of the game: effects on eight sources in turn, music and ambient on one each.</summary>
/// <remarks>It stays silent until the saved settings have loaded, since they say what is muted.</remarks>
public class AudioService : Component
{
    /// <summary>What <see cref="PlaySfx"/> answers when it started nothing.</summary>
    public const int NoSource = -1;

    private const string SfxSourceName = "sfxSource";
    private const int SfxSourceCount = 8;
    private const float SfxVolume = 0.5f;
    private const float AmbientVolume = 0.1f;
    private const float MusicVolume = 0.6f;

    /// <summary>Over which one piece of music or ambient sound gives way to the next.</summary>
    private const float FadeSeconds = 0.5f;

    // In real seconds, so that a button in a paused game clicks more than once.
    private const double RepeatThreshold = 0.1;

    private readonly List<AudioSource> _sfxSources = [];
    private readonly TakePicker _takes = new();

    /// <summary>Where each piece of music was interrupted. By name, since a clip may be unloaded and read again.</summary>
    private readonly Dictionary<string, float> _interruptions = [];
    private ORVMessageBroker _messageBroker = null!;
    private ModelCache _modelCache = null!;
    private ConfigurationService _configurationService = null!;
    private ResourceLinkingService _resourceLinkingService = null!;
    private AudioSource? _musicSource;
    private AudioClip? _interruptedMusic;
    private AudioSource? _ambientSource;
    private int _currentSfxSource;
    private AudioClip? _lastClip;
    private double _lastSfxTimestamp;

    /// <summary>Whether the settings have loaded; until then nothing plays.</summary>
    public bool IsReady => _sfxSources.Count > 0;

    private SettingsConfigurationModel Settings => _modelCache.Get<SettingsConfigurationModel>();

    [Inject]
    public void AfterInject(
        ORVMessageBroker messageBroker,
        ModelCache modelCache,
        ConfigurationService configurationService,
        ResourceLinkingService resourceLinkingService)
    {
        _messageBroker = messageBroker;
        _modelCache = modelCache;
        _configurationService = configurationService;
        _resourceLinkingService = resourceLinkingService;
        messageBroker.Sub<ConfigurationServiceLoaded>(SettingsLoaded);
    }

    /// <summary>Plays over whatever the next source still plays, and answers its index for <see cref="StopSfx"/>.</summary>
    public int PlaySfx(AudioClip? clip) => Start(clip, pitch: 1);

    /// <summary>Plays one of several takes of a sound that is heard often, never quite as it was the last time.</summary>
    public int PlayTakeOf(IReadOnlyList<AudioClip>? takes) => Start(_takes.Pick(takes), _takes.PickPitch());

    public void StopSfx(int sfxSource) => _sfxSources.ElementAtOrDefault(sfxSource)?.Stop();

    public virtual void PlaySfxFromUiResourceLink(SfxConstants.SfxResource identifier) =>
        _resourceLinkingService.GetInCoroutine<SfxResourceLink>(identifier.ToString(), link => PlaySfx(link?.AudioClip));

    /// <summary>
    /// Music that is playing already goes on without starting again, and a piece that was interrupted goes on from there.
    /// </summary>
    public void PlayMusic(AudioClip? clip)
    {
        if (!_musicSource.Exists() || (_musicSource.Clip == clip && _musicSource.IsPlaying))
            return;

        RememberMusic(_musicSource);
        _interruptedMusic = _musicSource.Clip;
        _musicSource.Clip = clip;
        _musicSource.Play(from: clip.Exists() ? _interruptions.GetValueOrDefault(clip.Name) : 0);
    }

    /// <summary>Goes back to the piece before the present one.</summary>
    public void ResumeMusic()
    {
        if (_interruptedMusic.Exists())
            PlayMusic(_interruptedMusic);
    }

    /// <summary>Answers the clip that was set, for whoever wants to play it again later.</summary>
    public AudioClip? StopMusic()
    {
        if (!_musicSource.Exists())
            return null;

        RememberMusic(_musicSource);
        _musicSource.Stop();
        return _musicSource.Clip;
    }

    /// <summary>Like music, it goes on if it is playing already.</summary>
    public void PlayAmbient(AudioClip? clip)
    {
        if (!clip.Exists() || !_ambientSource.Exists() || (_ambientSource.Clip == clip && _ambientSource.IsPlaying))
            return;
        _ambientSource.Clip = clip;
        _ambientSource.Loops = true;
        _ambientSource.Play();
    }

    public void StopAmbient() => _ambientSource?.Stop();

    public bool IsSfxMuted() => Settings.SfxMuted;

    /// <summary>The ambient sound counts as an effect.</summary>
    public void MuteSfx(bool muted)
    {
        if (!_ambientSource.Exists())
            return;
        foreach (var source in _sfxSources.Append(_ambientSource))
            source.IsMuted = muted;
        Settings.SfxMuted = muted;
        _configurationService.SaveXml(Settings);
    }

    public void MuteMusic(bool muted)
    {
        if (!_musicSource.Exists())
            return;
        _musicSource.IsMuted = muted;
        Settings.MusicMuted = muted;
        _configurationService.SaveXml(Settings);
    }

    /// <summary>Takes the sources that a designer has put below this object, and makes the others.</summary>
    private void SettingsLoaded(ConfigurationServiceLoaded signal)
    {
        _messageBroker.Unsubscribe<ConfigurationServiceLoaded>(SettingsLoaded);
        var given = GetComponentsInChildren<AudioSource>();
        _sfxSources.AddRange(given.Where(source => source.Name.Contains(SfxSourceName)).Take(SfxSourceCount));
        while (_sfxSources.Count < SfxSourceCount)
            _sfxSources.Add(CreateSource(SfxSourceName, SfxVolume, loops: false));
        _ambientSource = LoopingSource("ambientSource", AmbientVolume);
        _musicSource = LoopingSource("musicSource", MusicVolume);
        MuteSfx(Settings.SfxMuted);
        MuteMusic(Settings.MusicMuted);

        AudioSource LoopingSource(string name, float volume) =>
            given.Find(source => source.Name == name) ?? CreateSource(name, volume, loops: true);
    }

    private int Start(AudioClip? clip, float pitch)
    {
        double now = World.Clock.ExactRealTime;
        if (!clip.Exists() || !IsReady || (clip == _lastClip && now - _lastSfxTimestamp < RepeatThreshold))
            return NoSource;

        (_lastClip, _lastSfxTimestamp) = (clip, now);
        _currentSfxSource = (_currentSfxSource + 1) % _sfxSources.Count;
        var source = _sfxSources[_currentSfxSource];
        source.Loops = false;
        source.Volume = SfxVolume;
        source.PlayOneShot(clip, pitch: pitch);
        return _currentSfxSource;
    }

    private void RememberMusic(AudioSource source)
    {
        if (source is { IsPlaying: true, Clip: { } interrupted })
            _interruptions[interrupted.Name] = source.Position;
    }

    private AudioSource CreateSource(string name, float volume, bool loops)
    {
        var child = new GameObject(name);
        child.Transform.SetParent(Transform);
        return child.AddComponent(new AudioSource { Volume = volume, Loops = loops, Fade = loops ? FadeSeconds : 0 });
    }
}
