/*
 * Manages the pets that a player owns, from buying them with shards to feeding, ranking up and
 * reviving. Requests name a pet by its type, which works as a key because Summon refuses a second
 * one of the same type. Handlers find the pet through the stable, take the payment and then change
 * the pet or the player's state. Feeding from the backpack and feeding for free meet in Nourish.
 */
using static ORV.Models.CharacterModel.Freemium;

namespace ORV.Server;

/// <summary>Summoning, raising and taking along pets.</summary>
internal static class PetEndpoints
{
    /// <summary>A pet that comes late has grown up on the island: a cub would fall at the first blow.</summary>
    private const int LevelsBehindOwner = 2;

    public static void Map(Routes routes)
    {
        routes.Serve("/pet/list", List);
        routes.Book<EntityIdentifier>("/pet/summon", Summon);
        routes.Book<EntityIdentifier>("/pet/upgrade", Upgrade);
        routes.Book<EntityIdentifier>("/pet/equip", Equip);
        routes.Book<EntityIdentifier>("/pet/unequip", Unequip);
        routes.Book<PetRename>("/pet/rename", Rename);
        routes.Book<PetFood>("/pet/feed", Feed);
        routes.Book<PetFood>("/pet/feedFree", FeedForFree);
        routes.Book<EntityIdentifier>("/pet/kill", Kill);
        routes.Book<EntityIdentifier>("/pet/revive", Revive);
    }

    private static GodMessage List(Player player) => new() { message_pet_stable = player.Stable.ToWire() };

    private static GodMessage Summon(Player player, EntityIdentifier request)
    {
        var definition = player.Balancing.PetDefinitions.Require(request.type);
        // Keeps one pet per type, on which every lookup by type in the other handlers relies.
        Refusal.Unless(!player.State.Pets.Exists(pet => pet.type == definition.Type), ErrorCodes.PetOwned);
        player.Purse.Pay(definition.ShardCurrency, definition.ShardUnlockAmount);

        // An owner at level 10 gets a pet at level 8; owners up to level 3 get one at level 1. Its
        // experience is set to what that level requires, so that the two agree from the start.
        int level = Math.Max(1, player.State.Level - LevelsBehindOwner);
        player.State.Pets.Add(new Pet
        {
            id = player.NewId(),
            type = definition.Type,
            name = "",
            level = level,
            experience = player.Balancing.GetLevel(level).RequiredExperience,
            rank = definition.UnlockRank,
        });
        player.Quests.Count(QuestType.ACHIEVEMENT_COLLECT_PETS, 1, definition.Type);
        return List(player);
    }

    private static void Upgrade(Player player, EntityIdentifier request)
    {
        var pet = player.Stable.Get(request.type);
        // The camp's pet building sets the limit. With a capacity of 3, a pet of rank 2 may rise
        // once more and one of rank 3 is refused.
        int highestRank = player.Camp.GetCapacity(BalancingModel.BuildingDefinition.BuildingCategory.Pet);
        Refusal.Unless(pet.rank < highestRank, ErrorCodes.PetAtMaxRank);
        string shards = player.Balancing.GetPet(pet.type).ShardCurrency;
        // The price follows from the present rank, so it is paid before the rank is raised, and in
        // the shards of this pet's own type.
        player.Purse.Pay(shards, PetRules.GetShardsForNextRank(player.Balancing, pet.rank));
        player.Stable.RaiseRank(pet);
    }

    private static void Equip(Player player, EntityIdentifier request)
    {
        // The lookup makes sure that the player owns the pet. The state has room for one type, so
        // equipping a second pet replaces the first.
        player.State.EquippedPet = player.Stable.Get(request.type).type;
        player.AnnounceIndicators();
    }

    private static void Unequip(Player player, EntityIdentifier request)
    {
        // Naming a pet that is not equipped is no fault and leaves the equipped one in place. The
        // indicators are announced either way.
        if (player.Stable.Get(request.type) == player.Stable.Equipped)
            player.State.EquippedPet = null;
        player.AnnounceIndicators();
    }

    /// <summary>
    /// Pets follow the same rule as players: trimmed, 1 to 32 characters and no control characters.
    /// </summary>
    private static void Rename(Player player, PetRename request) =>
        player.Stable.Get(request.type).name = SettingsEndpoints.RequireName(request.name);

    private static void Feed(Player player, PetFood request)
    {
        var food = player.Belongings.GetFromBackpack(request.item_id);
        var kind = food.ItemDefinition;
        // Checked before one unit is taken, so an item of the wrong category stays in the
        // backpack.
        Refusal.Unless(kind.Category == BalancingModel.ItemDefinition.ItemCategory.PetFood, ErrorCodes.ItemNotUsable);
        InventoryRules.Take(player.State.Backpack, food, 1);
        Nourish(player, request, kind);
    }

    /// <summary>
    /// The free use itself supplies the food's definition, so the item id in the request is not
    /// read and the backpack stays as it is.
    /// </summary>
    private static void FeedForFree(Player player, PetFood request) =>
        Nourish(player, request, player.Purse.PayFreeUse(FreemiumType.PET_FEED).ItemDefinition!);

    private static void Nourish(Player player, PetFood request, BalancingModel.ItemDefinition food)
    {
        // The gain comes from the food's definition, so a free feeding is worth as much as a
        // bought one with the same food.
        player.Stable.GainExperience(player.Stable.Get(request.type), food.Experience);
        player.Quests.Count(QuestType.PROGRESS_PET_FEED, 1, request.type);
    }

    private static void Kill(Player player, EntityIdentifier request) => player.Stable.KnockOut(player.Stable.Get(request.type));

    private static void Revive(Player player, EntityIdentifier request)
    {
        var pet = player.Stable.Get(request.type);
        // The price depends on the time the pet would still lie down: with dead_until 600 seconds
        // ahead, ten minutes are charged. Clearing dead_until first would lose that number.
        player.Purse.PayPremium(PriceRules.GetPetReviveCost(TimeSpan.FromSeconds(pet.dead_until - player.Now)));
        pet.dead_until = 0;
    }
}
