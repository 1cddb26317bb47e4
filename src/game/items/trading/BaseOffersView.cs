namespace ORV.Views;

/// <summary>
/// Offers that the server lays out anew at set times, with the time left until then and the ways not to wait for that.
/// </summary>
public abstract class BaseOffersView : BaseView
{
    private const int SecondLeftForButtonGreyOut = 60;

    /// <summary>The server's clock may be a moment behind ours, and an answer may get lost.</summary>
    private const float SecondsBeforeAskingAgain = 5;

    public Button CloseButton = null!;
    public Button RefreshButton = null!;
    public GameObject Waiting = null!;

    /// <summary>What is being waited for, where the game's own wheel doesn't turn above it.</summary>
    public GameObject WaitingNote = null!;
    public Text RefreshTimer = null!;
    public Text RefreshCost = null!;
    public VideoAdComponent VideoAdComponent = null!;

    [Inject] private readonly IConnectionStatusService _connection = null!;

    private double _askedAt;

    /// <summary>Zero or negative once new offers are due.</summary>
    protected abstract TimeSpan TimeLeft { get; }

    public override void OnScreenShow()
    {
        Listen(TriggerType.OncePerSecondRealTime, _ => FollowTime());
        VideoAdComponent.ShowView();
        RequestOffers();
    }

    public override void OnScreenMoveToForeground() => ArmVideo();

    public override void OnScreenHide() => VideoAdComponent.HideView();

    protected override void Update() => WaitingNote.SetActive(!UiService.IsVisible(ScreenType.Spinner));

    protected abstract void AskForOffers();

    /// <summary>The player has watched a video.</summary>
    protected abstract void AskForFreeRefresh();

    protected abstract void ClearOffers();

    /// <summary>The old ones are cleared: by the time the server heard of a deal, its slot would hold another.</summary>
    protected void AwaitOffers()
    {
        _askedAt = World.Clock.ExactRealTime;
        ClearOffers();
        Waiting.SetActive(true);
        RefreshTimer.Value = "…";
        RefreshButton.Interactable = false;
        ArmVideo();
    }

    /// <summary>Call it once the new ones lie there.</summary>
    protected void EndWaiting()
    {
        Waiting.SetActive(false);
        ArmVideo();
        FollowTime();
    }

    private void RequestOffers()
    {
        AwaitOffers();
        AskForOffers();
    }

    private void FollowTime()
    {
        if (!Waiting.ActiveSelf && TimeLeft is { Ticks: > 0 } left)
        {
            RefreshTimer.Value = LocalizationService.GetShortTimeString(left);
            RefreshButton.Interactable = left.TotalSeconds >= SecondLeftForButtonGreyOut;
        }
        else if (World.Clock.ExactRealTime >= _askedAt + SecondsBeforeAskingAgain && _connection.IsOnlineAndHasServerConnection())
        {
            RequestOffers();
        }
        else if (!Waiting.ActiveSelf)
        {
            AwaitOffers();
        }
    }

    private void ArmVideo()
    {
        VideoAdComponent.UpdateView(OnVideoAdWatched);
        VideoAdComponent.WatchButton.Interactable = !Waiting.ActiveSelf;
    }

    private void OnVideoAdWatched(bool success)
    {
        if (!success)
        {
            ArmVideo();
            return;
        }

        AskForFreeRefresh();
        AwaitOffers();
    }
}
