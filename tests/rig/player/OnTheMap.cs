/*
 * Names the map's world objects and popup widgets as fixed `Element` values, which do no searching
 * themselves: a player resolves them anew at each look. `PicksStage` waits for `Water` before it
 * drags the map, and the first hour's verbs look for `StartStage` once a marker has been tapped.
 */
using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>What there is to see on the island map and in its popups.</summary>
public static class OnTheMap
{
    public static readonly Element Camp = InWorld("Camp");
    public static readonly Element Figure = InWorld("PlayerCharacter_Clone_");
    /// <summary>
    /// `With` narrows by content: an `UnexploredStage` counts only while a displayed object named
    /// `disc` lies somewhere below it.
    /// </summary>
    public static readonly Element NewStage = InWorld("UnexploredStage").With("disc");

    public static readonly Element Water = Widget("IslandMapHud", "water");
    public static readonly Element Gems = Widget("IslandMapHud", "gems");

    public static readonly Element StagePopup = Widget("StageInfoPopup");
    public static readonly Element StageReward = Widget("StageInfoPopup", "experience");
    public static readonly Element StartStage = Widget("StageInfoPopup", "button_start");
    public static readonly Element CloseStage = Widget("StageInfoPopup", "button_close");

    public static readonly Element WaterPopup = Widget("WaterPopup");
    public static readonly Element WaterInBarrel = Widget("WaterPopup", "store", "amount");
    public static readonly Element Refill = Widget("WaterPopup", "premium_btn");
    public static readonly Element RefillAmount = Widget("WaterPopup", "premium_btn", "label");
    public static readonly Element RefillPrice = Widget("WaterPopup", "premium_btn", "price");
    public static readonly Element CloseWater = Widget("WaterPopup", "close_btn");

    public static readonly Element Error = Widget("Error");
    public static readonly Element CloseError = Widget("Error", "normal_btn");
}
