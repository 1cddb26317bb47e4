using ORV.Tools;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The month's calendar of gifts: one for each day on which the player comes, in their order.</summary>
/// <remarks>Its answers hold for the day of the last refresh.</remarks>
public class DailyLoginService
{
    public const int RequiredCharacterLevel = 4;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;

    private DateTime _today;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    private DateTime LastClaim => TimeUtils.FromUnixTime(Character.LastDailyRewardClaim, Character.Timezone);

    /// <summary>Once a day it also tells the server that the player is here, which brings the day's quests.</summary>
    public void RefreshDailyLoginData()
    {
        _today = _timeManager.GetCurrentClientTime();
        if (LastClaim < _today.Date.AddDays(1 - _today.Day))
            Character.DailyLoginProgress = 0;
        if (TimeUtils.FromUnixTime(Character.LastSentDailyRewardTrigger, Character.Timezone) >= _today.Date)
            return;

        _networkManager.SendMessage(RequestMapping.dailyRewardTrigger());
        Character.LastSentDailyRewardTrigger = _timeManager.GetCurrentServerTimeLong();
        _messageBroker.Pub(Character);
    }

    public bool IsTodaysRewardClaimed() => LastClaim >= _today.Date;

    public virtual bool ShallDailyLoginRewardScreenBeShown() =>
        Character.Level >= RequiredCharacterLevel && !IsTodaysRewardClaimed();

    public virtual void OpenDailyLoginRewardScreen() =>
        _uiService.Show(ScreenType.Questlog, QuestLogView.SelectedTab.DailyRewards);

    /// <summary>The index of today's reward, claimed or not.</summary>
    public int GetDailyLoginProgress() => Character.DailyLoginProgress - (IsTodaysRewardClaimed() ? 1 : 0);

    public bool IsTodaysDailyLoginReward(int index) => index == GetDailyLoginProgress();

    public bool IsRewardClaimed(int index) => index < Character.DailyLoginProgress;

    /// <summary>The reward comes with the server's answer.</summary>
    public void ClaimDailyReward()
    {
        Character.LastDailyRewardClaim = _timeManager.GetCurrentServerTimeLong();
        Character.DailyLoginProgress++;
        _messageBroker.Pub(Character);
        _messageBroker.Pub(RequestMapping.characterClaimDailyLogin());
    }

    public DateTime GetToday() => _today;

    public int GetDaysInMonth() => DateTime.DaysInMonth(_today.Year, _today.Month);

    public DailyLoginDefinition GetDailyLoginDefinition() =>
        _modelCache.Get<BalancingModel>().DailyLoginRewards[$"{(DailyLoginDefinition.Month)_today.Month}"];

    public List<DailyLoginDefinition.ProductDefinition> GetDailyRewards() => GetDailyLoginDefinition().DailyRewards;
}
