using System.Text.Json.Nodes;
using ORV.Models;
using ORV.Proto;
using ORV.Server;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;

namespace Bench;

/// <summary>What a player of some level has about her: her pet, and the gear and meal that she can have got by then.</summary>
/// <param name="GearSteps">How many pieces of each kind she is ahead of that, or behind.</param>
internal sealed record Loadout(int Level, int GearSteps = 0, bool HasPet = true)
{
    private const string Pet = "pet_piglet";
    private const int FirstPetLevel = 3;
    private const int SecondPetRankLevel = 10;

    /// <summary>A pet that falls, or stays at home for a while, learns nothing.</summary>
    private const int LevelsPetIsBehind = 2;

    private static readonly ItemDefinition.Category[] Worn =
    [
        ItemDefinition.Category.HANDS, ItemDefinition.Category.HEAD, ItemDefinition.Category.TORSO,
        ItemDefinition.Category.LEGS, ItemDefinition.Category.FEET,
    ];

    /// <summary>About as much as the luck of crafting brings on all pieces together.</summary>
    private static readonly Dictionary<ItemDefinition.Category, string> Qualities = new()
    {
        [ItemDefinition.Category.HANDS] = "quality_keen",
        [ItemDefinition.Category.TORSO] = "quality_stout",
    };

    private static readonly BalancingProfile Data = GameDesign.Sample.Profile;

    public bool FightsWithPet => HasPet && Level >= FirstPetLevel;

    /// <summary>What her weapon and her pet do to enemies.</summary>
    public IEnumerable<string> Attacks =>
        from type in Pick(Data.items.Where(item => item.category == ItemDefinition.Category.HANDS)
            .GroupBy(item => item.category).Single())!.combat_actions.Concat(PetActions)
        where Data.combat_actions.Exists(action => action.type == type
            && action.target is Target.ENEMY or Target.ENEMIES)
        select type;

    private int PetRank => Level < SecondPetRankLevel ? 1 : 2;

    private IEnumerable<string> PetActions =>
        from action in Data.pets.Find(pet => pet.type == Pet)!.combat_actions
        where FightsWithPet && action.intValue == PetRank
        select action.stringValue;

    /// <param name="change">Changes the account further.</param>
    public Rig Starts(Rig rig, Action<JsonObject>? change = null)
    {
        rig.ChangesAccount(account =>
        {
            GiveTo(account);
            change?.Invoke(account);
        }).Start();
        return NodsAtNewLevel(rig);
    }

    /// <summary>On the map, with all of the story behind her that leads to the stage.</summary>
    public Rig StandsBefore(int stage, Rig rig, Action<JsonObject> change) => NodsAtNewLevel(rig.StandsBefore(stage, account =>
    {
        GiveTo(account.AsObject());
        change(account.AsObject());
    }));

    private static Rig NodsAtNewLevel(Rig rig)
    {
        // The game remembers the veteran's own level, and greets a higher one.
        if (rig.Get<UiService>().IsVisible(ScreenType.LevelUp))
            rig.Taps(InAStage.NewLevel);
        return rig;
    }

    /// <summary>As after a long rest, with her pet.</summary>
    public static void Recovers(Rig rig)
    {
        var (player, buffs) = (rig.Models.Get<CharacterModel>(), rig.Get<BuffService>());
        foreach (var injury in buffs.GetBuffs(player).Where(buff => buff.BuffDef.IsDebuff()).ToList())
            buffs.RemoveBuffAndPublish(player, injury);
        player.Health = player.AttributeCurrent.MaxHitpoints;
        if (player.EquippedPet is { } pet)
            (pet.Alive, pet.Health) = (true, int.MaxValue);
        rig.Settle();
    }

    private void GiveTo(JsonObject account)
    {
        (account["level"], account["experience"]) = (Level, Data.levels[Level - 1].required_exp);
        account["equipment"] = new JsonArray(
            [.. from item in Data.items
                where Worn.Contains(item.category)
                group item by item.category into kind
                let piece = Pick(kind)
                where piece is not null
                select Describe(piece)]);
        account["buffs"] = new JsonArray(new JsonObject { ["definition"] = PickMeal(), ["duration"] = 99 });
        account["equipped_pet"] = FightsWithPet ? Pet : null;
        var pet = account["pets"]![0]!;
        (pet["level"], pet["rank"]) = (Math.Max(1, Level - LevelsPetIsBehind), PetRank);
    }

    private static JsonObject Describe(ItemDefinition item) => new()
    {
        ["id"] = 1000 + Data.items.IndexOf(item),
        ["definition"] = item.type,
        ["count"] = 1,
        ["durability"] = item.max_durability,
        ["level"] = item.level,
        ["prefix"] = Qualities.GetValueOrDefault(item.category),
    };

    /// <summary>Making a thing takes about a level longer than learning how, and the first club comes with the beach.</summary>
    private ItemDefinition? Pick(IGrouping<ItemDefinition.Category, ItemDefinition> kind)
    {
        List<ItemDefinition> pieces = [.. kind.OrderBy(item => item.level)];
        int newest = pieces.FindLastIndex(item => item.level < Level);
        if (newest < 0 && kind.Key == ItemDefinition.Category.HANDS)
            newest = 0;
        return newest < 0 ? null : pieces[Math.Clamp(newest + GearSteps, 0, pieces.Count - 1)];
    }

    private string PickMeal() =>
        (from item in Data.items
         where item.category == ItemDefinition.Category.FOOD && item.level <= Level
         join buff in Data.buffs on item.buff equals buff.type
         where buff.modifier!.attack + buff.modifier.defence + buff.modifier.hit_points_max > 0
         orderby item.level
         select buff.type).Last();
}
