/*
 * Names the buttons of the camp's building, crafting and news screens, and adds the verb that goes
 * there from the island map. The camp is entered like any stage, through EntersStage, and the news
 * is dealt with only after that.
 */
using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>What a player sees and clicks in the camp.</summary>
public static class InTheCamp
{
    public const int StageId = 1;

    public static readonly Element Build = Widget("BuildingHud", "build_btn");
    public static readonly Element Upgrade = Widget("BuildingHud", "upgrade_btn");
    public static readonly Element Open = Widget("BuildingHud", "open_btn");
    public static readonly Element Craft = Widget("BuildingHud", "crafting_button");
    public static readonly Element Cook = Widget("BuildingHud", "cooking_button");

    /// <summary>
    /// The HUD has a build_btn too, so the screen's name is what tells the two apart.
    /// </summary>
    public static readonly Element PayToBuild = Widget("BuildPopup", "build_btn");
    public static readonly Element PayToUpgrade = Widget("BuildPopup", "upgrade_btn");
    public static readonly Element PayWithGems = Widget("BuildPopup", "premium_btn");

    public static readonly Element StartCrafting = Widget("ItemDetailPopup", "main_btn");
    public static readonly Element StopReel = Widget("CraftSlotmachine", "confirm_btn");
    public static readonly Element Reroll = Widget("CraftResult", "reroll_btn");
    public static readonly Element TakeResult = Widget("CraftResult", "collect_btn");

    public static readonly Element CloseNews = Widget("NewsFeedPopup", "close_btn");

    /// <summary>From the island map, past the news if there is any.</summary>
    public static Rig EntersCamp(this Rig rig, int stageId = StageId)
    {
        rig.EntersStage(stageId);
        // Looks once, after EntersStage has waited for the stage and settled the rig; news that
        // opened later would stay open.
        if (rig.Get<UiService>().IsVisible(ScreenType.NewsFeedPopup))
            rig.Taps(CloseNews);
        return rig;
    }
}
