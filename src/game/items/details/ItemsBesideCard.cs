namespace ORV.Views;

/// <summary>
/// Beside an item's card the screen below stays in sight, so a click on another item there is meant for that one: its own card
/// takes the place of the first. A click on anything else closes the card.
/// </summary>
public sealed class ItemsBesideCard : Component, IHitTest
{
    public GameObject Background = null!;

    GameObject? IHitTest.HitTest(Vector2 screenPoint, GameObject? ordinaryHit) =>
        ordinaryHit == Background && FindItem(screenPoint) is { } item ? item : ordinaryHit;

    private GameObject? FindItem(Vector2 point)
    {
        var hit = World.Widgets.HitTest(point, part => !part.Transform.IsChildOf(Transform)).OrNull();
        return hit?.GetComponentInParent<Button>() is { Interactable: true, OnClick.ListenerCount: > 0 } && OpensCard(hit)
            ? hit
            : null;
    }

    /// <summary>Other tiles move their stack, or cost something.</summary>
    private static bool OpensCard(GameObject tile) =>
        tile.GetComponentInParent<EquipmentSlot>().Exists()
        || tile.GetComponentInParent<CraftingRecipeSlot>().Exists()
        || tile.GetComponentInParent<TraderSlotComponent>() is { NormalRoot.ActiveSelf: true }
        || (tile.GetComponentInParent<InventoryItemSlot>().Exists()
            && tile.GetComponentInParent<InventoryItemListWithTabs>() is { CharacterInventory: true, TransferItems: false });
}
