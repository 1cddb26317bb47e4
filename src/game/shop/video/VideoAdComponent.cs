using static ORV.Models.CharacterModel.Freemium;

namespace ORV.Views;

/// <summary>The button that offers a free use for a video while uses are left; its screen decides what the use buys.</summary>
public sealed class VideoAdComponent : Listener
{
    public GameObject Root = null!;
    public Button WatchButton = null!;
    public Text? CounterText;
    public FreemiumType FreemiumType;

    [Inject] private readonly IAdsService _adsService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly UiService _uiService = null!;

    private Action<bool>? _adWatchedCallback;
    private UiDataPopupConfirmation? _confirmationPopupData;

    private int UsagesLeft => _characterService.GetFreemiumUsagesLeft(FreemiumType.ToString());

    public void ShowView()
    {
        Listen(WatchButton.OnClick, OnWatchClicked);
        Listen<CharacterModel>(OnCharacterModelChanged);
    }

    public void HideView() => StopListening();

    /// <summary>Arms the button for one video; call it again when the callback has run.</summary>
    /// <param name="confirmation">A question to ask first; its own answer to yes is replaced by the video.</param>
    public void UpdateView(Action<bool> adWatchedCallback, UiDataPopupConfirmation? confirmation = null)
    {
        _confirmationPopupData = confirmation;
        confirmation?.OkAction = ShowAd;
        _adWatchedCallback = adWatchedCallback;
        UpdateVisibilityFromUsagesLeft();
        WatchButton.Interactable = true;
    }

    public void UpdateVisibilityFromUsagesLeft()
    {
        Root.SetActive(
            _featureFlagService.IsEnabled(FeatureFlagService.FeatureFlagId.video_ads)
            && _adsService.HasAddAvailable("")
            && UsagesLeft > 0);
        UpdateCounter();
    }

    public void UpdateCounter()
    {
        if (CounterText.Exists() && _characterService.GetFreemium(FreemiumType.ToString())?.Definition is { } definition)
            CounterText.Value = $"{UsagesLeft} / {definition.MaxUsages}";
    }

    public void OnWatchClicked()
    {
        if (_confirmationPopupData is null)
            ShowAd();
        else
            _uiService.Show(ScreenType.Confirmation, _confirmationPopupData);
    }

    public void ShowAd()
    {
        if (_adWatchedCallback is not { } callback)
            return;

        WatchButton.Interactable = false;
        _adsService.ShowAdd(() => callback(true), () => callback(false), FreemiumType);
    }

    private void OnCharacterModelChanged(CharacterModel character) => UpdateVisibilityFromUsagesLeft();
}
