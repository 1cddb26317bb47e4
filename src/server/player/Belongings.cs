using PerkType = ORV.Models.BalancingModel.PerkType;

namespace ORV.Server;

/// <summary>A player's backpack, camp storage and equipment, changed step for step as the client changes its copy.</summary>
internal sealed class Belongings(Player player)
{
    /// <summary>With the size that it has at this moment.</summary>
    public InventoryModel Backpack
    {
        get
        {
            State.Backpack.Size = AttributeRules.GetInventorySize(player.Character.Attributes, State.Backpack.SlotsBought);
            return State.Backpack;
        }
    }

    private PlayerState State => player.State;

    public InventoryItemModel GetFromBackpack(int id) =>
        State.Backpack.Items.Require(item => item.Id == id, ErrorCodes.ItemNotFound);

    public InventoryItemModel GetCarriedOrWorn(int id) => State.Equipment.Find(item => item.Id == id) ?? GetFromBackpack(id);

    /// <returns>The items as a payload, for the requests at which the client waits to be told what it gets.</returns>
    public Loot Grant(IEnumerable<Item> items, bool countsAsCollected = true)
    {
        var loot = items.ToLoot();
        foreach (var item in player.Models.ConvertItems(loot.items))
        {
            if (item.ItemDefinition.UnlockRecipes.Count > 0)
            {
                item.Count = player.Stable.ApplyPerk(PerkType.ExtraBlueprints, item.Count);
                player.Quests.Count(QuestType.PROGRESS_FIND_BLUEPRINTS, item.Count, item.ItemDefinition.Type);
            }

            if (item.ItemDefinition.AutoConsume)
                ConsumeAtOnce(item);
            else
                Stow(item, countsAsCollected);
        }

        return loot;
    }

    /// <summary>Lets one unit take effect; taking it out of the backpack is up to the caller.</summary>
    /// <returns>False when it came to nothing: its recipe was known, or its currency is at the limit.</returns>
    public bool Consume(BalancingModel.ItemDefinition item)
    {
        var character = player.Character;
        if (item.Buff.Length > 0)
            character.AddBuff(player.Balancing.GetBuff(item.Buff));
        if (item.Experience > 0)
            character.GainExperience(item.Experience);
        character.RemoveBuffs(buff => buff.RemoveItem == item.Type);
        if (item.Heal > 0)
            character.Heal(player.Stable.ApplyPerk(PerkType.ExtraFoodHeal, item.Heal));

        State.Premium += item.Premium;
        State.MysteryKeys += item.MysteryKeys;
        State.Knowledge.Add(item.Knowledge);

        bool unlocked = character.Unlock(item.UnlockRecipes, item.UnlockBuildings);
        bool paidOut = item.PurseReward.Count == 0 || player.Purse.AddAll(item.PurseReward);
        return unlocked && paidOut;
    }

    /// <summary>Pays for the stacks as one sale, and takes them out of the backpack.</summary>
    public void Sell(List<InventoryItemModel> stacks)
    {
        if (stacks.Count == 0)
            return;

        int value = stacks.Sum(stack => PriceRules.GetSellValue(player.Balancing, stack));
        player.Purse.Add(player.Balancing.GeneralSellCurrency, player.Stable.ApplyPerk(PerkType.ExtraShells, value));
        State.Backpack.Items.RemoveAll(stacks.Contains);
    }

    /// <summary>What the materials come to once missing ones are crafted; refuses with the code when that is too much.</summary>
    public Dictionary<string, int> RequireMaterials(IEnumerable<BalancingModel.RecipeDefinition.Material> materials, string code)
    {
        var required = IngredientRules.GetRequired(player.Balancing, materials, GetStock, CanCraft);
        Refusal.Unless(required.All(material => GetStock(material.Key) >= material.Value), code);
        return required;
    }

    /// <summary>From the backpack first, then from the storage.</summary>
    public void Remove(Dictionary<string, int> amounts)
    {
        foreach (var (type, amount) in amounts)
            InventoryRules.Remove(State.Storage, type, InventoryRules.Remove(State.Backpack, type, amount));
    }

    /// <summary>The tool that a point of interest wears out: the most worn one that still works.</summary>
    public InventoryItemModel? FindUsable(string type) =>
        InventoryRules.GetStacks(State.Backpack, type).Where(item => !item.IsBroken()).MinBy(item => item.Durability);

    /// <summary>Whether it is worn, carried or stored.</summary>
    public bool Has(string type) => GetStock(type) > 0 || State.Equipment.Exists(item => item.ItemDefinition.Type == type);

    /// <summary>It would be turned into shells at once: its recipe is known, or all charms of its kind are collected.</summary>
    public bool IsOfNoUse(string type) =>
        player.Balancing.GetItem(type) is var item
        && (item.UnlockRecipes.Exists(player.Character.Knows)
            || item.PurseReward.Exists(reward => player.Purse.IsComplete(reward.type!)));

    private void Stow(InventoryItemModel item, bool countsAsCollected)
    {
        if (countsAsCollected)
            player.Quests.Count(QuestType.ACHIEVEMENT_COLLECT_ITEMS, item.Count, item.ItemDefinition.Type);
        InventoryRules.Add(State.Backpack, item);
    }

    private void ConsumeAtOnce(InventoryItemModel item)
    {
        while (item.AutoConsumedCount < item.Count && Consume(item.ItemDefinition))
            item.AutoConsumedCount++;
        if (item.AutoConsumedCount < item.Count)
            Sell([item]);
    }

    private int GetStock(string type) =>
        InventoryRules.GetAmount(State.Backpack, type) + InventoryRules.GetAmount(State.Storage, type);

    private bool CanCraft(BalancingModel.RecipeDefinition recipe) =>
        player.Camp.GetLevel(recipe.CraftingStation) > 0 && player.Character.Knows(recipe.Type);
}
