namespace ORV.Views;

/// <summary>A character of the story speaks, one message for each tap, while the game stands still.</summary>
public sealed class CharacterDialogView : BaseDataView<CharacterDialogView.CharacterDialogData>
{
    private const float GrownScale = 0.99f;

    /// <summary>Or the second half of a double-click would take a message away before anybody has read it.</summary>
    private const float ShortestMessageSeconds = EventSystem.MultiClickSeconds;

    /// <summary>Whoever holds on for longer than a double-click takes does not click but walk.</summary>
    private const float LongestClickSeconds = 0.4f;

    public GameObject HeadlineTag = null!;
    public Text HeadlineText = null!;
    public Text MessageText = null!;
    public RectTransform SpeechBubbleTransform = null!;
    public float GrowSpeed = 14;
    public Image CharacterImage = null!;
    public Button ClickableArea = null!;

    /// <summary>Holds the bubble's tails, of which the one nearest to the character is shown.</summary>
    public Transform PinsParent = null!;

    /// <summary>Shown while a tap anywhere goes on, and not only one on what the character points at.</summary>
    public GameObject MoreSign = null!;

    /// <summary>How far a bubble that a script places stays from the screen's edges, in canvas units.</summary>
    public Vector2 ScreenMargin = new(32, 56);

    /// <summary>Heard when one of its character's dialogs opens.</summary>
    public List<Voice> Voices = [];

    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;

    private readonly ClosingTap _closingTap = new();
    private CharacterDialogData _data = null!;
    private Vector2 _defaultCharacterOffset;
    private Vector2 _defaultBubbleOffset;
    private (Vector2 Screen, float Scale) _arrangedFor;
    private int _messageIndex;
    private double _messageTime;
    private bool _ignoreInput;
    private bool _hasPausedGame;

    private bool IgnoresTaps =>
        _ignoreInput || World.Clock.ExactRealTime - _messageTime < ShortestMessageSeconds || IsBehindPopup;

    /// <summary>Whoever answers a question or an error has not heard it out.</summary>
    private bool IsBehindPopup => UiService.GetActivePopupType() is var popup and not ScreenType.None
        && UiService.GetLoadedUiLayout(popup)?.GetComponent<Canvas>() is { Order: > 0 };

    private bool IsLastMessage => _messageIndex == _data.Messages.Count - 1;

    public override void OnScreenPrepare()
    {
        _defaultCharacterOffset = CharacterImage.RectTransform.Offset;
        _defaultBubbleOffset = SpeechBubbleTransform.Offset;
        ClickableArea.OnClick.AddListener(OnClick);
    }

    public override void OnScreenActive()
    {
        if (ViewData is not { Messages.Count: > 0 } data)
        {
            LoggingService.LogError("A dialog needs a message.");
            Close();
            return;
        }

        _data = data;
        HeadlineTag.SetActive(!string.IsNullOrEmpty(_data.Headline));
        HeadlineText.Value = string.IsNullOrEmpty(_data.Headline) ? "" : Translate(_data.Headline);
        CharacterImage.Sprite = new Sprite(_data.CharacterTexture);
        CharacterImage.Transform.LocalScale = new Vector3(_data.MirrorCharacterTexture ? -1 : 1, 1, 1);
        _audioService.PlayTakeOf(Voices.Find(voice => voice.Portraits.Contains(_data.CharacterTexture))?.Calls);

        _ignoreInput = _data.InputDelay > 0;
        if (_ignoreInput)
            StartRoutine(AllowInputAfter(_data.InputDelay));
        ShowMessage(0);

        _hasPausedGame = !TimeManager.IsPaused;
        if (_hasPausedGame)
            _timeManager.PauseGame();
    }

    /// <summary>Goes on to the next message, or closes after the last.</summary>
    public void OnClick()
    {
        if (IgnoresTaps)
            return;

        if (IsLastMessage)
            Close();
        else
            ShowMessage(_messageIndex + 1);
    }

    public void UnloadScreen() => UiService.Hide(ScreenType.CharacterDialog);

    public override void OnScreenHide()
    {
        CharacterImage.Sprite = null;

        // The closing tap may have opened a screen, which keeps the game paused until it closes.
        if (_hasPausedGame && !UiService.IsAnyScreenOrPopupOpen())
            _timeManager.UnpauseGame();
        _hasPausedGame = false;
    }

    protected override void Update()
    {
        // The canvas takes its new scale a moment after the window has changed.
        if (_arrangedFor != (World.ScreenSize, Transform.WorldScale.X))
            Arrange();
        UpdateClickableArea();
        GrowBubble();
        MoreSign.SetActive(!_ignoreInput && (!IsLastMessage || FindMask()?.HasRestriction() != true));

        // A popup that has lain over the talk lets the game go on as it closes.
        if (_hasPausedGame && !TimeManager.IsPaused)
            _timeManager.PauseGame();

        if (IsLastMessage && !IgnoresTaps && _closingTap.Happened(World.Input, FindMask(), _data.CloseOnMouseDown))
        {
            _coroutineProvider.StartCoroutine(LetWalkOn());
            OnClick();
        }
    }

