/*
 * Looks up the icon for a kind of knowledge and a size, either from the values set on the
 * component or from a caller's Init, and shows the translated name of that kind on a tap.
 */
using ORV.Helpers;
using ORV.Utils;

namespace ORV.Views;

/// <summary>Shows the icon of one kind of knowledge, and names it when it is tapped.</summary>
public class KnowledgeIconHandler : Component
{
    public Proto.KnowledgeType KnowledgeToDisplay;
    public KnowledgeResourceLink.IconSize IconSizeToUse;
    public Image Icon = null!;
    /// <summary>
    /// Chooses where the tooltip points, not whether it appears: at the icon if true, else at this
    /// component's own position.
    /// </summary>
    public bool ShowToolTipOnIcon = true;
    public Button ToolTipActivator = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public void Init(Proto.KnowledgeType type, KnowledgeResourceLink.IconSize size, bool showToolTipOnIcon)
    {
        KnowledgeToDisplay = type;
        IconSizeToUse = size;
        ShowToolTipOnIcon = showToolTipOnIcon;
        // A kind without a resource link leaves the image with no sprite.
        Icon.Sprite = _resourceLinkingService.Get<KnowledgeResourceLink>(type.ToString())?.GetKnowledgeIcon(size);
    }

    public void OnClick() => _tooltipHelper.ShowSimpleTextTooltip(
        (ShowToolTipOnIcon ? Icon.Transform : Transform).Position,
        _localizationService.GetTranslation(KnowledgeTypeUtils.GetLocaKey(KnowledgeToDisplay)),
        description: "");

    /// <summary>
    /// Init writes its arguments back to the fields, so a call made before this one is repeated
    /// here, not undone.
    /// </summary>
    protected override void Started() => Init(KnowledgeToDisplay, IconSizeToUse, ShowToolTipOnIcon);

    protected override void Enabled() => ToolTipActivator.OnClick.AddListener(OnClick);

    protected override void Disabled() => ToolTipActivator.OnClick.SetListener(null);
}
