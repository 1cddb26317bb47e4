using ORV.Tests;

namespace Bench.Campaign;

/// <summary>A stop of the journey: the level at which the story expects the player, and what a script wants used there.</summary>
/// <param name="Goals">In order; the star stands for looking round and fighting whoever is there.</param>
internal sealed record Stop(int Stage, string Name, string Level = "", string Goals = "*");

/// <summary>The way through the island, as the story leads it.</summary>
internal static class Route
{
    public static readonly Stop Home = new(InTheCamp.StageId, "Camp");
    public static readonly Stop CampAbroad = new(39, "Old Landing");

    public static readonly Stop[] Stops =
    [
        new(30, "The Lookout", "1-2", "ExamineContainerTrigger *"),
        new(3, "Palm Shore 1"),
        new(4, "Palm Shore 2"),
        new(163, "The Stray", "3", "EnemyPOIPlacer *"),
        new(5, "Palm Shore 3"),
        new(6, "Palm Shore 4"),
        new(7, "Ironclaw's Cove", "5", "* Tracks Stones Slide Hound * Plunger"),
        new(8, "Palm Shore 5"),
        new(9, "Mist Jungle 1"),
        new(38, "Air Mail", "6", "Crate *"),
        new(10, "Mist Jungle 2"),
        new(11, "Mist Jungle 3"),
        new(12, "Mist Jungle 4"),
        new(13, "Mist Jungle 5"),
        new(14, "The Wallow", "10", "Tracks Station Arch Boar Sign Hen Warehouse * GeneratorSwitch *"),
        new(164, "Root Gate", "11"),
        new(16, "Old Highlands 1"),
        new(17, "Old Highlands 2"),
        new(18, "Old Highlands 3"),
        new(36, "Radio Hill", "13", "* Bed Shelf Radio BackDoor *"),
        new(19, "Old Highlands 4"),
        new(20, "Silent Temple", "15",
            "* SilentDoor TriggerScientist1 Plaque * TriggerAnotherHuman TriggerScientist2 Keyboard *"),
        new(21, "Wolf Gate", "16"),
        new(22, "Amber Dunes 1"),
        new(23, "Amber Dunes 2"),
        new(24, "Amber Dunes 3"),
        new(25, "Amber Dunes 4"),
        new(26, "Queen's Nest", "21", "Spitfire Rotor * Building GeneratorSwitch * WayIn SecurityButton AirlockButton *"),
        new(37, "The Red Lever", "22", "* Dais"),
        new(27, "Sun Gate", "23"),
        new(28, "Ash Peak 1"),
        new(29, "Ash Peak 2"),
        new(31, "Ash Peak 4"),
        new(35, "Ash Peak 3"),
        new(33, "The Crater", "28"),
        new(32, "Ember Gate", "30"),
    ];

    public static bool IsGate(int stage) => stage is 164 or 21 or 27 or 32;
}
