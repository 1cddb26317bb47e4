using ORV.Game.NPC;
using ORV.Models;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.Views;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace Bench.Campaign;

/// <summary>Keeps the castaway in shape: food, remedies, gear, skills, quests, the pet and the camp.</summary>
internal sealed class Provider(Hands hands)
{
    private const double HurtShare = 0.6;
    private const double HungryShare = 0.75;
    private const int WearToMend = 10;
    private const int MostMeals = 8;
    private const double WellShare = 0.9;
    private const double HealthKeptForBosses = 0.35;
    private const float BossDistance = 18;

    private static readonly ItemCategory[] Worn =
        [ItemCategory.Hands, ItemCategory.Head, ItemCategory.Torso, ItemCategory.Legs, ItemCategory.Feet, ItemCategory.Back];

    private int _patience;

    private Rig Rig => hands.Rig;

    private CharacterModel Me => Rig.Models.Get<CharacterModel>();

    private InventoryModel Backpack => Rig.Models.Get<InventoryModel>();

    private BalancingModel Data => Rig.Models.Get<BalancingModel>();

    public string Weapon => Me.Equipment.Find(item => item.ItemDefinition.Category == ItemCategory.Hands) is { } weapon
        ? weapon.ItemDefinition.Type["item_HANDS_".Length..]
        : "none";

    /// <summary>Out in a stage: eats or bandages if need be. One attempt at a time, and not again at once if it fails.</summary>
    public bool Recovers()
    {
        if (_patience-- > 0)
            return false;

        double health = (double)Me.Health / Me.AttributeCurrent.MaxHitpoints - (IsBossNear ? HealthKeptForBosses : 0);
        bool isHungry = Me.Hunger.Current > HungryShare * Me.Hunger.Max;
        if (health > HurtShare && !isHungry)
            return false;

        if (PicksFood(isHungry) is not { } food)
        {
            _patience = 60;
            return false;
        }

        Consumes(food);
        return true;
    }

    private bool IsBossNear => Rig.World.Scenes.FindComponents<EnemyNpcBehaviour>().Exists(enemy => enemy.IsActiveAndEnabled
        && enemy.EncounterDefinition?.Definition is { CombatRole: EnemyDefinition.CombatRoleType.Leader }
        && Vector3.Distance(enemy.Transform.Position, Rig.Castaway().Transform.Position) < BossDistance);

    /// <summary>On the map: quests, skills, gear, food.</summary>
    public void Prepares()
    {
        hands.Clears();
        Learns();
        Dresses();
        SellsOldGear();
        Repairs();
        FeedsPet();
        Dines();
        Heals();
    }

    private void FeedsPet()
    {
        var pets = Rig.Get<PetService>();
        InventoryItemModel? FindFood() => Backpack.Items.Find(item => item.ItemDefinition.Category == ItemCategory.PetFood);
        if (pets.GetEquippedPet() is { Alive: true } pet && !pets.IsMaxLevel(pet) && FindFood() is { } food)
            hands.Exhausts(
                hands.At("PetFeed", "feed_btn"),
                hands.At("inventory_btn"), hands.At(() => TileOf(food.Id)), hands.At("ItemDetailPopup", "main_btn"));
    }

    /// <summary>A cooked meal strengthens for some stages, and heals after each of them.</summary>
    private void Dines()
    {
        var meal = Backpack.Items.Where(item => item.ItemDefinition is { Category: ItemCategory.Food, Buff.Length: > 0 })
            .MaxBy(item => item.ItemDefinition.Level);
        if (meal is not null && !Me.Hunger.HasFoodBuff)
            Consumes(meal);
    }

    /// <summary>It takes the room that new finds need.</summary>
    private void SellsOldGear()
    {
        foreach (var old in Backpack.Items.FindAll(item => item.ItemDefinition.IsEquippable))
        {
            int id = old.Id;
            hands.Gets(
                () => !Backpack.Items.Exists(item => item.Id == id),
                hands.At("inventory_btn"), hands.At(() => TileOf(id)), hands.At("ItemDetailPopup", "sell_btn"),
                hands.At("Confirmation", "ok_btn"));
        }
    }

