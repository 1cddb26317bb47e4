/*
 * Lays out the reward tiles in rows of four and reports which one is selected. Init fills the
 * tiles but selects none, so the caller follows it with SelectReward. That call and a press on a
 * tile both end in Select, which moves the mark and then invokes the callback given to Init.
 */
namespace ORV.Views;

/// <summary>The calendar: a tile for each day of the month, of which one is selected.</summary>
public sealed class DailyRewardsComponent : Component
{
    private const int MaxRewardsPerRow = 4;

    public GameObject RewardsParent = null!;
    public DailyRewardElement LeftTemplate = null!;
    public DailyRewardElement MiddleTemplate = null!;
    public DailyRewardElement RightTemplate = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly DailyLoginService _dailyLoginService = null!;
    private readonly List<DailyRewardElement> _rewardElements = [];

    private Action<DailyRewardElement>? _selectedRewardChanged;

    public void Init(Action<DailyRewardElement> selectedRewardChanged)
    {
        _selectedRewardChanged = selectedRewardChanged;
        var rewards = _dailyLoginService.GetDailyRewards();
        // The smaller number wins: 31 rewards in a month of 30 days make 30 tiles. This also keeps
        // each tile's index within the rewards.
        InstantiateRewardElements(Math.Min(rewards.Count, _dailyLoginService.GetDaysInMonth()));
        foreach (var (day, tile) in _rewardElements.Index())
        {
            var (item, count) = (rewards[day].Item, rewards[day].Item.CountContents(rewards[day].Count));
            bool isToday = _dailyLoginService.IsTodaysDailyLoginReward(day);
            tile.Init(day, item, count, _dailyLoginService.IsRewardClaimed(day), isToday, Select);
        }
    }

    public void SelectReward(int rewardIndex)
    {
        // An index outside the calendar selects nothing, and the callback is not invoked.
        if (_rewardElements.ElementAtOrDefault(rewardIndex).OrNull() is { } tile)
            Select(tile);
    }

    private void Select(DailyRewardElement selected)
    {
        foreach (var tile in _rewardElements)
            tile.Selection.SetActive(ReferenceEquals(tile, selected));
        _selectedRewardChanged?.Invoke(selected);
    }

    /// <summary>A month of another length ends its last row elsewhere, so it gets new tiles.</summary>
    private void InstantiateRewardElements(int days)
    {
        if (days == _rewardElements.Count)
            return;

        _instantiationService.DestroyAllChildren(RewardsParent);
        // The list has to be emptied along with the parent, or it would keep destroyed tiles and
        // shift the index of the new ones.
        _rewardElements.Clear();
        for (int day = 0; day < days; day++)
        {
            var template = GetTemplate(day, isLastElement: day == days - 1).GameObject;
            var tile = _instantiationService.InstantiatePrefabAsChild(template, RewardsParent);
            _rewardElements.Add(tile.RequireComponent<DailyRewardElement>());
        }
    }

    /// <summary>
    /// Indices 0 to 3 give left, middle, middle, right. With 30 days the last index is 29, second
    /// in its row, and gets the right end. With 29 days the last index is 28, alone in its row, and
    /// stays a left tile.
    /// </summary>
    private DailyRewardElement GetTemplate(int index, bool isLastElement) => (index % MaxRewardsPerRow) switch
    {
        0 => LeftTemplate,
        MaxRewardsPerRow - 1 => RightTemplate,
        _ => isLastElement ? RightTemplate : MiddleTemplate,
    };
}
