using ORV.Helpers;
using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>
/// The one tooltip and speech bubble of the game: it points at a place or follows an object, until the next touch. What points
/// into a window goes with it.
/// </summary>
public sealed class TooltipView : BaseDataView<TooltipView.TooltipViewData>
{
    private const string FadeInTrigger = "FadeIn";
    private const float ArrowSidePadding = 80;
    private const float LeftMargin = 60;

    /// <summary>How far down the banners for objectives reach, in canvas units.</summary>
    private const float RoomForBanners = 234;
    private const float BoxesOfRoomBelow = 1.33f;
    private const float TallestControlShare = 0.3f;
    private const float NeutralTolerance = 0.01f;
    private const float SecondsToNotice = 0.5f;
    private const float LettersReadInASecond = 25;

    public Text Title = null!;
    public Text Desctiption = null!;
    public RectTransform Container = null!;

    /// <summary>What is measured: the content, and the room for an arrow above and below it.</summary>
    public RectTransform LayoutGroup = null!;

    /// <summary>All that there is to see.</summary>
    public CanvasGroup Group = null!;
    public Image ArrowDown = null!;
    public Image ArrowUp = null!;
    public Image Background = null!;
    public GameObject ContentContainer = null!;
    public AttributesSlot ModifierRow = null!;
    public Look Plain = new();

    /// <summary>For mere words over something in the world.</summary>
    public Look Speech = new();

    /// <summary>Shows while somebody waits for the click that ends their words.</summary>
    public GameObject MoreSign = null!;

    [Animates(FadeInTrigger)]
    public Animator OpenAnimator = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly FlowService _flowService = null!;

    private TooltipViewData _data = new();
    private Vector2 _position;
    private Vector2? _largest;
    private (float Below, float Above) _clearance;

    // None while it follows an object.
    private (ScreenType Screen, ScreenType Popup)? _window;
    private bool _allowClose;
    private double _openedAt;
    private float _secondsSeen;

    /// <summary>What somebody in the world has been saying for too short a time to be read.</summary>
    public TooltipViewData? UnreadSpeech => _data.Target.Exists() && _secondsSeen < SecondsToRead ? _data : null;

    private float SecondsToRead =>
        SecondsToNotice + ((Title.Value.Length + Desctiption.Value.Length) / LettersReadInASecond);

    /// <summary>What somebody in the world says waits until no screen and no popup lies before them.</summary>
    private bool IsCovered => _data.Target.Exists() && UiService.IsAnyScreenOrPopupOpen();

    private bool IsTouched =>
        TouchHelper.IsMouseOrTouchDown(orSecondHalf: World.Clock.ExactRealTime - _openedAt > EventSystem.MultiClickSeconds);

    private (ScreenType Screen, ScreenType Popup) FrontWindow =>
        (UiService.GetActiveScreenType(), UiService.GetActivePopupType());

    private bool IsWordsOnly => !Title.GameObject.ActiveSelf && !ContentContainer.ActiveSelf;

