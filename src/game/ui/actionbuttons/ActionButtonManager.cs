/*
 * Turns messages about action buttons into view updates and actions. Registrations fill the list,
 * and a range change sets Show and publishes the button's data. A press has PlayerActionButtonUser
 * try the behaviour, publishes the data again so that places can redraw their uses, and then tells
 * the scripts.
 */
using ORV.Flow;
using ORV.Msgs.ActionButtons;
using ORV.Msgs.Ui;

namespace ORV.ActionButton;

/// <summary>Keeps the action buttons of a stage, and carries out their presses.</summary>
public class ActionButtonManager
{
    private readonly List<UiDataActionbutton> _registeredButtons = [];
    private ORVMessageBroker _messageBroker = null!;
    private PlayerActionButtonUser _actionButtonUser = null!;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker, PlayerActionButtonUser actionButtonUser)
    {
        _messageBroker = messageBroker;
        _actionButtonUser = actionButtonUser;
        messageBroker.Sub<RegisterActionButton>(registration => _registeredButtons.Add(registration.Data));
        messageBroker.Sub<PlayerInRangeEvent<UiDataActionbutton>>(HandlePlayerInRangeEvent);
        messageBroker.Sub<ButtonPressed<UiDataActionbutton>>(HandleActionButtonPressed);
    }

    public IReadOnlyList<UiDataActionbutton> GetRegisteredButtons() => _registeredButtons;

    /// <summary>
    /// Empties the list but keeps the subscriptions, so buttons registered later are still taken
    /// in.
    /// </summary>
    public void Clear() => _registeredButtons.Clear();

    private void HandlePlayerInRangeEvent(PlayerInRangeEvent<UiDataActionbutton> range)
    {
        range.Data.Show = range.InRange;
        PublishUpdateActionButtonViewEvent(range.Data);
    }

    /// <summary>Scripts hear of the press even if the action fails, or a tutorial would wait for ever.</summary>
    private void HandleActionButtonPressed(ButtonPressed<UiDataActionbutton> press)
    {
        var data = press.Data;

        // A script's own device works under the player's hands, and only once for several presses.
        var device = data.Behaviour.PoiModel is null ? data.Behaviour.Location?.GetComponent<PlaceResponse>() : null;
        if (device is { IsAwaited: true })
            return;

        // Stays false if the attempt throws; if only the update after it throws, the result of the
        // attempt stands.
        bool isUsed = false;
        LoggingService.LogFailureOf(() =>
        {
            isUsed = _actionButtonUser.TryUsingActionButton(data.Behaviour);
            PublishUpdateActionButtonViewEvent(data);
        });

        // Asked again after the action, which may have destroyed the device; then the scripts are
        // told at once instead of when it is let go.
        if (device.OrNull() is { } place)
            place.WhenLetGo(() => TellScripts(data, isUsed));
        else
            TellScripts(data, isUsed);
    }

    private void TellScripts(UiDataActionbutton data, bool isUsed)
    {
        // The click is told first and in either case; success follows only for a use that worked,
        // and carries the place along.
        _messageBroker.TellScripts(data.FlowClickEventName);
        if (isUsed)
            _messageBroker.TellScripts(data.FlowSuccessfulClickEventName, data.Behaviour.Location);
    }

    private void PublishUpdateActionButtonViewEvent(UiDataActionbutton data) =>
        _messageBroker.Pub(new UiViewUpdate<UiDataActionbutton>(data));
}
