namespace ORV.Tests.Tales;

public sealed class CraterTests
{
    [Fact]
    public void TheCraterIsPlayedToThreeStarsAndAtItsEndAllThreeSpeak()
    {
        using var rig = new Rig();
        var she = Wanderer.In(rig, 33);

        for (int pack = 0; pack < 3; pack++)
            she.Defeats("Fighter");
        she.Uses(InAStage.Exit);

        Assert.False(she.HasControls);
        _ = rig.Sees(InAStage.Result);
        she.HasHeard(
            "Speech", "PlayerCharacter.MiniStoryStage_001", "PlayerCharacter.MiniStoryStage_002",
            "PlayerCharacter.MiniStoryStage_003", "MadScientist.Beacon001_YourHand", "PlayerCharacter.Beacon002_Signed",
            "Didarura.Beacon003_AllHere");
        rig.EndsChapter(6000);
    }
}
