namespace ORV.Views;

/// <summary>Measures the frame rate for some seconds of a stage, and switches shadows on or off to suit the device.</summary>
public sealed class FpsShadowController : Component
{
    /// <summary>Seconds of one sample.</summary>
    public float FpsUpdateInterval = 0.5f;
    public bool ShouldRunOnlyOnFirstVisit = true;

    /// <summary>Held without shadows, they are tried.</summary>
    public float RequiredFpsForShadows = 27.5f;

    /// <summary>Missed with shadows, they go.</summary>
    public float RequiredMinFps = 24;
    public float RequiredStableFpsDuration = 3;
    public float CheckDurationBeforeFail = 10;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly FlowService _flowService = null!;

    private readonly Queue<FpsMeasurement> _history = [];
    private ORVMessageBroker? _messageBroker;
    private bool _shadowsEnabledAtStart;
    private bool _hasEnded;
    private bool _isArriving;
    private float _checkTime;
    private float _timeLeftInSample;
    private float _fpsSum;
    private int _frames;
    private float _currentFps;

    /// <summary>A check that has been interrupted starts afresh.</summary>
    [Transient]
    public bool IsShadowsCheckRunning
    {
        get;
        set
        {
            if (value && !field)
                Restart();
            field = value && !_hasEnded;
        }
    }

    private SettingsConfigurationModel Settings => _modelCache.Get<SettingsConfigurationModel>();

    private bool ShadowsEnabled
    {
        get => !Settings.ShadowsDisabled;
        set
        {
            Settings.ShadowsDisabled = !value;
            Settings.ShadowsChosenBy = SettingsConfigurationModel.Chooser.FrameRateCheck;
            _messageBroker?.Pub(Settings);
        }
    }

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        _messageBroker = messageBroker;
        messageBroker.Sub<TimeManagerPaused>(OnPaused);
        messageBroker.Sub<TimeManagerUnpaused>(OnUnpaused);
    }

    protected override void Started()
    {
        _shadowsEnabledAtStart = ShadowsEnabled;
        IsShadowsCheckRunning = true;
        if (ShouldRunOnlyOnFirstVisit && IsStageVisited())
            End();
    }

    protected override void Update()
    {
        // A frame in which engine time stands still belongs to a load or a pause, and tells nothing about play.
        if (!IsShadowsCheckRunning || World.Clock.DeltaTime <= 0)
            return;

        // A scene of the story may show far more than play ever does.
        if (_flowService.IsStoryInControl)
        {
            Restart();
            return;
        }

        Sample(World.Clock.DeltaTime);
        if (Settings.AreShadowsThePlayersChoice)
            End();
        else if (ShadowsEnabled)
            JudgeWithShadows();
        else
            JudgeWithoutShadows();
    }

    protected override void ApplicationFocused(bool focused) => IsShadowsCheckRunning = focused;

    protected override void ApplicationPaused(bool paused) => IsShadowsCheckRunning = !paused;

    private void OnPaused(TimeManagerPaused message) => IsShadowsCheckRunning = false;

    private void OnUnpaused(TimeManagerUnpaused message) => IsShadowsCheckRunning = true;

    private bool IsStageVisited() =>
        _stageService.GetCurrentStage() is { } stage && _modelCache.Get<JourneyModel>().IsStageVisited(stage.Id);

    private void Restart()
    {
        _history.Clear();
        _checkTime = 0;
        _isArriving = true;
        (_timeLeftInSample, _fpsSum, _frames, _currentFps) = (FpsUpdateInterval, 0, 0, float.PositiveInfinity);
    }

    private void Sample(float seconds)
    {
        _checkTime += seconds;
        _timeLeftInSample -= seconds;
        _fpsSum += 1 / World.Clock.PictureSeconds;
        _frames++;
        if (_timeLeftInSample > 0)
            return;

        // The first pictures of a stage are always late: much is seen for the first time. Their sample tells nothing.
        if (!_isArriving)
        {
            _currentFps = _fpsSum / _frames;
            _history.Enqueue(new FpsMeasurement(_checkTime, _currentFps));
            while (_checkTime - _history.Peek().Time > RequiredStableFpsDuration)
                _history.Dequeue();
        }
        _isArriving = false;
        (_timeLeftInSample, _fpsSum, _frames) = (FpsUpdateInterval, 0, 0);
    }

    private void JudgeWithShadows()
    {
        if (IsStableAt(RequiredMinFps))
        {
            End();
        }
        else if (_currentFps < RequiredMinFps)
        {
            ShadowsEnabled = false;
            End();
        }
    }

    private void JudgeWithoutShadows()
    {
        if (IsStableAt(RequiredFpsForShadows))
        {
            ShadowsEnabled = true;
            Restart();
        }
        else if (_checkTime > CheckDurationBeforeFail)
        {
            End();
        }
    }

    private bool IsStableAt(float fps)
    {
        foreach (var sample in _history)
        {
            if (sample.Fps < fps)
                return false;
        }

        return _checkTime >= RequiredStableFpsDuration;
    }

    private void End()
    {
        _hasEnded = true;
        IsShadowsCheckRunning = false;
        IsEnabled = false;
        _messageBroker?.Unsubscribe<TimeManagerPaused>(OnPaused);
        _messageBroker?.Unsubscribe<TimeManagerUnpaused>(OnUnpaused);
        if (ShadowsEnabled != _shadowsEnabledAtStart)
            _configurationService.SaveXml(Settings);
    }

    /// <summary>The mean frame rate of one sample, and when in the check it ended.</summary>
    private readonly record struct FpsMeasurement(float Time, float Fps);
}