    /// <summary>Whether these words would take the place of others in the world that nobody can have read yet.</summary>
    public static bool WouldInterrupt(UiService ui, TooltipViewData words) =>
        ui.IsLoading(ScreenType.Tooltip)
        || (ui.IsVisible(ScreenType.Tooltip)
            && ui.GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)?.UnreadSpeech is { } unread
            && unread.Description != words.Description);

    public override void OnScreenActive()
    {
        OpenAnimator.SetTrigger(FadeInTrigger);
        StartRoutine(AllowCloseAfter(_data.InputDelay));
        if (_data.CloseDelay > 0)
            StartRoutine(CloseAfter(_data.CloseDelay));
        FitBox();
        UpdatePosition();
    }

    /// <summary>Only this way of closing is announced.</summary>
    public void ClosePopup()
    {
        UiService.Hide(ScreenType.Tooltip);
        MessageBroker.Pub(new TooltipClosed());
    }

    protected override void OnScreenShow(TooltipViewData? viewData)
    {
        _data = viewData ?? new TooltipViewData();
        _position = _data.Position;
        _window = _data.Target.Exists() ? null : FrontWindow;
        _clearance = _data.Target.Exists() ? default : MeasureControlAt(_position);
        _allowClose = false;
        _openedAt = World.Clock.ExactRealTime;
        _secondsSeen = 0;
        UpdateTexts();
        UpdateBuffModifiers();
        UpdateLook();
    }

    protected override void Update()
    {
        if (!IsCovered)
            _secondsSeen += World.Clock.DeltaTime;
        bool isWindowGone = _window is not null && _window != FrontWindow;
        if (isWindowGone || (_allowClose && !IsCovered && IsTouched))
            ClosePopup();
    }

    protected override void LateUpdate()
    {
        Group.Alpha = IsCovered ? 0 : 1;
        MoreSign.SetActive(_allowClose && _data is { InputDelay: > 0, CloseDelay: 0 } && !_flowService.IsStoryInControl);
        UpdatePosition();
    }

    private static bool IsNeutral(ModifierType type, float value)
    {
        float neutral = type.IsFactorPercentage() ? 1 : 0;
        return MathF.Abs(value - neutral) <= NeutralTolerance * MathF.Max(MathF.Abs(value), neutral);
    }

    /// <summary>How far the edges of the control that is being explained lie from the point, so that it stays in sight.</summary>
    private (float Below, float Above) MeasureControlAt(Vector2 point)
    {
        var control = World.Widgets.HitTest(point).OrNull()?.GetComponentInParent<Selectable>();
        return control is { RectTransform.ScreenRect: var area } && area.Height < World.ScreenSize.Y * TallestControlShare
            ? (MathF.Max(0, point.Y - area.Y), MathF.Max(0, area.YMax - point.Y))
            : default;
    }

    /// <summary>Never within the frame of its opening, or the press that has opened it would close it.</summary>
    private IEnumerator<Wait> AllowCloseAfter(float seconds)
    {
        yield return seconds > 0 ? Wait.Seconds(seconds) : Wait.EndOfFrame;
        _allowClose = true;
    }

    /// <summary>Only the time in which it can be read counts.</summary>
    private IEnumerator<Wait> CloseAfter(float seconds)
    {
        yield return Wait.Until(() => _secondsSeen >= seconds);
        ClosePopup();
    }

    private void UpdateTexts()
    {
        Title.Value = _data.Title;
        Desctiption.Value = _data.Description;
        Title.GameObject.SetActive(Title.Value.Length > 0);
        Desctiption.GameObject.SetActive(Desctiption.Value.Length > 0);
    }

    private void UpdateBuffModifiers()
    {
        _instantiationService.DestroyAllChildren(ContentContainer);
        foreach (var type in Enum.GetValues<ModifierType>())
        {
            if (_data.Modifiers?.Get(type) is not { } value || IsNeutral(type, value))
                continue;

            var icon = _resourceLinkingService.GetAttributeResourceLink()?.GetIcon(type);
            var row = _instantiationService.InstantiatePrefabAsChild(ModifierRow.GameObject, ContentContainer);
            row.RequireComponent<AttributesSlot>().Initialize(type, icon, value, type.IsFactorPercentage());
        }

        ContentContainer.SetActive(ContentContainer.Transform.ChildCount > 0);
    }

    private void UpdateLook()
    {
        bool hasOwnColor = _data.TextColor != default;
        var look = IsWordsOnly && _data.Target.Exists() && !_data.HideBackground && !hasOwnColor ? Speech : Plain;

        Background.IsEnabled = !_data.HideBackground;
        Background.Sprite = look.Box;
        ArrowDown.Sprite = ArrowUp.Sprite = look.Arrow;
        Desctiption.Color = hasOwnColor ? _data.TextColor : look.TextColor;
        Desctiption.OutlineWidth = _data.HideBackground ? Title.OutlineWidth : 0;
        Desctiption.Align = IsWordsOnly ? Alignment.Center : Alignment.Left;
        Title.Align = Desctiption.GameObject.ActiveSelf || ContentContainer.ActiveSelf ? Alignment.Left : Alignment.Center;
    }

    /// <summary>Words that are broken into even lines leave room at the sides, which would hide the world for nothing.</summary>
    private void FitBox()
    {
        var largest = _largest ??= LayoutGroup.MaxSize;
        LayoutGroup.MaxSize = largest;
        LayoutGroup.RebuildLayout();
        if (!IsWordsOnly)
            return;

        float free = Desctiption.RectTransform.Rect.Width - Desctiption.ShownWidth;
        LayoutGroup.MaxSize = largest with { X = LayoutGroup.Rect.Width - free };
        LayoutGroup.RebuildLayout();
    }

    /// <summary>All in pixels. The box stands on the point, or hangs from it, and stays on the screen.</summary>
    private void UpdatePosition()
    {
        if (_data.Target.Exists() && (_data.TargetCamera.OrNull() ?? World.Rendering.MainCamera) is { } camera)
            _position = camera.WorldToScreenPoint(_data.Target.Position + _data.FollowTargetHeightOffset).AsVector2();

        float scale = Transform.WorldScale.X;
        var screen = World.ScreenSize;
        var half = LayoutGroup.Rect.Size * scale / 2;
        float above = _position.Y + _clearance.Above + half.Y;
        bool isBelow = above + half.Y > screen.Y || (_data.PreferBelowPositioning && above > BoxesOfRoomBelow * 2 * half.Y);

        bool sharesWithBanners = _data.Target.Exists() && UiService.IsVisible(ScreenType.ObjectiveNotification);
        float highest = screen.Y - (sharesWithBanners ? RoomForBanners * scale : 0) - half.Y;
        float x = MathF.Min(MathF.Max(_position.X, LeftMargin * scale + half.X), screen.X - half.X);
        float y = MathF.Min(isBelow ? _position.Y - _clearance.Below - half.Y : MathF.Max(above, half.Y), highest);
        Container.Position = new Vector3(x, y, 0);

        ArrowUp.GameObject.SetActive(isBelow && Background.IsEnabled);
        ArrowDown.GameObject.SetActive(!isBelow && Background.IsEnabled);
        var arrow = (isBelow ? ArrowUp : ArrowDown).RectTransform;
        float arrowX = Math.Clamp(_position.X, ArrowSidePadding * scale, screen.X - ArrowSidePadding * scale);
        arrow.Offset = arrow.Offset with { X = (arrowX - x) / scale };
    }

    /// <summary>The pictures and the colour of one kind of box.</summary>
    [Inline]
    public sealed class Look
    {
        public Sprite? Box;

        /// <summary>Points down.</summary>
        public Sprite? Arrow;
        public Color TextColor;
    }

    /// <summary>What a tooltip says, and where and how.</summary>
    public class TooltipViewData
    {
        public string? Title;
        public string? Description;

        /// <summary>In screen pixels; counts when there is no <see cref="Target"/>.</summary>
        public Vector2 Position;
        public Transform? Target;

        /// <summary>Seconds in which no touch closes it.</summary>
        public float InputDelay;

        /// <summary>Above 0, the seconds after which it closes by itself.</summary>
        public float CloseDelay;
        public bool HideBackground;

        /// <summary>Of the description; all zero leaves it to the look.</summary>
        public Color TextColor;
        public Vector3 FollowTargetHeightOffset = new(0, 2, 0);
        public Modifier? Modifiers;

        /// <summary>None stands for the main camera.</summary>
        public Camera? TargetCamera;
        public bool PreferBelowPositioning;
    }
}
