/*
 * Sets the common course of a quest log row, while subclasses supply the data, the claimable test,
 * the claim and the bar's values. Initialize takes a snapshot from GetData, writes it to the
 * fields and calls UpdateProgress, which shows either the button or the bar. UpdateProgress can be
 * repeated alone when only the progress has changed; new texts or rewards need Initialize again.
 */
namespace ORV.Views;

/// <summary>A row of the quest log: its rewards, and a bar that gives way to a button when they are due.</summary>
public abstract class ProgressListItem : Listener
{
    public Text Headline = null!;
    public Text Description = null!;
    public Image Icon = null!;
    public GameObject ProgressbarContainer = null!;
    public Slider ProgressSlider = null!;
    public Text SliderCounter = null!;
    public Button ClaimButton = null!;
    public RewardCollectionComponent RewardCollection = null!;

    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;

    [Inject] protected LocalizationService LocalizationService { get; private set; } = null!;

    [Inject] protected ResourceLinkingService Links { get; private set; } = null!;

    [Inject] protected BalancingService BalancingService { get; private set; } = null!;

    protected ProgressListItemData Data { get; private set; } = null!;

    public virtual void Initialize()
    {
        // Must come first, since the lines below and overrides of UpdateProgress read Data.
        Data = GetData();
        Headline.Value = Data.Headline;
        Description.Value = Data.Description;
        Icon.Sprite = Data.Icon;
        RewardCollection.UpdateRewards(Data.Rewards);
        UpdateProgress();
        ClaimButton.OnClick.SetListener(Claim);
    }

    protected virtual void UpdateProgress()
    {
        bool isClaimable = IsClaimable();
        ClaimButton.GameObject.SetActive(isClaimable);
        ProgressbarContainer.SetActive(!isClaimable);
        // Asked only while the bar is visible, so a claimable row keeps its old bar values out of
        // sight.
        if (!isClaimable)
            UpdateProgressSlider(SliderCounter, ProgressSlider);
    }

    protected abstract ProgressListItemData GetData();

    protected abstract bool IsClaimable();

    protected abstract void Claim();

    protected abstract void UpdateProgressSlider(Text counter, Slider slider);

    /// <summary>
    /// Uses the rewards from the last Initialize, even if the quest has since moved on to another
    /// level.
    /// </summary>
    protected void LetRewardsFly() =>
        _lootFeedbackService.ShowClaimed(Data.Rewards.ConvertAll(reward => reward.ToInventoryItemModel()));
}
