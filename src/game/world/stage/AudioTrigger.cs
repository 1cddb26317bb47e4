namespace ORV.Mapping;

/// <summary>Plays a clip when the character walks near, and again only after the character has been far away.</summary>
public sealed class AudioTrigger : Component
{
    public ClipType Type;
    public AudioClip? Clip;

    /// <summary>If set, its clip replaces <see cref="Clip"/>.</summary>
    public SfxResourceLink? ResourceClip;

    public float TriggerDistance;
    public float TriggerResetDistance;
    public bool Triggered;

    /// <summary>Plays the clip as music, whatever the type, each time the trigger is switched on.</summary>
    public bool AutoStart;

    private ORVMessageBroker? _messageBroker;
    private AudioService _audioService = null!;
    private bool _subscribed;
    private Vector3 _lastPosition;

    public enum ClipType
    {
        Sfx = 0,
        Music = 1,
    }

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker, AudioService audioService, ModelCache modelCache)
    {
        _messageBroker = messageBroker;
        _audioService = audioService;
        _lastPosition = modelCache.Get<ActiveStageModel>().CharacterPosition;
        if (IsActiveAndEnabled)
            Enabled();
    }

    /// <summary>Plays the clip as music; without one, the music before the present piece goes on.</summary>
    public void Play()
    {
        if (Clip.Exists())
            _audioService.PlayMusic(Clip);
        else
            _audioService.ResumeMusic();
    }

    /// <summary>Stops watching the character until the trigger is switched on again.</summary>
    public void Reset()
    {
        _messageBroker?.Unsubscribe<ActiveStageModel>(OnActiveStageModelChange);
        _subscribed = false;
    }

    protected override void Enabled()
    {
        if (_subscribed || _messageBroker is null)
            return;
        if (ResourceClip.Exists())
            Clip = ResourceClip.AudioClip;
        _messageBroker.Sub<ActiveStageModel>(OnActiveStageModelChange);
        _subscribed = true;
        Triggered = false;
        if (AutoStart)
            Play();
    }

    protected override void Disabled() => Reset();

    private void OnActiveStageModelChange(ActiveStageModel? model)
    {
        if (model is null || model.CharacterPosition == _lastPosition)
            return;
        _lastPosition = model.CharacterPosition;
        float distance = Vector3.Distance(Transform.Position, _lastPosition);
        if (!Triggered && distance < TriggerDistance)
        {
            if (Type == ClipType.Music)
                Play();
            else
                _audioService.PlaySfx(Clip);
            Triggered = true;
        }
        if (distance > TriggerResetDistance)
            Triggered = false;
    }
}
