/*
 * Brings skills, clothes, tools and pet up to date before a stage, by clicks on the map. Prepares
 * runs the steps in an order that matters: she dresses before the old gear is sold, and repairs
 * what is left after that. The steps ask the models what is worth doing and hand the clicks to
 * Hands.Gets or Exhausts. A step that does not come about is passed over without an error.
 */
using ORV.Models;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.Views;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace Bench.Campaign;

/// <summary>Gets the castaway ready on the map: learns, dresses, repairs, and feeds the pet.</summary>
internal sealed class Provider(Hands hands)
{
    private static readonly ItemCategory[] Worn =
        [ItemCategory.Hands, ItemCategory.Head, ItemCategory.Torso, ItemCategory.Legs, ItemCategory.Feet, ItemCategory.Back];

    private Rig Rig => hands.Rig;

    private CharacterModel Me => Rig.Models.Get<CharacterModel>();

    private InventoryModel Backpack => Rig.Models.Get<InventoryModel>();

    private BalancingModel Data => Rig.Models.Get<BalancingModel>();

    public void Prepares()
    {
        hands.Clears();
        Learns();
        Dresses();
        // Only after Dresses: this sells all equippable gear in the backpack, including a better
        // piece that she has not put on yet.
        SellsOldGear();
        Repairs();
        FeedsPet();
    }

    private void FeedsPet()
    {
        var pets = Rig.Get<PetService>();
        InventoryItemModel? FindFood() => Backpack.Items.Find(item => item.ItemDefinition.Category == ItemCategory.PetFood);
        // A dead pet, one at its highest level or a lack of food leaves nothing to do.
        if (pets.GetEquippedPet() is { Alive: true } pet && !pets.IsMaxLevel(pet) && FindFood() is { } food)
        {
            hands.Exhausts(
                hands.At("PetFeed", "feed_btn"),
                hands.At("inventory_btn"), hands.At(() => hands.TileOf(food.Id)), hands.At("ItemDetailPopup", "main_btn"));
        }
    }

    /// <summary>It takes the room that new finds need.</summary>
    private void SellsOldGear()
    {
        // FindAll returns a list of its own, so sales can shrink the backpack during the loop.
        foreach (var old in Backpack.Items.FindAll(item => item.ItemDefinition.IsEquippable))
        {
            int id = old.Id;
            hands.Gets(
                () => !Backpack.Items.Exists(item => item.Id == id),
                hands.At("inventory_btn"), hands.At(() => hands.TileOf(id)), hands.At("ItemDetailPopup", "sell_btn"),
                hands.At("Confirmation", "ok_btn"));
        }
    }

    /// <summary>What she wears, once it has broken, and the tools in her backpack before they do.</summary>
    private void Repairs()
    {
        var tools = Backpack.Items.Where(item => item.ItemDefinition.GetItemSubCategory() == ItemSubCategory.Tool
            && (item.IsBroken() || item.HasLowDurability()));
        // The list is fixed before the first repair, since the query over the tools is lazy and
        // would otherwise read a backpack that is changing.
        foreach (var worn in Me.Equipment.Where(item => item.IsBroken()).Concat(tools).ToList())
        {
            if (!Backpack.Items.Exists(item => item.ItemDefinition.Category == ItemCategory.Repair))
                return;

            // Gives the name of the slot's widget, such as slot_hands for ItemCategory.Hands.
            string slot = $"slot_{worn.ItemDefinition.Category}".ToLowerInvariant();
            int before = worn.Durability;
            // Done once no matching item has a durability as low as before. Gets tries its last
            // step first, so a small kit is used before a large one.
            hands.Gets(
                () => !Me.Equipment.Concat(Backpack.Items).Any(item => worn.IsSameStack(item) && item.Durability <= before),
                hands.At("inventory_btn"),
                Me.Equipment.Contains(worn) ? hands.At("Inventory", slot) : hands.At(() => hands.TileOf(worn.Id)),
                hands.At("ItemDetailPopup", "repair_btn"),
                hands.At("RepairItemPopup", "large_kit", "use_btn"), hands.At("RepairItemPopup", "small_kit", "use_btn"));
        }
    }

    private void Dresses()
    {
        foreach (var category in Worn)
        {
            var worn = Me.Equipment.Find(item => item.ItemDefinition.Category == category);
            var best = Backpack.Items.Where(item => item.ItemDefinition.Category == category && !item.IsBroken()).MaxBy(WorthOf);
            // A tie keeps what she wears, which saves a pointless swap; a broken piece gives way
            // to any intact one.
            if (best is null || (worn is not null && !worn.IsBroken() && WorthOf(worn) >= WorthOf(best)))
                continue;

            int id = best.Id;
            hands.Gets(
                () => Me.Equipment.Exists(item => item.Id == id),
                hands.At("inventory_btn"), hands.At(() => hands.TileOf(id)), hands.At("ItemDetailPopup", "main_btn"));
        }
    }

    /// <summary>
    /// Five steps of rarity weigh as much as one level: level 5 with rarity 3 is worth 5.6 and
    /// loses to level 6 with rarity 0.
    /// </summary>
    private static double WorthOf(InventoryItemModel item) => item.ItemDefinition.Level + 0.2 * (int)item.GetRarity();

    private SkillCard? CardOf(SkillDefinition skill) =>
        Rig.World.Scenes.FindComponents<SkillCard>().Find(card => card.IsActiveAndEnabled && card.GetSkillDefinition() == skill);

    private void Learns()
    {
        var skills = Rig.Get<SkillService>();
        // Goes from low to high requirements and asks CanLearnSkill just before each, so a skill
        // that an earlier one opens up can follow in the same round.
        foreach (var skill in Data.Skills.Values.OrderBy(skill => skill.LevelRequirement).ToList())
        {
            if (skills.HasLearnedSkill(skill.SkillId) || !skills.CanLearnSkill(skill.SkillId))
                continue;

            // Also waits for the popup to close. The tier is clicked only while the skill's card
            // is not on show, after which the card itself becomes the step.
            hands.Gets(
                () => skills.HasLearnedSkill(skill.SkillId) && !Rig.Shows(ScreenType.SkillsPopup),
                hands.At("profile_btn"), hands.At("Profile", "tab"),
                () => CardOf(skill) is null ? hands.At("Skills", $"tier{skill.TierId}")() : null, hands.At(() => CardOf(skill)),
                hands.At("SkillsPopup", "normal_btn"), hands.At("SkillUnlock", "confirm_btn"));
        }
    }
}
