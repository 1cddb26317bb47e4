/*
 * Plays the lookout once, from entry to the teaser of the next level, and checks progress,
 * objectives and tracked steps. The recorders are attached after the stage has loaded and before
 * the climb, so they hear only what happens in between.
 */
using ORV.Objectives.Events;
using static ORV.Tests.FirstHour.Newcomer;
using static ORV.Tests.FirstHourVerbs;

namespace ORV.Tests.FirstHour;

public sealed class LookoutTests
{
    [Fact]
    public void TheClimbEarnsThreeStarsAndShowsTheColdBeacon()
    {
        using var rig = Create().SkipsTo(Lookout).Start();
        rig.PlaysTowards(Lookout, until: () => rig.Get<StageService>().GetCurrentStage()?.Id == Lookout);
        // Steps tracked up to here belong to the way into the stage; the last assertion skips that
        // many.
        int before = rig.WaitsForStage().TrackedSteps().Count;
        var objectives = rig.HearsOfObjectives();
        List<string> ends = [];
        // Notes the newest step whenever an objective is completed, so the three entries tell
        // where each one ended: the first at the geyser warning, the last in the fight with Chuck.
        rig.Broker.Sub<ObjectiveCompleteEvent>(_ => ends.Add(rig.TrackedSteps()[^1]));

        rig.PlaysLookout().Taps(InAStage.NewLevel);
        rig.Sees(Element.Widget("Teaser").Saying("cold as a spoon"));

        Assert.Equal(1503, rig.Progress());
        Assert.Equal(["1*", "2", "2*", "3", "3*"], objectives);
        Assert.Equal(
            [
                "Player triggered geyser warning", "Player passed river and is in front of dead end",
                "Player fights Chuck the Plant",
            ],
            ends);
        Assert.Equal(
            [
                "Player started walking and passed palm leaf", "Player triggered geyser warning", "Player passed first geyser",
                "Player is at container", "Player examined container", "Player is in front of pincer", "Player fights pincer",
                "Player at fishing spot", "Player passed river and is in front of dead end", "Player climbed first wall",
                "Player between geysers", "Player in front of Chuck", "Player fights Chuck the Plant",
                "Player reached mountain top",
            ],
            rig.TrackedSteps().Skip(before).Where(step => step.StartsWith("Player")));
    }
}
