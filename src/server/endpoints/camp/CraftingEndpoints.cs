/*
 * Turns ingredients into items at the camp's stations and lets the player replace the latest
 * result by a new roll. Craft checks recipe, station and materials, while the two ways to reroll
 * differ only in how they are paid and meet in Reroll. Both paths end in Produce, which makes the
 * items, grants them and notes the id of the first in LastCraftedId. That id is what ties a later
 * reroll to its item.
 */
using static ORV.Models.CharacterModel.Freemium;

namespace ORV.Server;

/// <summary>Crafting, and trying again for better qualities.</summary>
internal static class CraftingEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Book<EntityIdentifier>("/crafting/craft", Craft);
        routes.Book<EntityIdentifier>("/crafting/reroll", RerollWithPremium);
        routes.Book<EntityIdentifier>("/crafting/rerollFree", RerollForFree);
    }

    private static GodMessage Craft(Player player, EntityIdentifier request)
    {
        var recipe = player.Balancing.Recipes.Require(request.type);
        Refusal.Unless(player.Character.Knows(recipe.Type), ErrorCodes.RecipeLocked);
        Refusal.Unless(player.Camp.GetLevel(recipe.CraftingStation) > 0, ErrorCodes.NoCraftingStation);
        // Picks the stacks and refuses if they fall short, but takes nothing yet. They are removed
        // only after the result has been made.
        var materials = player.Belongings.RequireMaterials(recipe.Ingredients, ErrorCodes.CraftingNeedsMaterials);

        // Like the client: first the result, then the ingredients. The order decides which stacks keep their ids.
        var answer = Produce(player, recipe);
        // Null means that the perk has not fired. When it fires, the chosen materials simply stay
        // where they are.
        if (player.Stable.TriggerPerk(BalancingModel.PerkType.FreeCraft) is null)
            player.Belongings.Remove(materials);
        player.Quests.Count(QuestType.ACHIEVEMENT_CRAFT_ITEMS, 1, recipe.Result[0].ItemDefinition.Type);
        return answer;
    }

    private static GodMessage RerollWithPremium(Player player, EntityIdentifier request)
    {
        player.Purse.PayPremium(player.Balancing.CostCraftingReroll);
        return Reroll(player, request);
    }

    private static GodMessage RerollForFree(Player player, EntityIdentifier request)
    {
        player.Purse.PayFreeUse(FreemiumType.CRAFTING_REROLL);
        return Reroll(player, request);
    }

    private static GodMessage Reroll(Player player, EntityIdentifier request)
    {
        var recipe = player.Balancing.Recipes.Require(request.type);
        // Only the latest result can be rerolled, and only while it is in the backpack. Produce
        // notes a new id each time, so the replacement can be rerolled in turn.
        var crafted = player.Belongings.GetFromBackpack(player.State.LastCraftedId);
        // The request names a recipe and not an item, so the item must match what that recipe
        // yields; otherwise a cheap item could be traded for another recipe's result.
        bool isItsResult = crafted.ItemDefinition.Equals(recipe.Result[0].ItemDefinition);
        Refusal.Unless(recipe.Rerollable && isItsResult, ErrorCodes.ItemNotFound);

        player.State.Backpack.Items.Remove(crafted);
        player.Quests.Count(QuestType.HIDDEN_REROLL_CRAFTING);
        return Produce(player, recipe);
    }

    private static GodMessage Produce(Player player, BalancingModel.RecipeDefinition recipe)
    {
        var items = player.ItemMaker.Craft(recipe);
        player.State.LastCraftedId = items[0].id;
        if (player.Models.ConvertItemToInventoryItem(items[0]).GetRarity() == BalancingModel.ItemRarity.Legendary)
            player.Quests.Count(QuestType.ACHIEVEMENT_CRAFT_LEGENDARY);
        return new GodMessage { message_loot = player.Belongings.Grant(items) };
    }
}