    /// <summary>A click on the words must not reach what they hide, but a mouse button that is held on means the way.</summary>
    private IEnumerator<Wait> LetWalkOn()
    {
        yield return Wait.RealSeconds(LongestClickSeconds);
        if (World.Events.GetPointer(Input.MouseFinger) is { EligibleForClick: true, PressTarget: null } mouse
            && !UiService.IsVisible(ScreenType.CharacterDialog)
            && World.Widgets.HitTest(mouse.Position)?.GetComponentInParent<UiViewPlayerControls>().Exists() == true)
        {
            World.Events.Process(new Touch(mouse.PointerId, TouchPhase.Began, mouse.Position));
        }
    }

    /// <summary>In real seconds: the engine's time stands under the pause popup, which could not be closed either.</summary>
    private IEnumerator<Wait> AllowInputAfter(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        _ignoreInput = false;
    }

    private void ShowMessage(int index)
    {
        _messageIndex = index;
        _messageTime = World.Clock.ExactRealTime;
        _closingTap.Reset();
        MessageText.Value = Translate(_data.Messages[index]);
        UpdateClickableArea();
        Arrange();
        SetBubbleScale(0);
    }

    /// <summary>On the last message taps pass through, to whatever the character asks the player to tap.</summary>
    private void UpdateClickableArea() => ClickableArea.GameObject.SetActive(IgnoresTaps || !IsLastMessage);

    private void Arrange()
    {
        var screen = World.ScreenSize;
        _arrangedFor = (screen, Transform.WorldScale.X);
        CharacterImage.RectTransform.Offset = _defaultCharacterOffset;
        if (_data.OverrideCharacterPosition)
            CharacterImage.Transform.Position = new Vector3(_data.CharacterPosition * screen, 0);

        SetBubbleScale(1);
        SpeechBubbleTransform.Offset = _defaultBubbleOffset;
        SpeechBubbleTransform.RebuildLayout();
        if (_data.OverrideSpeechBubblePosition)
            CenterBubbleOn(_data.SpeechBubblePosition * screen);
        ShowNearestPin();
    }

    private void CenterBubbleOn(Vector2 pixel)
    {
        var bubble = SpeechBubbleTransform.ScreenRect;
        var room = bubble.Size / 2 + ScreenMargin * Transform.WorldScale.X;
        SpeechBubbleTransform.Position += new Vector3(Vector2.Clamp(pixel, room, World.ScreenSize - room) - bubble.Center, 0);
    }

    private void ShowNearestPin()
    {
        var pins = PinsParent.Children.ToArray();
        var nearest = pins.MinBy(pin => Vector3.Distance(pin.Position, CharacterImage.Transform.Position));
        foreach (var pin in pins)
            pin.GameObject.SetActive(pin == nearest);
    }

    private void GrowBubble()
    {
        float scale = Maths.Lerp(SpeechBubbleTransform.LocalScale.X, 1, World.Clock.RealDeltaTime * GrowSpeed);
        SetBubbleScale(scale < GrownScale ? scale : 1);
    }

    private void SetBubbleScale(float scale) => SpeechBubbleTransform.LocalScale = new Vector3(scale, scale, 1);

    /// <summary>A mask counts as soon as it is loaded, shown or not.</summary>
    private MaskedGraphicRaycaster? FindMask() => UiService.IsLoaded(ScreenType.TutorialScreenMask)
        ? UiService.GetLoadedBaseView<TutorialScreenMaskView>(ScreenType.TutorialScreenMask)?.MaskedGraphicRaycaster
        : null;

    private void Close()
    {
        var closed = ViewData?.CloseCallback;
        UnloadScreen();
        closed?.Invoke();
    }

    /// <summary>How a character calls.</summary>
    [Inline]
    public sealed class Voice
    {
        public List<Texture> Portraits = [];
        public List<AudioClip> Calls = [];
    }

    /// <summary>Who speaks, what and where. Headline and messages are text keys; positions are shares of the screen.</summary>
    /// <param name="InputDelay">Seconds after the opening in which taps do nothing.</param>
    /// <param name="CloseOnMouseDown">The last message goes at the press already.</param>
    public sealed record CharacterDialogData(
        string? Headline,
        IReadOnlyList<string> Messages,
        Texture CharacterTexture,
        bool MirrorCharacterTexture = false,
        bool OverrideCharacterPosition = false,
        Vector2 CharacterPosition = default,
        bool OverrideSpeechBubblePosition = false,
        Vector2 SpeechBubblePosition = default,
        float InputDelay = 0,
        Action? CloseCallback = null,
        bool CloseOnMouseDown = false);
}
