using ORV.Tests;

namespace Bench.Campaign;

/// <summary>A stop of the journey: the level at which the story expects the player, and what a script wants used there.</summary>
/// <param name="Goals">In order; the star stands for looking round and fighting whoever is there.</param>
internal sealed record Stop(int Stage, string Name, string Level = "", string Goals = "*");

/// <summary>The way through the island, as the story leads it.</summary>
internal static class Route
{
    /// <summary>Until then the map's lessons hide most of what there is to click.</summary>
    public const int ProgressForBusiness = 2000;

    public static readonly Stop Home = new(InTheCamp.StageId, "Camp");
    public static readonly Stop CampAbroad = new(39, "Old Landing");

    public static readonly Stop[] Stops =
    [
        new(30, "The Lookout", "1-2", "ExamineContainerTrigger *"),
        new(3, "The Whalebones"),
        new(4, "The Three-Master"),
        new(163, "The Stray", "3", "EnemyPOIPlacer *"),
        new(5, "The Lighthouse"),
        new(6, "Up to the Nose"),
        new(7, "Ironclaw's Cove", "5", "* Tracks Stones Slide Hound * Plunger"),
        new(8, "The Stone Hand"),
        new(9, "Two Front Doors"),
        new(38, "Air Mail", "6", "Crate *"),
        new(10, "The Crash Landing"),
        new(11, "The Falls"),
        new(12, "The Green Steps"),
        new(13, "The Parcel Tower"),
        new(14, "The Wallow", "10", "Tracks Station Arch Boar Sign Hen Warehouse * GeneratorSwitch *"),
        new(164, "Root Gate", "11"),
        new(16, "The Frozen Ship"),
        new(17, "The Stone Ring"),
        new(18, "The Night Shift"),
        new(36, "Radio Hill", "13", "* Bed Shelf Radio BackDoor *"),
        new(19, "The Balanced Rock"),
        new(20, "Silent Temple", "15",
            "* SilentDoor TriggerScientist1 Plaque * TriggerAnotherHuman TriggerScientist2 Keyboard *"),
        new(21, "Wolf Gate", "16"),
        new(22, "The Red Arch"),
        new(23, "The Late Flight"),
        new(24, "Head in the Sand"),
        new(25, "The Sun Stairs"),
        new(26, "Queen's Nest", "21", "Spitfire Rotor * Building GeneratorSwitch * WayIn SecurityButton AirlockButton *"),
        new(37, "The Red Lever", "22", "* Dais"),
        new(27, "Sun Gate", "23"),
        new(28, "The Firefall"),
        new(29, "The Anvil"),
        new(31, "The Glowing Head"),
        new(35, "The Side Entrance"),
        new(33, "The Crater", "28"),
        new(32, "Ember Gate", "30"),
    ];

    public static bool IsGate(int stage) => stage is 164 or 21 or 27 or 32;
}
