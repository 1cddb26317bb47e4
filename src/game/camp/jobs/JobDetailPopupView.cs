/*
 * Shows one job entry in two forms, chosen in UpdateView by whether the entry has a job: a running
 * job with its workers, or a selection of free friends. Changes to jobs, friends or the selection
 * lead back to UpdateView, which redraws everything, while a tick each second renews only time and
 * price. Starting and buying the finish go to JobService, whose published jobs then switch the
 * card to its other form or close it. The selected ids live here until the card is closed or
 * another entry is shown.
 */
using ORV.Helpers;
using static ORV.Models.FriendListModel;
using static ORV.Views.JobsOverviewView;

namespace ORV.Views;

/// <summary>Staffs a job with friends and starts it; of a running job it shows the progress and sells the rest.</summary>
public sealed class JobDetailPopupView : BaseDataView<JobEntry>
{
    public Text JobNameText = null!;
    public InventoryItemSlot RewardSlot = null!;
    public Text TimeText = null!;
    public Slider TimeSlider = null!;
    public ClickableDisabledButton StartButton = null!;
    public Button FinishNowButton = null!;
    public Text PremiumValueText = null!;
    public Text SelectedFriendAmountText = null!;
    public GameObject FriendListRoot = null!;
    public ObjectPool FriendListContent = null!;
    public Text NoFriendsHint = null!;
    public ObjectPool SelectedFriendsRoot = null!;
    public Slider SuccessChanceSlider = null!;
    public Text SuccessChanceText = null!;
    public Button CloseButton = null!;
    public CurrencyHudView PremiumCurrencyHud = null!;

    [Inject] private readonly JobService _jobService = null!;
    [Inject] private readonly FriendListService _friendListService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    /// <summary>Outlasts a popup that covers the card, but not its closing.</summary>
    private readonly List<int> _selectedFriendIds = [];
    private JobEntry _entry = null!;

    private JobDefinitionModel Definition => _entry.Definition;

    public override void OnScreenHide() => PremiumCurrencyHud.HideView();

    protected override void OnScreenShow(JobEntry? viewData)
    {
        ArgumentNullException.ThrowIfNull(viewData);
        if (_entry != viewData)
            _selectedFriendIds.Clear();
        // Set before subscribing, because the callbacks read the entry and its definition.
        _entry = viewData;
        Subscribe<JobsModel>()
            .BindButton(CloseButton, Close)
            .BindButton(StartButton, StartJob)
            .BindButton(FinishNowButton, FinishNow)
            .BindModelChangeAction(OnJobsChanged)
            .Finish();
        _tooltipHelper.SetDisabledTooltip(StartButton, "JobDetailPopupView.too_few");
        Listen<FriendListModel>(_ => UpdateView());
        Listen(TriggerType.OncePerSecondRealTime, UpdateTimer);
        PremiumCurrencyHud.ShowView();
    }

    /// <summary>The job is looked up each time: a list from the server replaces its model.</summary>
    private void OnJobsChanged(JobsModel jobs)
    {
        // Null if no such job exists, which brings up the selection; after a successful start the
        // new job is found here and the card turns to its progress.
        _entry.Job = _jobService.FindJob(Definition.Type);
        UpdateView();
    }

    private void UpdateView()
    {
        JobNameText.Value = Translate(_entry.Resource.JobName);
        RewardSlot.InitEmpty(InventoryItemSlot.ItemBackground.Square);
        RewardSlot.SetSprite(_entry.Resource.JobIcon);
        RewardSlot.StackText.Value = Definition.ResultAmount;
        RewardSlot.StackContainer.SetActive(true);

        FinishNowButton.GameObject.SetActive(_entry.InProgress);
        PremiumCurrencyHud.GameObject.SetActive(_entry.InProgress);
        SelectedFriendsRoot.GameObject.SetActive(_entry.InProgress);
        StartButton.GameObject.SetActive(!_entry.InProgress);
        FriendListRoot.SetActive(!_entry.InProgress);
        if (_entry.Job is { } job)
            ShowRunning(job);
        else
            ShowSelection();
    }

    private void ShowRunning(JobModel job)
    {
        // Fills bar, time and price at once rather than at the next tick; the argument isn't used.
        UpdateTimer(0);
        // Workers who are no longer in the friend list get no tile but still count in the text
        // below: of three ids with one unknown, two tiles appear and the amount stays three.
        var workers = job.AssignedFriendIds.Select(_friendListService.FindById).OfType<Friend>();
        SelectedFriendsRoot.Show<FriendPicSubView, Friend>(workers, (tile, friend) =>
            ShowFriend(tile, friend, isChecked: true).Interactable = false);
        SelectedFriendAmountText.Value = LocalizationService.GetFormattedString(
            "JobDetailPopupView.selected_friends", job.AssignedFriendIds.Count, Definition.WorkerCount);
        // The chance stored when the job started, not one worked out from the friends' present
        // levels.
        ShowChance(job.SuccessChance);
    }

