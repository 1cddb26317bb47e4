using static ORV.Tests.FirstHour.Newcomer;
using static ORV.Tests.FirstHourVerbs;

namespace ORV.Tests.FirstHour;

/// <summary>Whatever a lesson waits for may fail to come. The player gets back what it has taken, and gets on.</summary>
public sealed class DeadEndTests(Saboteur saboteur) : IClassFixture<Saboteur>
{
    /// <summary>
    /// One more wait fails in each play, until there is none left. Only the long run lets each of the 200 fail.
    /// </summary>
    [Theory]
    [InlineData(Wreck)]
    [InlineData(Camp)]
    [InlineData(Lookout)]
    [InlineData(Stray)]
    public void WhicheverWaitOfALessonFailsThereIsAWayOutOfTheStage(int stage)
    {
        saboteur.Stride = Seeds.Count > 1 ? 1 : 5;
        do
        {
            using var rig = Create().SkipsTo(stage);
            try
            {
                rig.Start().PlaysTowards(stage, until: () => rig.HasFinished(stage));
            }
            catch (PlayFault fault)
            {
                throw new PlayFault($"No way out after {saboteur.LastStrike}: {fault.Message}", fault);
            }

            // Stars may be lost with the beat that gives them.
            Assert.All(rig.TakeErrors(), error => Assert.Contains("Cannot find manual objective", error));
        }
        while (saboteur.StrikesAgain());
    }
}
