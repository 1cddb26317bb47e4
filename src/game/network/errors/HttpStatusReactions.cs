using static ORV.Networking.RequestMapping;

namespace ORV.Networking;

/// <summary>What the game does when a server answers with an HTTP error status.</summary>
public sealed class HttpStatusReactions(
    INetworkClient client,
    NetworkErrorHandler errorHandler,
    NetworkNotices notices,
    ORVMessageBroker broker,
    UiService ui,
    ICoroutineProvider routines)
{
    [Inject] private readonly ModelReloader _reloader = null!;

    public void Register()
    {
        client.addErrorHandler("400", (api, _, _) =>
            LoggingService.LogError($"The Server returned a bad request error, request: {api}"));
        client.addErrorHandler("500", (api, _, response) => On500ServerError(api, response));
        Announce<InvalidCredentialsError>("401");
        Announce<ConnectionTimeout>("408");
        Announce<ServerMaintenance>("404", "502", "503", "504");
    }

    /// <summary>None unless the answer says that the server's folder takes no writes.</summary>
    public static SaveFault? FindSaveFault(HttpResponse response) =>
        response.StatusCode == 500
        && MasterJson.ReadErrorCode(response).Split('/') is [SaveFaults.Code, var cause]
        && Enum.TryParse(cause, out SaveFault known)
            ? known
            : null;

    private void Announce<TSignal>(params string[] statusCodes)
        where TSignal : struct
    {
        foreach (string statusCode in statusCodes)
        {
            client.addErrorHandler(statusCode, (api, _, _) =>
            {
                _reloader.NoteDropped(api);
                broker.Pub(default(TSignal));
            });
        }
    }

    private void On500ServerError(Api api, HttpResponse response)
    {
        if (FindSaveFault(response) is { } fault)
        {
            OnCannotSave(api, fault);
            return;
        }

        string code = MasterJson.ReadErrorCode(response);
        if (api.IsMasterEndpoint() && code.Length > 0 && errorHandler.Handle(code))
            return;

        LoggingService.LogError($"The Server returned an internal error, request: {api}");

        // Questions that fail this way may always do so, and each time with a popup.
        if (!api.IsQuestion())
            _reloader.NoteDropped(api);
        broker.Pub(new ServerMaintenance());
        routines.StartCoroutine(ShowReloadPopup(api));
    }

    /// <summary>What the player has done is not booked, so the game must not go on as if it were.</summary>
    private void OnCannotSave(Api api, SaveFault fault)
    {
        ui.SetSpinnerVisible(false);
        notices.ShowCannotSave(fault);
        broker.Unsubscribe<UiElementClosedEvent>(TryAgain);
        if (!api.IsLoginEndpoint())
            broker.Sub<UiElementClosedEvent>(TryAgain);
    }

    /// <summary>What still waits to be saved is sent again; if it was given up, the player sees what is saved.</summary>
    private void TryAgain(UiElementClosedEvent closed)
    {
        if (closed.ScreenType != ScreenType.Error)
            return;

        broker.Unsubscribe<UiElementClosedEvent>(TryAgain);
        if (client.HasActionsToSend)
            client.RetryNow();
        else
            _reloader.ReloadHoldings();
    }

    private IEnumerator<Wait> ShowReloadPopup(Api api)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        ui.SetSpinnerVisible(false);
        notices.ShowUnlessVisible(ScreenType.UnhandledError, api.ToString());
    }
}
