/*
 * The partner's model comes in as view data, and OnScreenShow fills the texts and pictures from
 * it. Picking up goes through CoopPartnerService and is then announced as a UiEvent, which
 * CoopPartnerController answers by waking the figure. The close button hides the screen without
 * either step.
 */
using ORV.Helpers;
using ORV.Msgs.Ui;

namespace ORV.Views;

/// <summary>Introduces the partner who lies in a stage, and lets the player help them up.</summary>
public sealed class CoopPickUpView : BaseDataView<CoopPartnerModel>
{
    public Text HeadlineText = null!;
    public Text CoopPartnerNameText = null!;
    public Text DescriptionHeadlineText = null!;
    public Text DescriptionText = null!;
    public Text CoopPartnerLevelText = null!;
    public Image CombatSkillImage = null!;
    public Image CoopPartnerImage = null!;
    public Button PickupButton = null!;
    public Button CloseButton = null!;
    public Button CombatActionButton = null!;

    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly CoopPartnerService _coopPartnerService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly FriendListService _friendListService = null!;

    protected override void OnScreenShow(CoopPartnerModel? partner)
    {
        // Everything below reads the partner, so a call without one fails here, before a button is
        // bound.
        ArgumentNullException.ThrowIfNull(partner);
        var bindings = Subscribe<UiService>().BindButton(PickupButton, PickUp).BindButton(CloseButton, Close);
        var texts = I10n("CoopPickUp");
        texts.Translate(HeadlineText, "Headline");
        texts.Translate(DescriptionText, "Description");
        texts.Translate(DescriptionHeadlineText, "DescriptionHeadline");
        texts.Translate(PickupButton, "PickUp");
        CoopPartnerLevelText.Value = $"{partner.Level}";
        CoopPartnerNameText.Value = partner.CharacterName;
        CoopPartnerImage.Sprite = _friendListService.GetPortrait(partner.Id, partner.Equipment);

        CombatActionButton.GameObject.SetActive(partner.CombatActions.Count > 0);
        // Matches a list with at least one action and takes the first; further ones are not shown.
        // For an empty list the button has been hidden above and gets no handler.
        if (partner.CombatActions is [var skill, ..])
        {
            CombatSkillImage.Sprite = _resourceLinkingService.Get<CombatActionResourceLink>(skill.Type)?.ActiveIcon;
            bindings.BindButton(CombatActionButton, () =>
                _tooltipHelper.ShowCombatActionTooltip(CombatSkillImage.ScreenCenter, skill));
        }
    }

    private void PickUp()
    {
        // The service goes first: the controller acts on the event only if HasJoinedPlayer is
        // already true on the model, and otherwise the figure would sleep on.
        _coopPartnerService.PickupCoopPartner();
        MessageBroker.Pub(new UiEvent<CoopPickUpView>(this));
        Close();
    }

    private void Close() => UiService.Hide(ScreenType.CoopPickUp);
}