    private void ShowSelection()
    {
        var friends = _jobService.GetAllAvailableFriends();
        // A friend may have become busy since the last drawing, so ids that are no longer
        // available go first; the button, the amount and the chance below all rely on the cleaned
        // list.
        _selectedFriendIds.RemoveAll(id => !friends.Exists(friend => friend.TavrinId == id));

        TimeSlider.Value = 1;
        TimeText.Value = LocalizationService.GetShortTimeString(TimeSpan.FromSeconds(Definition.Duration));
        StartButton.Interactable = _selectedFriendIds.Count == Definition.WorkerCount;
        NoFriendsHint.GameObject.SetActive(friends.Count == 0);
        // Tells a player whose friends are all busy or resting apart from one who has no friends
        // yet.
        NoFriendsHint.Value =
            Translate(_friendListService.HasFriends() ? "JobDetailPopupView.nobody" : "Friends.NoContent");
        FriendListContent.Show<FriendPicSubView, Friend>(friends, (tile, friend) =>
            ShowFriend(tile, friend, _selectedFriendIds.Contains(friend.TavrinId))
                .OnValueChanged.SetListener(isOn => OnFriendToggled(friend.TavrinId, isOn)));
        SelectedFriendAmountText.Value = LocalizationService.GetFormattedString(
            "JobDetailPopupView.select_your_friends", _selectedFriendIds.Count, Definition.WorkerCount);
        ShowChance(_jobService.CalculateSuccessChance(Definition, _selectedFriendIds));
    }

    private Toggle ShowFriend(FriendPicSubView tile, Friend friend, bool isChecked)
    {
        tile.SetName(friend.TavrinName);
        tile.SetLevel(friend.Level);
        tile.SetChecked(isChecked);
        _friendListService.ShowFace(tile.Avatar, friend);

        var toggle = tile.RequireComponent<Toggle>();
        // Tiles come from a pool and may still carry another friend's listener. It is removed and
        // the value set without notice, since otherwise drawing would count as a toggle and call
        // UpdateView again from within itself.
        toggle.OnValueChanged.SetListener(null);
        toggle.SetWithoutNotify(isChecked);
        return toggle;
    }

    private void OnFriendToggled(int id, bool isOn)
    {
        // With WorkerCount 2 and two friends chosen, a third tick matches neither branch; the
        // redraw then unticks that tile, as its id isn't in the list.
        if (!isOn)
            _selectedFriendIds.Remove(id);
        else if (_selectedFriendIds.Count < Definition.WorkerCount)
            _selectedFriendIds.Add(id);
        UpdateView();
    }

    private void ShowChance(float chance)
    {
        SuccessChanceSlider.Value = chance;
        // The cast cuts off decimals rather than rounding: a chance of 0.666 reads as 66.
        SuccessChanceText.Value = LocalizationService.GetFormattedString("JobDetailPopupView.percent", (int)(chance * 100));
    }

    private void UpdateTimer(float secondsPassed)
    {
        if (_entry.Job is not { } job)
            return;

        int elapsed = _jobService.GetSecondsElapsed(job);
        // Without the cast the integer division would give 0 until the end. With 900 of 3600
        // seconds elapsed, the bar stands at 0.25 and 2700 seconds are left.
        TimeSlider.Value = (float)elapsed / Definition.Duration;
        TimeText.Value = LocalizationService.GetShortTimeString(TimeSpan.FromSeconds(Definition.Duration - elapsed));
        // Renewed with each tick, because the price is worked out from the elapsed time.
        PremiumValueText.Value = $"{_jobService.GetFinishJobCosts(job)}";
        if (_entry.IsFinished)
            Close();
    }

    private void StartJob()
    {
        // JobService copies the ids before it sends the request, so clearing the selection while
        // the answer is pending doesn't change who works.
        if (_selectedFriendIds.Count >= Definition.WorkerCount)
            _jobService.StartJob(Definition, _selectedFriendIds);
    }

    private void FinishNow()
    {
        // Payment stands last in the condition, so nothing is charged when there is no job or it
        // has just finished, and nothing is requested when the payment fails.
        if (_entry is { Job: { } job, IsFinished: false } && _currencyService.PayWithPremium(_jobService.GetFinishJobCosts(job)))
            _jobService.PremiumFinishJob(Definition, job);
    }

    private void Close()
    {
        // OnScreenShow keeps the selection when the same entry returns, so closing has to clear it
        // here.
        _selectedFriendIds.Clear();
        UiService.Hide(ScreenType.JobDetailPopup);
    }
}
