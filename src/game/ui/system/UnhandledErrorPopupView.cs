namespace ORV.Views;

/// <summary>Says that the server has trouble, and offers to load the game again. Its data is a detail for the support.</summary>
public sealed class UnhandledErrorPopupView : BaseDataView<string>
{
    private const string ErrorTranslationKey = "Maintenance.Error";

    public Text Headline = null!;
    public Text Note1 = null!;
    public Text Note2 = null!;
    public Text CombackEstimate = null!;
    public Button Connect = null!;
    public Button Ok = null!;
    public Text ConnectText = null!;
    public Text ErrorText = null!;

    [Inject] private readonly SystemService _systemService = null!;
    [Inject] private readonly IConnectionStatusService _connection = null!;
    [Inject] private readonly StateMachine _stateMachine = null!;

    /// <summary>No game state could be loaded: there is nothing behind the popup to go back to.</summary>
    private bool IsStranded => !_systemService.IsLoading && _stateMachine is { CurrentState: null, IsInTransition: false };

    /// <summary>The server has refused something for a reason that nobody knows; a good connection does not mend that.</summary>
    private bool IsAboutARefusal => ViewData is null && !_systemService.IsLoading;

    public override void OnScreenPrepare()
    {
        Connect.OnClick.AddListener(_systemService.RestartApp);
        Ok.OnClick.AddListener(() => UiService.Unload(ScreenType.UnhandledError));
    }

    public override void OnScreenActive()
    {
        if (_connection.IsOnlineAndHasServerConnection())
            StartRoutine(CloseAfterFrame());
    }

    public override void OnScreenHide() => UiService.SetSpinnerVisible(false);

    protected override void OnScreenShow(string? viewData)
    {
        I10n("Maintenance")
            .Translate(Headline, "Headline")
            .Translate(Note1, "Note1")
            .Translate(Note2, "Note2")
            .Translate(CombackEstimate, "DurationNote")
            .Translate(ConnectText, "Reload");
        ErrorText.Value = string.IsNullOrEmpty(viewData)
            ? ""
            : LocalizationService.GetFormattedString(ErrorTranslationKey, viewData);
        ErrorText.GameObject.SetActive(ErrorText.Value.Length > 0);
        Connect.GameObject.SetActive(!_systemService.IsLoading);
        Ok.GameObject.SetActive(!_systemService.IsLoading && !IsStranded);

        // Also during the start-up, which tries again by itself: the popup has no button then, and must not outlast its reason.
        Listen<NetworkStatus>(_ => UpdateScreenOnConnectionChange());
        Listen<ServerReachableStatus>(_ => UpdateScreenOnConnectionChange());
    }

    private IEnumerator<Wait> CloseAfterFrame()
    {
        yield return Wait.EndOfFrame;
        UpdateScreenOnConnectionChange();
    }

    private void UpdateScreenOnConnectionChange()
    {
        UiService.SetSpinnerVisible(false);
        if (_connection.IsOnlineAndHasServerConnection() && !IsStranded && !IsAboutARefusal)
            UiService.Hide(ScreenType.UnhandledError);
    }
}
