using static ORV.Tests.Element;

namespace ORV.Tests.Accounts;

/// <summary>An account in the game's own folder without a trace of its login, as after a tidying hand.</summary>
public sealed class MissingLoginTests : IDisposable
{
    private readonly Rig _rig = new Rig(new RigSettings { IsAtHome = true }).LogIn();

    private int PlayerId => _rig.Models.Get<PlayerCredentialsModel>().PlayerId;

    public void Dispose() => _rig.Dispose();

    [Theory]
    [InlineData("ok_btn", 1)]
    [InlineData("cancel_btn", 2)]
    public void TheGameAsksBeforeItRegistersSomebodyElse(string answer, int player)
    {
        _rig.Get<CredentialsService>().UpdateCharacterName("Robin");
        _rig.Settle().Quit();
        foreach (string file in Directory.GetFiles(_rig.DataDirectory, "ORV.Models.Player*"))
            File.Delete(file);

        _rig.World.Scenes.Load(SystemService.SceneAppStart);
        _rig.Sees(Widget("Confirmation").Saying("Go on as Robin"));
        _rig.Taps(Widget("Confirmation", answer));
        _rig.PlayUntil(() => _rig.Get<StateMachine>().CurrentState is not null);

        Assert.Equal(player, PlayerId);
        _rig.Settle().Quit().Start();
        Assert.Equal(player, PlayerId);
    }

    [Fact]
    public void AFullDiskOnlyPutsTheAnswerOff()
    {
        _rig.Settle().Quit();
        foreach (string file in Directory.GetFiles(_rig.DataDirectory, "ORV.Models.Player*"))
            File.Delete(file);
        var goOn = Widget("Confirmation", "ok_btn");
        _rig.World.Scenes.Load(SystemService.SceneAppStart);
        _rig.Sees(goOn);

        File.CreateSymbolicLink(Path.Combine(_rig.DataDirectory, "../server/accounts/1.json.spare.new"), "/dev/full");
        _rig.Taps(goOn);
        Assert.Contains(_rig.TakeErrors(), line => line.Contains("the disk is full"));

        _rig.Taps(goOn);
        _rig.PlayUntil(() => _rig.Get<StateMachine>().CurrentState is not null);
        Assert.Equal(1, PlayerId);
    }
}
