using ORV.Helpers;

namespace ORV.Views;

/// <summary>The quest log's tab with the month's gifts: the calendar, the chosen day's gift, and the claim.</summary>
public sealed class DailyRewardsView : Listener
{
    private const string DailyLoginHeadlineFormatKey = "DailyLogin.HeadlineFormat";

    public ClickableDisabledButton ClaimButton = null!;
    public Text Headline = null!;
    public DailyRewardsComponent Calendar = null!;
    public DailyRewardDetailsComponent Details = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly DailyLoginService _dailyLoginService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    private int _selectedDay;

    public void OnScreenOpen()
    {
        Listen(ClaimButton.OnClick, ClaimDailyReward);
        _tooltipHelper.SetDisabledTooltip(ClaimButton, "DailyLogin.OneEachVisit");
        Listen<CharacterModel>(OnCharacterChange);
    }

    public void OnScreenHide() => StopListening();

    /// <summary>Fills the calendar anew and selects today.</summary>
    public void Init()
    {
        _selectedDay = _dailyLoginService.GetDailyLoginProgress();
        Fill();
    }

    private void Fill()
    {
        string month = _localizationService.GetTranslation(
            $"DailyLogin.Month_{_dailyLoginService.GetDailyLoginDefinition().CurrentMonth}");
        Headline.Value = _localizationService.GetFormattedString(DailyLoginHeadlineFormatKey, month);
        ClaimButton.Interactable = false;
        Calendar.Init(OnSelectedRewardChanged);
        Details.Init();
        Calendar.SelectReward(_selectedDay);
    }

    /// <summary>Every drop of water changes the character, so the day that the player looks at stays selected.</summary>
    private void OnCharacterChange(CharacterModel character)
    {
        if (GameObject.ActiveSelf)
            Fill();
    }

    private void OnSelectedRewardChanged(DailyRewardElement day)
    {
        _selectedDay = day.GetRewardIndex();
        bool isToday = _dailyLoginService.IsTodaysDailyLoginReward(_selectedDay);
        ClaimButton.Interactable = isToday && !_dailyLoginService.IsRewardClaimed(_selectedDay);
        Details.SetReward(_dailyLoginService.GetDailyRewards()[_selectedDay], isToday);
    }

    /// <summary>The claim publishes the character, which ticks the day off and disarms the button.</summary>
    private void ClaimDailyReward()
    {
        _dailyLoginService.ClaimDailyReward();
        _lootFeedbackService.SpawnLootFeedbackForNextRecievedLoot();
    }
}
