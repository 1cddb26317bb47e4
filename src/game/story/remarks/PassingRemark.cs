using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.Game.NPC;
using ORV.Game.Pathfinding;
using ORV.Msgs.Ui;
using ORV.StageGenerator.Modules.SetPieces;

namespace ORV.StoryStage;

/// <summary>
/// What the castaway may say, without a halt, when she passes the set piece on its object: as soon as she is in the trigger and
/// the piece is on the screen. If a click has sent her there, she surely says it.
/// </summary>
public sealed class PassingRemark : Component
{
    /// <summary>Who walks on has an eye on the way, too.</summary>
    private const float LettersReadInASecond = 15;
    private const float SecondsToNotice = 1;
    private const float FewestSeconds = 3.5f;

    /// <summary>A share of the screen on either side, where there is too little of a thing to talk about.</summary>
    private const float Margin = 0.08f;

    [TextKey(LocalizationService.KeyPrefix)]
    public string Text = "";

    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly RemarkMemory _memory = null!;

    /// <summary>Asked again, she stays with her word.</summary>
    private string? _said;
    private bool _isDue;
    private bool _isAsked;

    private bool IsInterrupting => _uiService.IsAnyScreenOrPopupOpen() || _uiService.IsVisible(ScreenType.Tooltip);

    /// <summary>How long words stand that nobody clicks away.</summary>
    public static float GetSecondsToRead(string words) =>
        MathF.Max(FewestSeconds, SecondsToNotice + words.Length / LettersReadInASecond);

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker) => messageBroker.Sub<UiPointerEvent>(OnPointerEvent);

    protected override void TriggerEntered(Collider other) => _isDue |= other.IsPlayer();

    protected override void TriggerStayed(Collider other)
    {
        if (!(_isDue || _isAsked) || !other.IsPlayer() || IsInterrupting || !(_isAsked || IsOnScreen()))
            return;

        // Who has come for it looks first.
        if (_isAsked && other.GetComponent<PathfindingAgent>()?.HasTarget() == true)
            return;

        string? words = (_isAsked ? _said : null) ?? _memory.Choose(Text, World.Clock.ExactTime, _isAsked);
        _isDue = _isAsked = false;
        if (words is null)
            return;

        // There is one whale: whoever comes back sees it again, and not another.
        _said = GetComponent<Wonder>().Exists() ? Text : words;
        string remark = _localizationService.GetTranslation(_said);
        _uiService.Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Description = remark,
            InputDelay = SecondsToNotice,
            CloseDelay = GetSecondsToRead(remark),
            Target = other.Transform,
        });
    }

    /// <summary>A click on a bubble ends it, whatever lies behind.</summary>
    private void OnPointerEvent(UiPointerEvent pointer)
    {
        if (pointer.Type == UiPointerEvent.EventType.Down)
            _isAsked = !_uiService.IsVisible(ScreenType.Tooltip) && IsAt(pointer.Position.XY);
    }

    private bool IsAt(Vector2 pixel) =>
        World.Rendering.MainCamera is { } camera
        && GetComponentsInChildren<SetPiece>().Exists(piece => piece.IsMeant(camera.ScreenPointToRay(pixel)));

    /// <summary>Of a tableau, its first piece: that never stays away, and is what she speaks of.</summary>
    private bool IsOnScreen()
    {
        if (World.Rendering.MainCamera is not { } camera)
            return true;

        var thing = GetComponentInChildren<SetPiece>()?.Transform ?? Transform;
        var place = camera.WorldToScreenPoint(thing.Position).XY / World.ScreenSize;
        return place is { X: > Margin and < 1 - Margin, Y: > Margin and < 1 - Margin };
    }
}
