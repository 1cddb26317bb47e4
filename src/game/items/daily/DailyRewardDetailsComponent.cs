/*
 * Shows one reward at a time and opens its item popup on request. Init connects the info button,
 * and SetReward fills the texts and picture and keeps the reward as an inventory item for a later
 * press.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>The gift of the selected day, large and by name.</summary>
public sealed class DailyRewardDetailsComponent : Component
{
    private const string TodaysRewardKey = "DailyLogin.TodaysReward";
    private const string RewardKey = "DailyLogin.Reward";

    public Text Headline = null!;
    public Text ItemName = null!;
    public DailyRewardPicture Picture = null!;
    public Button InfoButton = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly ItemHelper _itemHelper = null!;

    /// <summary>
    /// Null until the first SetReward, which is why the button's handler checks it.
    /// </summary>
    private InventoryItemModel? _rewardItem;

    public void Init()
    {
        InfoButton.OnClick.SetListener(OnInfoButtonPressed);
    }

    public void SetReward(BalancingModel.DailyLoginDefinition.ProductDefinition reward, bool isTodaysReward)
    {
        Picture.UpdateSprites(reward.Item);
        // The name helper and the detail popup work on an inventory item, not on a reward
        // definition, so one is built here from the definition, at full durability. It is not
        // added to the inventory here.
        _rewardItem = new InventoryItemModel
        {
            ItemDefinition = reward.Item,
            Count = reward.Count,
            PrefixQualityDefinition = reward.PrefixQualityDefinition,
            SuffixQualityDefinition = reward.SuffixQualityDefinition,
            Durability = reward.Item.MaxDurability,
        };
        Headline.Value = _localizationService.GetTranslation(isTodaysReward ? TodaysRewardKey : RewardKey);
        ItemName.Value = _itemHelper.GetFullItemName(_rewardItem);
        // A gift that is consumed automatically has no details to open.
        InfoButton.GameObject.SetActive(!reward.Item.AutoConsume);
    }

    private void OnInfoButtonPressed()
    {
        if (_rewardItem is not null)
            _uiService.Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(_rewardItem, showButtons: false));
    }
}
