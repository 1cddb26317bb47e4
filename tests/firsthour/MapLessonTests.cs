/*
 * Checks what the island map hides, says and tracks at different points of progress. Skipping to a
 * stage sets the progress; the tests then read the widgets, or play on towards a goal and compare
 * the tracked steps. WholeHourTests expects the same two step lists, so their order matters there
 * too.
 */
using ORV.Common.Views.IslandMap;
using static ORV.Tests.Element;
using static ORV.Tests.FirstHour.Newcomer;
using static ORV.Tests.FirstHourVerbs;

namespace ORV.Tests.FirstHour;

public sealed class MapLessonTests
{
    internal static readonly string[] Steps =
    [
        "Tutorial_Islandmap_01 - Tutorial start", "Tutorial_Islandmap_02 - Find resources",
        "Tutorial_Islandmap_03 - Player opened stage info", "Tutorial_Islandmap_04 - Dialog find loot",
        "Tutorial_Islandmap_05 - Tutorial end",
    ];

    internal static readonly string[] DiarySteps =
        ["Tutorial_Questdiary_01 - Tutorial start", "Tutorial_Questdiary_02 - Tutorial end"];

    /// <summary>
    /// The camp gives a bare map with words but a free camera, the lookout a bare map with the
    /// camera held at speed 0, and stage 3 neither.
    /// </summary>
    [Theory]
    [InlineData(Camp, true, false)]
    [InlineData(Lookout, true, true)]
    [InlineData(3, false, false)]
    public void ProgressDecidesWhatTheMapHidesAndWhetherItLeads(int next, bool isBare, bool leads)
    {
        using var rig = Create().SkipsTo(next).Start();
        rig.Rest(TimeSpan.FromSeconds(3));

        Assert.Equal(isBare, rig.TrackedSteps().Contains(Steps[0]));
        // A widget out of sight is null, so a bare map must lack each of these names and a full
        // one must show them all.
        Assert.All(["shop_btn", "social_btn", "inventory_btn", "plus"],
            name => Assert.Equal(isBare, rig.Player.Look(Widget("IslandMapHud", name)) is null));
        Assert.Equal(leads, rig.World.Scenes.FindComponents<CameraDragger>().Single().CameraSpeed == 0);
        Assert.Equal(leads, rig.Player.Look(Widget("CharacterDialog").Saying("inland")) is not null);
        Assert.Equal(next == Camp, rig.Player.Look(Widget("CharacterDialog").Saying("Click the camp")) is not null);
    }

    [Fact]
    public void ThePlayerWithoutAMealIsLedToTheLookoutAndTheDiaryBeforeAnyLesson()
    {
        using var rig = Create().SkipsTo(Lookout).Start();

        rig.PlaysTowards(Lookout, until: () => rig.HasFinished(Lookout));
        rig.PlaysTowards(3, until: () => rig.IsIn(3));

        // The whole order counts: the map's five steps, then the diary's two, with no other
        // tutorial step between them.
        Assert.Equal([.. Steps, .. DiarySteps], rig.TrackedSteps().Where(step => step.StartsWith("Tutorial_")));
        Assert.DoesNotContain("FoodBuffEmptyTutorial", rig.FinishedLessons());
    }

    [Fact]
    public void WhoeverQuitsAtTheLookoutsResultIsStillLedToTheDiary()
    {
        using var rig = Create().SkipsTo(Lookout).Start();
        rig.PlaysTowards(Lookout, until: () => rig.IsIn(Lookout));
        // Exiting brings up the result. Quitting there cuts the session before the map is reached,
        // so the diary lesson has to begin after a new start.
        rig.WaitsForStage().Get<StageService>().ExitStage();
        rig.Sees(InAStage.Result);

        rig.Quit().Start();
        rig.PlaysTowards(3, until: () => rig.IsIn(3));

        Assert.Equal(DiarySteps, rig.TrackedSteps().Where(step => step.StartsWith("Tutorial_Quest")));
    }
}
