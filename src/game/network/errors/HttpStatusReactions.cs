using Com.Quillmoor.Core.StateMachine;
using ORV.Messaging;
using ORV.Services;
using ORV.Signals;
using ORV.Ui;
using ORV.UI;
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
    public void Register()
    {
        client.addErrorHandler("400", (api, _, _) =>
            LoggingService.LogError($"The Server returned a bad request error, request: {api}"));
        client.addErrorHandler("500", (api, _, response) => On500ServerError(api, response));
        Announce<InvalidCredentialsError>("401");
        Announce<ConnectionTimeout>("408");
        Announce<ServerMaintenance>("404", "502", "503", "504");
    }

    private void Announce<TSignal>(params string[] statusCodes)
        where TSignal : struct
    {
        foreach (string statusCode in statusCodes)
            client.addErrorHandler(statusCode, (_, _, _) => broker.Pub(default(TSignal)));
    }

    private void On500ServerError(Api api, HttpResponse response)
    {
        if (api.IsMasterEndpoint()
            && MasterJson.Read<MasterNetworkError>(response.Body) is { Error: { Length: > 0 } code }
            && errorHandler.Handle(code))
            return;

        LoggingService.LogError($"The Server returned an internal error, request: {api}");
        broker.Pub(new ServerMaintenance());
        routines.StartCoroutine(ShowReloadPopup(api));
    }

    private IEnumerator<Wait> ShowReloadPopup(Api api)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        ui.SetSpinnerVisible(false);
        notices.ShowUnlessVisible(ScreenType.UnhandledError, api.ToString());
    }
}
