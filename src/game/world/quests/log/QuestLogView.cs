/*
 * Runs the quest log as one screen with two panels: QuestsView serves both the daily quests and
 * the achievements, DailyRewardsView the gifts. Opening refreshes the login data, binds buttons
 * and messages, opens both panels and ends in SelectTab, which decides what is visible. A tick
 * once a second compares the client's date with _shownDay and reloads when they differ. Hiding the
 * screen closes both panels, whichever was in front.
 */
namespace ORV.Views;

/// <summary>The screen of daily quests, daily gifts and achievements. Its fourth tab leads to the diary.</summary>
public sealed class QuestLogView : BaseDataView<QuestLogView.SelectedTab>
{
    public Button CloseButton = null!;
    public HighlightTab ListDailyQuestTab = null!;
    public HighlightTab DailyLoginRewardsTab = null!;
    public HighlightTab ListAchievementTab = null!;
    public HighlightTab QuestLogTab = null!;
    public QuestTabBadges Badges = null!;
    public QuestsView QuestsView = null!;
    public DailyRewardsView DailyRewardsView = null!;

    [Inject] private readonly DailyLoginService _dailyLoginService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly AppRatingService _appRatingService = null!;

    /// <summary>
    /// The date that the last refresh of the login data stands for. WatchForMidnight compares with
    /// it and moves it on.
    /// </summary>
    private DateTime _shownDay;

    /// <summary>The tab on which the quest log opens.</summary>
    public enum SelectedTab { DailyQuests, DailyRewards, Achievements, Diary }

    public override void OnScreenHide()
    {
        DailyRewardsView.OnScreenHide();
        QuestsView.Hide();
    }

    protected override void OnScreenShow(SelectedTab viewData)
    {
        _dailyLoginService.RefreshDailyLoginData();
        _shownDay = _dailyLoginService.GetToday().Date;
        Subscribe<UiService>()
            .BindButton(CloseButton, Close)
            .BindButton(ListDailyQuestTab.TabButton, () => SelectTab(SelectedTab.DailyQuests))
            .BindButton(DailyLoginRewardsTab.TabButton, () => SelectTab(SelectedTab.DailyRewards))
            .BindButton(ListAchievementTab.TabButton, () => SelectTab(SelectedTab.Achievements))
            .BindButton(QuestLogTab.TabButton, () => SelectTab(SelectedTab.Diary));
        Listen<CharacterModel>(_ => Badges.Refresh());
        Listen<QuestsModel>(_ => Badges.Refresh());
        Listen<FreeDailyWaterChangedMessage>(_ => Badges.Refresh());
        Listen(TriggerType.OncePerSecondRealTime, WatchForMidnight);

        Badges.Refresh();
        DailyRewardsView.OnScreenOpen();
        QuestsView.Show();
        // Comes after both panels are opened, and picks the one to be seen. If the caller asks for
        // the diary, this hides the log again and shows the diary instead.
        SelectTab(viewData);
    }

    private void SelectTab(SelectedTab tab)
    {
        // The diary is a screen of its own, so the method returns before any highlight or panel
        // changes.
        if (tab == SelectedTab.Diary)
        {
            UiService.Hide(ScreenType.Questlog);
            UiService.Show(ScreenType.Diary);
            return;
        }

        ListDailyQuestTab.SetSelected(tab == SelectedTab.DailyQuests);
        DailyLoginRewardsTab.SetSelected(tab == SelectedTab.DailyRewards);
        ListAchievementTab.SetSelected(tab == SelectedTab.Achievements);
        // One panel serves two tabs, so it is hidden for the gifts alone; ShowList below tells it
        // which of its two lists to fill.
        QuestsView.GameObject.SetActive(tab != SelectedTab.DailyRewards);
        DailyRewardsView.GameObject.SetActive(tab == SelectedTab.DailyRewards);
        if (tab == SelectedTab.DailyRewards)
            DailyRewardsView.Init();
        else
            QuestsView.ShowList(daily: tab == SelectedTab.DailyQuests);
    }

    /// <summary>On every tab: the refresh also fetches the new day's quests, and yesterday's can no longer be claimed.</summary>
    private void WatchForMidnight(float elapsed)
    {
        var today = _timeManager.GetCurrentClientTime().Date;
        if (today == _shownDay)
            return;

        // Stored before the refresh, so that the tick a second later finds equal dates and does
        // not ask again.
        _shownDay = today;
        _dailyLoginService.RefreshDailyLoginData();
        Badges.Refresh();
        // A hidden rewards panel can wait, because SelectTab calls Init when its tab is chosen.
        if (DailyRewardsView.GameObject.ActiveSelf)
            DailyRewardsView.Init();
    }

    private void Close()
    {
        // The diary tab hides the log without passing here, so that way out does not try to ask
        // for a rating.
        UiService.Hide(ScreenType.Questlog);
        _appRatingService.TryOpenAppRating();
    }
}
