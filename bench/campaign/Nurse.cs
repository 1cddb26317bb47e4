/*
 * Decides when the castaway eats, bandages or cures herself, and does it through the backpack's
 * screens. Recovers is for use within a stage and makes at most one attempt per call; Prepares is
 * for the map, where it takes a strengthening meal, cures injuries and then fills up her health.
 * Both choose by the live models and share PicksFood and Consumes.
 */
using ORV.Game.NPC;
using ORV.Models;
using ORV.Tests;
using ORV.Ui;
using ORV.Views;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace Bench.Campaign;

/// <summary>Keeps the castaway alive: food and bandages on the way, and meals, remedies and rest before it.</summary>
internal sealed class Nurse(Hands hands)
{
    private const double HurtShare = 0.6;
    private const double HungryShare = 0.75;
    private const int MostMeals = 8;
    private const double WellShare = 0.9;
    private const double HealthKeptForBosses = 0.35;
    private const float BossDistance = 18;

    /// <summary>
    /// Calls of Recovers still to be skipped, not seconds.
    /// </summary>
    private int _patience;

    private Rig Rig => hands.Rig;

    private CharacterModel Me => Rig.Models.Get<CharacterModel>();

    private InventoryModel Backpack => Rig.Models.Get<InventoryModel>();

    /// <summary>Out in a stage: eats or bandages if need be. One attempt at a time, and not again at once if it fails.</summary>
    public bool Recovers()
    {
        if (_patience-- > 0)
            return false;

        // Near a leader the share is lowered by 0.35, so she already eats at 95 percent health
        // instead of 60: 0.9 counts as 0.55.
        double health = (double)Me.Health / Me.AttributeCurrent.MaxHitpoints - (IsBossNear ? HealthKeptForBosses : 0);
        bool isHungry = Me.Hunger.Current > HungryShare * Me.Hunger.Max;
        if (health > HurtShare && !isHungry)
            return false;

        if (PicksFood(isHungry) is not { } food)
        {
            // Nothing suitable is in the backpack, so the next 60 calls return at once instead of
            // searching again.
            _patience = 60;
            return false;
        }

        Consumes(food);
        return true;
    }

    private bool IsBossNear => Rig.World.Scenes.FindComponents<EnemyNpcBehaviour>().Exists(enemy => enemy.IsActiveAndEnabled
        && enemy.EncounterDefinition?.Definition is { CombatRole: EnemyDefinition.CombatRoleType.Leader }
        && Vector3.Distance(enemy.Transform.Position, Rig.Castaway().Transform.Position) < BossDistance);

    /// <summary>On the map.</summary>
    public void Prepares()
    {
        Dines();
        Cures();
        Heals();
    }

    /// <summary>A cooked meal strengthens for some stages, and heals after each of them.</summary>
    private void Dines()
    {
        var meal = Backpack.Items.Where(item => item.ItemDefinition is { Category: ItemCategory.Food, Buff.Length: > 0 })
            .MaxBy(item => item.ItemDefinition.Level);
        if (meal is not null && !Me.Hunger.HasFoodBuff)
            Consumes(meal);
    }

    /// <summary>Mends the injuries for which she has the remedy.</summary>
    private void Cures()
    {
        // Copied to a list first, because a cure removes its entry from StageBuffs during the
        // loop.
        foreach (var injury in Me.StageBuffs.Values.Select(buff => buff.BuffDef).Where(buff => buff.IsDebuff()).ToList())
        {
            if (!Backpack.Items.Exists(item => item.ItemDefinition.Type == injury.RemoveItem))
                continue;

            BuffSubview? FindEntry() =>
                Rig.World.Scenes.FindComponents<BuffSubview>().Find(entry => entry.BuffModel?.BuffDef == injury);
            // Guards heal_btn: Gets prefers its last step, and would otherwise press it while
            // another injury is selected.
            bool IsChosen() => Rig.Shows(ScreenType.Buffs)
                && hands.Ui.GetLoadedBaseView<BuffView>(ScreenType.Buffs)!.CurrentBuffSubview.CurrentBuffModel?.BuffDef == injury;
            bool isCured = hands.Gets(
                () => !Me.StageBuffs.ContainsKey(injury.Type),
                hands.At("IslandMapHud", "hud_buff_negative_btn(Clone)"), hands.At(FindEntry),
                () => IsChosen() ? hands.At("Buffs", "heal_btn")() : null);
            if (!isCured)
                throw new PlayFault($"{injury.RemoveItem} does not cure {injury.Type}. {hands.Describe()}");
        }
    }

    private void Heals()
    {
        // Ends at 90 percent health, after eight meals, when no food is left or when a meal fails
        // to go down.
        for (int meals = 0; meals < MostMeals && Me.Health < WellShare * Me.AttributeCurrent.MaxHitpoints; meals++)
        {
            if (PicksFood(isHungry: false) is not { } food || !Consumes(food))
                return;
        }
    }

    /// <summary>
    /// Bandages drop out when she is hungry. With a food buff active, strengthening meals come
    /// last; without one they come first. Among equals the heal nearest to the missing health wins:
    /// with 60 missing, 50 beats 100.
    /// </summary>
    private InventoryItemModel? PicksFood(bool isHungry) => Backpack.Items
        .Where(item => item.ItemDefinition is { Heal: > 0 } kind && !kind.AutoConsume
            && (kind.Category == ItemCategory.Food || (kind.Category == ItemCategory.Consumable && !isHungry)))
        .OrderBy(item => item.ItemDefinition.Buff.Length > 0 && Me.Hunger.HasFoodBuff)
        .ThenByDescending(item => item.ItemDefinition.Buff.Length > 0 && !Me.Hunger.HasFoodBuff)
        .ThenBy(item => Math.Abs(item.ItemDefinition.Heal - (Me.AttributeCurrent.MaxHitpoints - Me.Health)))
        .FirstOrDefault();

    private bool Consumes(InventoryItemModel item)
    {
        // Noted before the clicks. A stack that is used up is no longer found, and its null also
        // differs from the old count, so the last piece counts as eaten.
        int before = item.Count;
        int id = item.Id;
        return hands.Gets(
            () => Backpack.Items.Find(stack => stack.Id == id)?.Count != before,
            hands.At("inventory_btn"), hands.At(() => hands.TileOf(id)), hands.At("ItemDetailPopup", "main_btn"),
            hands.At("BuffOverwritePopup", "confirm_btn"));
    }
}
