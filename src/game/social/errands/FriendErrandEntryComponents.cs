/*
 * Defines the rows for an errand's demands and rewards behind one interface, so that a single fill
 * method serves both lists. Each row casts the general view model to its own kind, and a model of
 * the wrong kind throws.
 */
namespace ORV.Views;

/// <summary>A small part of an errand's row.</summary>
public interface IFriendErrandEntryComponent
{
    void UpdateView(IFriendErrandViewModel model);
}

/// <summary>An item to bring, and how many of it backpack and camp hold.</summary>
public sealed class FriendErrandEntryDemand : Component, IFriendErrandEntryComponent
{
    public RequiredItemSlot RequiredItemSlot = null!;

    [Inject] private readonly InventoryService _inventoryService = null!;

    public void UpdateView(IFriendErrandViewModel model)
    {
        var demand = (FriendErrandEntryModel.DemandModel)model;
        // Counted when the row is filled; a later change of the inventory shows only after the
        // next UpdateView.
        int held = _inventoryService.GetInventoryItemAmount(demand.Item.Type);
        RequiredItemSlot.DisplayRequiredItem(demand.Item, held, demand.RequiredCount, itemSearchEnabled: true);
    }
}

/// <summary>A payment to expect.</summary>
public sealed class FriendErrandEntryReward : Component, IFriendErrandEntryComponent
{
    public Image Icon = null!;
    public Text CountText = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;

    public void UpdateView(IFriendErrandViewModel model)
    {
        var reward = (FriendErrandEntryModel.RewardModel)model;
        // A currency without a resource link leaves the icon without a sprite.
        Icon.Sprite = _resourceLinkingService.Get<CurrencyResourceLink>(reward.Currency.Type)?.CurrencyIcon;
        CountText.Value = $"{reward.Amount}";
    }
}
