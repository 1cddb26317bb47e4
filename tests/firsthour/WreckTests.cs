using ORV.Server;

namespace ORV.Tests.FirstHour;

public sealed class WreckTests : IDisposable
{
    private readonly Rig _rig = new(new RigSettings { Account = SampleAccount.Fresh, Lessons = true });

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void ANewPlayerIsLedFromTheLogoToTheCamp()
    {
        _rig.PlaysOpening();

        Assert.Equal(
            [
                "Stage loaded", "Camera intro played", "Player woke up", "Player followed didarura",
                "Player triggered first objective", "Didarura talked about suitcase", "Player opened suitcase",
                "Player saw enemy radar ping", "Walls disabled so player can get into combat", "Player enters battle screen",
                "Battle stage loaded", "Didarura talked to the player", "Combat begins", "Player finished battle",
                "Player recieved objective two", "Player found banana", "Backpack now visible", "Player opened Inventory",
                "Player clicked Banana", "Player consumed Banana", "Player closed inventory", "Player recieved objective three",
                "Player fought crab2", "Player fought Lizard", "Player got knowledge", "Player is in profile screen",
                "Player is in skill screen", "Player is in skillpopup screen", "Player left skillpopup screen",
                "Player left skill screen", "Player accomplished objective 3", "Player reached exit",
            ],
            _rig.TrackedSteps().Where(step => step != "Didarura flew away").TakeWhile(step => !step.Contains("Camp")));
        Assert.Contains("Didarura flew away", _rig.TrackedSteps());
        Assert.True(_rig.Get<SkillService>().HasLearnedSkill("skill_t1_fishing"));
        _rig.PlayUntil(() => _rig.Get<StageService>().GetCurrentStage()?.Id == 1);
        _rig.WaitsForStage().AssertAgreesWithServer();
    }
}
