/*
 * Runs two start-up steps, base integrations and payment, which both end by calling back with
 * true, and sends attribution events during play. RunMemory holds what has been started, so a
 * restart within the process skips attribution and payment once they run, while flags and
 * reminders are set up again. Events are dropped as long as attribution has not started.
 */
using ORV.Notification;
using Payment;

namespace ORV.Services;

/// <summary>
/// Starts what the game uses from outside: attribution, reminders and payment. None of them can stop the start-up.
/// </summary>
public class IntegrationService(
    IAttribution attribution,
    PaymentService payment,
    FreeDailyWaterService freeDailyWater,
    NotificationScheduler notifications,
    ModelCache modelCache,
    ORVMessageBroker broker)
{
    private const string TrackingGameName = "tavrin_";
    private const string AdjustCallbackParamKey = "user";

    // Each is started once in a process, however often the game restarts in it.
    private readonly RunMemory _run = RunMemory.Current;

    private GameConfigurationModel GameConfiguration => modelCache.Get<GameConfigurationModel>();

    private AdjustEnvironmentModel Attribution => modelCache.Get<AdjustEnvironmentModel>();

    public void InitializeBase(Action<bool> callback)
    {
        LoggingService.LogFailureOf(() =>
        {
            ReportProgress("Ask the crazy bird to start the integrations");
            // The result is stored, so after false, as NoAttribution returns, the next call tries
            // again and FireAdjustEvent sends nothing.
            if (!_run.IsAttributionStarted)
                _run.IsAttributionStarted = attribution.TryStart(Attribution.Environment, Attribution.AppToken);
            modelCache.Get<FeatureFlagModel>().EnableDefaultFlags();
            freeDailyWater.RescheduleNotifications();
            notifications.RemoveAlreadyDisplayedNotifications();
        });
        callback(true);
    }

    public void InitializePayment(Action<bool> callback)
    {
        try
        {
            ReportProgress("Ask the crazy bird for diamondz");
            StartPaymentOnce();
        }
        catch (Exception exception)
        {
            LoggingService.LogError("Failed to initialize payment", exception);
        }

        // Outside the try, so an exception thrown by the callback is not logged as a payment
        // failure.
        callback(true);
    }

    public void FireAdjustEvent(AdjustEventType type)
    {
        // An event type without a token, or with an empty one, is skipped silently.
        if (!_run.IsAttributionStarted || !Attribution.EventTokens.TryGetValue(type, out string? token) || token.Length == 0)
            return;

        int playerId = modelCache.Get<PlayerCredentialsModel>().PlayerId;
        // Player 42 on a server of type X is reported as "tavrin_X_42".
        attribution.TrackEvent(token, AdjustCallbackParamKey, $"{TrackingGameName}{GameConfiguration.ServerType}_{playerId}");
    }

    private void StartPaymentOnce()
    {
        if (_run.IsPaymentStarted)
            return;

        payment.InitOnStartup(
            GameConfiguration.IsDevelopmentBuild ? PaymentService.Enviroment.Staging : PaymentService.Enviroment.Production);
        // Set only once InitOnStartup has returned; if that throws, the next InitializePayment
        // tries again.
        _run.IsPaymentStarted = true;
    }

    private void ReportProgress(string message) =>
        broker.Pub(new SystemService.LoadingProgressMessage(message, SystemService.ProgressStep));
}
