using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>What there is to see in a stage and at its end, and the goals that every stage has.</summary>
public static class InAStage
{
    public const string Exit = "poi_stageexit";
    public const string Treasure = "stageloot_story";

    public static readonly Element MapButton = Widget("Hud", "map_btn");
    public static readonly Element GiveUp = Widget("MiniMapPopup", "quit_btn");
    public static readonly Element GiveUpForGood = Widget("Confirmation", "ok_btn");

    /// <summary>At the exit, where something is left to do.</summary>
    public static readonly Element LeaveAllTheSame = Widget("Confirmation", "ok_btn").Saying("Move on");
    public static readonly Element StayAfterAll = Widget("Confirmation", "cancel_btn").Saying("Stay");

    /// <summary>Of any screen that the HUD's buttons open.</summary>
    public static readonly Element CloseScreen = Widget("close_btn");

    public static readonly Element Chest = Widget("LootMinigame", "box");
    public static readonly Element ChestsDone = Widget("LootMinigame", "done_btn");
    public static readonly Element TakeRecipe = Widget("UnlockBlueprint", "confirm_btn");

    public static readonly Element Result = Widget("Result");
    public static readonly Element BackToMap = Widget("Result", "normal_btn");

    /// <summary>The button of the popup that greets a new level, wherever that is reached.</summary>
    public static readonly Element NewLevel = Widget("LevelUp", "normal_btn");

    public static readonly Element Revive = Widget("GameOver", "revive_btn");
    public static readonly Element EndJourney = Widget("GameOver", "end_journey_btn");
}
