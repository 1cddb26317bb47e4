/*
 * Sets the mark from the count of available messages, once at injection and again whenever the
 * indicators are published.
 */
namespace ORV.CampBuildings;

/// <summary>The mailbox, which is marked while there is unread post.</summary>
public sealed class InboxPopupBuilding : PopupCampBuilding
{
    [Inject] private readonly InboxService _inboxService = null!;

    protected override string HeadlineLocaKey => "InboxView.Headline";

    protected override ScreenType OpenScreenType => ScreenType.Inbox;

    [Inject]
    public void AfterInject()
    {
        MessageBroker.Listen<IndicatorsModel>(this, _ => UpdateMark());
        // Gives the mark its first state, without waiting for the next publication of the
        // indicators.
        UpdateMark();
    }

    private void UpdateMark() => SetActionPossibleMark(_inboxService.GetAvailableMessageCount() > 0);
}
