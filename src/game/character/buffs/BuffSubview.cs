/*
 * Shows one persistent buff and handles its selection. A tap leads to Select, which broadcasts a
 * message that makes the other entries deselect themselves, and then fills the details panel that
 * the entries share. An entry set up without that panel is display only. ResetEntryValues has to
 * be called before an entry is thrown away, as it ends the subscription that SetInteractableBuff
 * made.
 */
using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>One running buff in a list, with the stages that it has left; of all entries, at most one is selected.</summary>
public sealed class BuffSubview : BaseBuffSubview, IPointerUpHandler
{
    public Text BuffName = null!;
    public Image[] Modifiers = [];
    public Text TimeRemaining = null!;
    public Image BuffIcon = null!;
    public Slider SliderCountdown = null!;
    public Sprite SelectedImage = null!;
    public Sprite UnselectedImage = null!;
    public Image SelectableComponent = null!;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    private CurrentBuffSubview? _details;
    private bool _isSelected;

    public StageBuffModel? BuffModel { get; private set; }

    /// <param name="details">Shows the buff when the entry is selected; without it, the entry takes no taps.</param>
    public void SetInteractableBuff(StageBuffModel buff, CurrentBuffSubview? details)
    {
        (BuffModel, _details) = (buff, details);
        _messageBroker.Sub<DeselectAllButThisMessage>(OnDeselectMessage);
        InitModifiers(Modifiers, buff.BuffDef.Modifier, _resourceLinkingService.GetAttributeResourceLink());
        BuffName.Value = _localizationService.GetTranslation(CurrentBuffSubview.BuffTranslationCategory + buff.BuffDef.Type);
        BuffIcon.Sprite = _resourceLinkingService.Get<BuffResourceLink>(buff.BuffDef.Type)?.Icon;
        UpdateRemainingStagesUi(buff);
    }

    public void SetNotInteractableBuff(StageBuffModel buff) => SetInteractableBuff(buff, details: null);

    public void OnPointerUp(PointerEvent pointer)
    {
        // The end of a drag is no tap, so dragging across the list selects nothing.
        if (!pointer.IsDragging)
            Select();
    }

    public void Select()
    {
        if (_isSelected || !_details.Exists())
            return;

        _isSelected = true;
        SelectableComponent.Sprite = SelectedImage;
        // The message also reaches this entry, which IsEntrySelected spares. It must go out before
        // SetBuff: the entry losing the selection hides the shared panel, and would otherwise hide
        // the new buff's details.
        _messageBroker.Pub(new DeselectAllButThisMessage(GameObject));
        // BuffModel is set together with _details, so it is not null once the check above has
        // passed.
        _details.SetBuff(BuffModel!);
    }

    public void Deselect()
    {
        // Without this check, entries that were never selected would hide the shared panel
        // whenever another one is chosen.
        if (!_isSelected)
            return;

        _isSelected = false;
        SelectableComponent.Sprite = UnselectedImage;
        _details.OrNull()?.HideBuffDetails();
    }

    /// <summary>For an entry whose buff has ended.</summary>
    public void ResetEntryValues()
    {
        // Deselect needs _details to hide the panel, so it comes before the reference is cleared.
        Deselect();
        _details = null;
        _messageBroker.Unsubscribe<DeselectAllButThisMessage>(OnDeselectMessage);
    }

    protected override void SetModifierImage(int position, ModifierType type, Modifier modifier, Sprite? icon) =>
        Modifiers[position].Sprite = icon;

    /// <summary>
    /// An entry that is switched off gives up its selection, so the panel does not go on showing
    /// its buff.
    /// </summary>
    protected override void Disabled() => Deselect();

    private void UpdateRemainingStagesUi(StageBuffModel buff)
    {
        TimeRemaining.Value = buff.RemainingStages < 1
            ? _localizationService.GetTranslation("BuffScreen.BuffExpiring")
            : _localizationService.GetCountedStringFormatted("BuffScreen.RemaingStagesCounter", buff.RemainingStages);
        // With a Duration of 4 and 3 stages left, the slider stands at 0.75.
        SliderCountdown.Value = Maths.InverseLerp(0, buff.BuffDef.Duration, buff.RemainingStages);
    }

    private void OnDeselectMessage(DeselectAllButThisMessage message)
    {
        if (!message.IsEntrySelected(GameObject))
            Deselect();
    }

    /// <summary>An entry has been selected.</summary>
    public sealed record DeselectAllButThisMessage(GameObject EntryToKeepSelected)
    {
        public bool IsEntrySelected(GameObject entry) => ReferenceEquals(entry, EntryToKeepSelected);
    }
}
