/*
 * Names the interface sounds that AudioService.PlaySfxFromUiResourceLink can play: it turns a
 * value into text with ToString and looks up the resource link under that key.
 */
namespace ORV.Helpers;

/// <summary>The names of the interface sounds.</summary>
public static class SfxConstants
{
    /// <summary>An interface sound; the name of the value is the key of its resource link.</summary>
    public enum SfxResource
    {
        BattleStart,
        Construct,
        HealingBuff,
        InventoryTrash,
        InventoryUseFood,
        InventoryUseItem,
        ItemBreaks,
        MainHudClose,
        MainHudOpen,
        MessageIncome,
        MinimapUnlockObjectives,
        ObjectivesFailed,
        ObjectivesSucceed,
        OpenChest,
        ReceiveDebuff,
        RepairItem,
        RewardingJingle,
        ScreenOpenPopup,
        ScreenUnlock,
        XPIndicator,
        /// <summary>
        /// The spelling is the key, letter for letter, so renaming a value without its resource
        /// link breaks the lookup.
        /// </summary>
        UI027_autofarm_minievent_positiv,
        UI028_autofarm_minievent_negativ,
        UI029_autofarm_success,
        UI030_autofarm_failure,
        Pickup,
        UI020_quest_diary_task_unlock_sfx,
        UI021_quest_diary_chapter_new_sfx,
        UI022_quest_diary_page_switch_sfx,
        EnemyKillExplosion,
        PetGenericUnlock,
        PetGenericFeed,
        PetGenericLevelUp,
        CombatActionTrigger,
        CombatActionFail,
        CombatCrit,
        CombatDodge,
        CombatActionReady,
        Premium_buy,
        Premium_receive,
        Premium_spend,
        /// <summary>
        /// Values are numbered by position, from BattleStart at 0 to 40 here; one inserted higher
        /// up shifts those after it.
        /// </summary>
        ButtonClick,
    }
}