    /// <summary>What she wears and the tools in her backpack, before they break.</summary>
    private void Repairs()
    {
        var tools = Backpack.Items.Where(item => item.ItemDefinition.GetItemSubCategory() == ItemSubCategory.Tool);
        foreach (var worn in Me.Equipment.Concat(tools).Where(item => item.Durability < WearToMend).ToList())
        {
            if (!Backpack.Items.Exists(item => item.ItemDefinition.Category == ItemCategory.Repair))
                return;

            string slot = $"slot_{worn.ItemDefinition.Category}".ToLowerInvariant();
            int before = worn.Durability;
            hands.Gets(
                () => !Me.Equipment.Concat(Backpack.Items).Any(item => worn.IsSameStack(item) && item.Durability <= before),
                hands.At("inventory_btn"),
                Me.Equipment.Contains(worn) ? hands.At("Inventory", slot) : hands.At(() => TileOf(worn.Id)),
                hands.At("ItemDetailPopup", "repair_btn"),
                hands.At("RepairItemPopup", "large_kit", "use_btn"), hands.At("RepairItemPopup", "small_kit", "use_btn"));
        }
    }

    private void Heals()
    {
        for (int meals = 0; meals < MostMeals && Me.Health < WellShare * Me.AttributeCurrent.MaxHitpoints; meals++)
        {
            if (PicksFood(isHungry: false) is not { } food || !Consumes(food))
                return;
        }
    }

    private InventoryItemModel? PicksFood(bool isHungry) => Backpack.Items
        .Where(item => item.ItemDefinition is { Heal: > 0 } kind && !kind.AutoConsume
            && (kind.Category == ItemCategory.Food || (kind.Category == ItemCategory.Consumable && !isHungry)))
        .OrderBy(item => item.ItemDefinition.Buff.Length > 0 && Me.Hunger.HasFoodBuff)
        .ThenByDescending(item => item.ItemDefinition.Buff.Length > 0 && !Me.Hunger.HasFoodBuff)
        .ThenBy(item => Math.Abs(item.ItemDefinition.Heal - (Me.AttributeCurrent.MaxHitpoints - Me.Health)))
        .FirstOrDefault();

    private bool Consumes(InventoryItemModel item)
    {
        int before = item.Count;
        int id = item.Id;
        return hands.Gets(
            () => Backpack.Items.Find(stack => stack.Id == id)?.Count != before,
            hands.At("inventory_btn"), hands.At(() => TileOf(id)), hands.At("ItemDetailPopup", "main_btn"),
            hands.At("BuffOverwritePopup", "confirm_btn"));
    }

    private Component? TileOf(int id)
    {
        if (!Rig.Shows(ScreenType.Inventory))
            return null;

        var stacks = Backpack.Items.ToList();
        stacks.Sort();
        return hands.Ui.GetLoadedBaseView<InventoryView>(ScreenType.Inventory)!.InventorySlotList
            .GetComponentsInChildren<InventoryItemSlot>().ElementAtOrDefault(stacks.FindIndex(stack => stack.Id == id));
    }

    private void Dresses()
    {
        foreach (var category in Worn)
        {
            var worn = Me.Equipment.Find(item => item.ItemDefinition.Category == category);
            var best = Backpack.Items.Where(item => item.ItemDefinition.Category == category && !item.IsBroken()).MaxBy(WorthOf);
            if (best is null || (worn is not null && !worn.IsBroken() && WorthOf(worn) >= WorthOf(best)))
                continue;

            int id = best.Id;
            hands.Gets(
                () => Me.Equipment.Exists(item => item.Id == id),
                hands.At("inventory_btn"), hands.At(() => TileOf(id)), hands.At("ItemDetailPopup", "main_btn"));
        }
    }

    private static double WorthOf(InventoryItemModel item) => item.ItemDefinition.Level + 0.2 * (int)item.GetRarity();

    private SkillCard? CardOf(SkillDefinition skill) =>
        Rig.World.Scenes.FindComponents<SkillCard>().Find(card => card.IsActiveAndEnabled && card.GetSkillDefinition() == skill);

    private void Learns()
    {
        var skills = Rig.Get<SkillService>();
        foreach (var skill in Data.Skills.Values.OrderBy(skill => skill.LevelRequirement).ToList())
        {
            if (skills.HasLearnedSkill(skill.SkillId) || !skills.CanLearnSkill(skill.SkillId))
                continue;

            hands.Gets(
                () => skills.HasLearnedSkill(skill.SkillId) && !Rig.Shows(ScreenType.SkillsPopup),
                hands.At("profile_btn"), hands.At("Profile", "tab"),
                () => CardOf(skill) is null ? hands.At("Skills", $"tier{skill.TierId}")() : null, hands.At(() => CardOf(skill)),
                hands.At("SkillsPopup", "normal_btn"), hands.At("SkillUnlock", "confirm_btn"));
        }
    }
}
