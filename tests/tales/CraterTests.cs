namespace ORV.Tests.Tales;

public sealed class CraterTests
{
    [Fact]
    public void TheCraterIsPlayedToThreeStarsAndItsExitLightsTheBeacon()
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig, 33);

        for (int pack = 0; pack < 3; pack++)
            she.Defeats("Fighter");
        she.Uses(InAStage.Exit);

        Assert.NotNull(GameObject.Find("LitBeacon"));
        she.HasHeard("SpeechPlayerCharacter.MiniStoryStage_", "001", "002", "003");
        rig.EndsChapter(6000);
    }
}
