/*
 * Builds the text that opens when a farming card is clicked. For returns an action that the card
 * keeps and calls with a screen position; Describe picks headline and description by trigger, with
 * helpers for stocks and tools. Battle texts are fixed when For is called, so it has to be called
 * after the battle's damage has been booked.
 */
using ORV.Helpers;
using ORV.Utils;
using static ORV.Models.BalancingModel;
using static ORV.Models.FarmingEventModel.FarmingTrigger;

namespace ORV.Views;

/// <summary>What the cards of a farming run say when they are clicked.</summary>
public sealed class FarmingTooltips(
    TooltipHelper tooltips, LocalizationService localization, InventoryService inventoryService, ModelCache models)
{
    /// <summary>
    /// Fetched from the cache at each use, so a click sees the character as it is then.
    /// </summary>
    private CharacterModel Character => models.Get<CharacterModel>();

    private InventoryModel Backpack => models.Get<InventoryModel>();

    /// <summary>A battle tells of the health as it is now; all else is looked up at the click.</summary>
    public Action<Vector3> For(FarmingEventModel happening)
    {
        (string, string)? battle = happening.Trigger is EnemyGroup or EnemyGroupPet ? Describe(happening) : null;
        // The action holds on to the event and, for a battle, to the finished text. Without that
        // text an early battle card would report the health left by later ones.
        return position =>
        {
            // A buff that the player still has opens its own tooltip. Once it is gone, or if it
            // was never in StageBuffs, the plain text below takes over.
            if (happening.BuffDefinition is { } kind && Character.StageBuffs.GetValueOrDefault(kind.Type) is { } buff)
            {
                tooltips.ShowBuffTooltip(position, buff);
                return;
            }

            // The prepared text exists for battles only; other events are described at this
            // moment.
            var (headline, description) = battle ?? Describe(happening);
            tooltips.ShowSimpleTextTooltip(position, headline, description);
        };
    }

    private (string Headline, string Description) Describe(FarmingEventModel happening)
    {
        // Stem of the localization keys: HazardDamage, for example, reads
        // Farming.HazardDamage_Tooltip. A new trigger that falls to the last arm needs both a
        // _Headline and a _Tooltip entry.
        string key = $"Farming.{happening.Trigger}";
        string Tell(params ReadOnlySpan<object?> values) => localization.GetFormattedString($"{key}_Tooltip", values);
        (string, string) TellOfName(string name) => (name, Tell(name));
        string Enemies() => string.Join('\n', happening.EnemyDefinitions.Select(enemy => Translate($"Enemy.{enemy.Type}")));

        // The pet may be null, in which case the pet texts receive null values instead of failing.
        var (item, pet, fullHealth) = (happening.Item, Character.EquippedPet, Character.AttributeCurrent.MaxHitpoints);
        // Each arm counts on the data that belongs to its trigger. EnemyGroup takes the health
        // from the run's own count, while Injury and the hazards take the character's. Items that
        // are consumed automatically get a name and no stock.
        return happening.Trigger switch
        {
            EquipmentDamaged => (NameOf(item!.ItemDefinition), Tell(item.Durability, item.GetMaxDurability())),
            ItemCollected => DescribeStock(happening.ItemDefinition!),
            ItemLooted or ItemBroken =>
                item!.ItemDefinition.AutoConsume ? (NameOf(item.ItemDefinition), "") : DescribeStock(item.ItemDefinition),
            ToolUsed or ToolMissing => DescribeTool(happening.ItemDefinition!),
            SkillMissing => TellOfName(Translate($"Skills.Name_{happening.SkillDefinition!.Type}")),
            FoodBuff => TellOfName(Translate($"Buffs.{happening.BuffDefinition!.Type}")),
            Injury => (Translate($"Buffs.{happening.BuffDefinition!.Type}"), Tell(Character.Health, fullHealth)),
            HazardDamage or HazardResisted =>
                (Translate($"Hazards.{happening.HazardDefinition!.Type}"), Tell(Character.Health, fullHealth)),
            KnowledgeCollected => (
                Translate(KnowledgeTypeUtils.GetLocaKey(happening.KnowledgeType)),
                Tell(Character.Knowledge.GetAmount(happening.KnowledgeType))),
            EnemyGroup =>
                (Translate($"{key}_TooltipHeadline"), $"{Enemies()}\n\n{Tell(models.Get<FarmingModel>().Health, fullHealth)}"),
            EnemyGroupPet =>
                (Translate($"{key}_TooltipHeadline"), $"{Enemies()}\n\n{Tell(pet?.Health, pet?.AttributeCurrent.MaxHitpoints)}"),
            DiedPet or LevelUpPet => (Translate($"{key}_TooltipHeadline"), Tell(pet?.Health, pet?.AttributeCurrent.MaxHitpoints)),
            Perk => (Translate($"Perks.Type_{happening.PerkType}"), Translate($"Perks.Desc_{happening.PerkType}")),
            _ => (Translate($"{key}_Headline"), Tell()),
        };
    }

    /// <summary>
    /// Counts backpack and camp separately and puts them on two lines.
    /// </summary>
    private (string, string) DescribeStock(ItemDefinition item)
    {
        int carried = inventoryService.GetAmount(item, Backpack);
        int stored = inventoryService.GetAmount(item, models.Get<CampInventoryModel>());
        return (NameOf(item), localization.GetFormattedString("Farming.Item_TooltipLine1", carried)
            + '\n' + localization.GetFormattedString("Farming.Item_TooltipLine2", stored));
    }

    /// <summary>
    /// Looks at the durability of this tool type in the backpack; tools in the camp are left out,
    /// unlike in DescribeStock.
    /// </summary>
    private (string, string) DescribeTool(ItemDefinition tool) => (
        NameOf(tool),
        localization.GetFormattedString(
            "Farming.Tools_Tooltip", inventoryService.GetCompleteDurabilityByItemType(tool.Type, Backpack)));

    private string NameOf(ItemDefinition item) => Translate($"Items.Type_{item.Type}");

    private string Translate(string key) => localization.GetTranslation(key);
}
