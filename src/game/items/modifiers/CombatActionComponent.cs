/*
 * Fills a row with one slot per combat action, taken from a definition, an item or a plain list.
 * The overloads end in the list version, which empties the row and builds the slots; the item
 * version then colours some of them.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>A row of the combat actions that an item grants.</summary>
public sealed class CombatActionComponent : Component
{
    public GameObject CombatActionPrefab = null!;
    public ItemRarityColorsResourceLink ColorScheme = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    public void DisplayCombatActions(ItemDefinition definition) => DisplayCombatActions(definition.CombatActions);

    /// <summary>Those that come from the item's qualities alone are ringed in the colour of its rarity.</summary>
    public void DisplayCombatActions(InventoryItemModel item)
    {
        // Duplicates are dropped, so an action granted twice gets one slot.
        var actions = item.GetCombatActions().Distinct().ToList();
        // Zip pairs by position, which holds because the list version returns one slot per action
        // in the same order.
        foreach (var (action, slot) in actions.Zip(DisplayCombatActions(actions)))
        {
            if (!item.ItemDefinition.CombatActions.Contains(action))
                slot.SetRarity(ColorScheme, item.GetRarity());
        }
    }

    public List<CombatActionComponentSlot> DisplayCombatActions(List<CombatActionDefinition> actions)
    {
        _instantiationService.DestroyAllChildren(GameObject);
        return actions.ConvertAll(action =>
        {
            var slot = _instantiationService.InstantiatePrefabAsChild(CombatActionPrefab, GameObject)
                .RequireComponent<CombatActionComponentSlot>();
            slot.DisplayCombatAction(action);
            return slot;
        });
    }
}
