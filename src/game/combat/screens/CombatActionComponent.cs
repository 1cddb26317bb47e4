using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>A row of the combat actions that an item grants.</summary>
public sealed class CombatActionComponent : Component
{
    public CombatActionComponentSlot CombatActionPrefab = null!;
    public ItemRarityColorsResourceLink? ColorScheme;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    public void DisplayCombatActions(ItemDefinition item) => DisplayCombatActions(item.CombatActions);

    /// <summary>What the item owes to its qualities is framed in the colour of its rarity.</summary>
    public void DisplayCombatActions(InventoryItemModel item)
    {
        var actions = item.GetCombatActions();
        foreach (var (action, slot) in actions.Zip(DisplayCombatActions(actions)))
        {
            if (!item.ItemDefinition.CombatActions.Contains(action) && ColorScheme.Exists())
                slot.SetRarity(ColorScheme, item.GetRarity());
        }
    }

    /// <param name="actorType">The fighter who lends the sounds that the actions' links omit.</param>
    public List<CombatActionComponentSlot> DisplayCombatActions(List<CombatActionDefinition> actions, string? actorType = null)
    {
        _instantiationService.DestroyAllChildren(GameObject);
        return actions.ConvertAll(action =>
        {
            var slot = _instantiationService.InstantiatePrefabAsChild(CombatActionPrefab.GameObject, GameObject)
                .RequireComponent<CombatActionComponentSlot>();
            slot.DisplayCombatAction(action, actorType);
            return slot;
        });
    }
}
