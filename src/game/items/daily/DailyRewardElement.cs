/*
 * Displays the state it is handed and decides nothing itself. Init may run again on the same tile
 * with new values, while Selection is left to the calendar, which switches it for its tiles
 * together.
 */
namespace ORV.Views;

/// <summary>One day of the calendar of gifts.</summary>
public sealed class DailyRewardElement : Component
{
    public Button Button = null!;
    public Text DayText = null!;
    public Text CountText = null!;
    public DailyRewardPicture Picture = null!;
    public GameObject PastBackground = null!;
    public GameObject ClaimedCheckMark = null!;
    public GameObject TodayBackground = null!;
    public GameObject TodayText = null!;
    public GameObject Selection = null!;

    private int _rewardIndex;

    public void Init(
        int rewardIndex,
        BalancingModel.ItemDefinition item,
        int count,
        bool hasBeenClaimed,
        bool isTodaysReward,
        Action<DailyRewardElement> rewardPressed)
    {
        _rewardIndex = rewardIndex;
        // The index starts at 0 and the shown day at 1, so index 0 reads as day 1.
        DayText.Value = $"{rewardIndex + 1}";
        CountText.Value = $"{count}";
        CountText.GameObject.SetActive(count > 1);
        Picture.UpdateSprites(item);
        // Hands over the tile itself, from which the receiver can read the index and which the
        // calendar compares to mark the selection.
        Button.OnClick.SetListener(() => rewardPressed(this));
        PastBackground.SetActive(hasBeenClaimed);
        ClaimedCheckMark.SetActive(hasBeenClaimed);
        TodayBackground.SetActive(isTodaysReward);
        TodayText.SetActive(isTodaysReward);
    }

    public int GetRewardIndex() => _rewardIndex;
}
