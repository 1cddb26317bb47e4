/*
 * Takes away or invalidates the device's login while accounts remain on the player's own server,
 * then checks whom the start scene offers. The rig begins with one logged-in account, and
 * `PlayAsFridayThenAsRobin` makes it two, with Friday as number 1 and Robin as number 2.
 * `QuitBefore` ends the game and brings about the mishap. `Begin` then restarts the server and
 * opens the start scene, and `PlayToMap` waits for the game once the question is answered.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Accounts;

/// <summary>
/// Accounts in the game's own folder whose login is gone, as after a tidying hand, or no longer fits, as after a backup has
/// been brought back.
/// </summary>
public sealed class MissingLoginTests : IDisposable
{
    private static readonly Element GoOn = Widget("Confirmation", "ok_btn");

    private readonly Rig _rig = new Rig(new RigSettings { IsAtHome = true }).LogIn();

    /// <summary>What has become of the login of Robin, the second of two castaways.</summary>
    public enum Mishap { Deleted, KeyLost, PasswordChanged, AccountGone }

    private int PlayerId => _rig.Models.Get<PlayerCredentialsModel>().PlayerId;

    private string Accounts => Path.Combine(_rig.DataDirectory, "../server/accounts");

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// Number 1 is the existing account; refusing it registers a new one, number 2.
    /// </summary>
    [Theory]
    [InlineData("ok_btn", 1)]
    [InlineData("cancel_btn", 2)]
    public void TheGameAsksBeforeItRegistersSomebodyElse(string answer, int player)
    {
        _rig.Get<CredentialsService>().UpdateCharacterName("Robin");
        _rig.Settle().Quit();
        // The pattern takes the credentials and the account list, along with their spares. If the
        // list remained, it could still give the login and no question would come.
        Delete(_rig.DataDirectory, "ORV.Models.Player*");

        Begin().Sees(Widget("Confirmation").Saying("Go on as Robin"));
        _rig.Taps(Widget("Confirmation", answer));
        PlayToMap();

        Assert.Equal(player, PlayerId);
        // The answer must be remembered: this start reaches the same player without another tap.
        _rig.Settle().Quit().Start();
        Assert.Equal(player, PlayerId);
    }

    /// <summary>
    /// Robin played last and is offered as long as the account exists. Only `AccountGone` removes
    /// it, which leaves Friday.
    /// </summary>
    [Theory]
    [InlineData(Mishap.Deleted, "Robin")]
    [InlineData(Mishap.KeyLost, "Robin")]
    [InlineData(Mishap.PasswordChanged, "Robin")]
    [InlineData(Mishap.AccountGone, "Friday")]
    public void WhoeverIsStillOnTheIslandIsOfferedFirst(Mishap mishap, string name)
    {
        PlayAsFridayThenAsRobin();
        QuitBefore(mishap);

        Begin().Sees(Widget("Confirmation").Saying($"Go on as {name}"));
        _rig.Taps(GoOn);
        PlayToMap();

        Assert.Equal(name, _rig.Models.Get<CharacterModel>().CharacterName);
        _rig.TakeErrors();
        _rig.Settle().Quit().Start();
        Assert.Equal(name, _rig.Models.Get<CharacterModel>().CharacterName);
    }

    [Fact]
    public void AnAccountThatCannotBeReadIsCalledSo()
    {
        PlayAsFridayThenAsRobin();
        _rig.Quit();
        // Takes the spare as well, from which the account could otherwise be restored.
        foreach (string file in Directory.GetFiles(Accounts, "2.json*"))
            Damage.Garbled.DoTo(file);

        // Friday's account is still sound, but the player must hear about Robin's first.
        Begin().Sees(Widget("Confirmation").Saying("cannot read your saved game"));
        _rig.TakeErrors();
    }

    [Fact]
    public void AFullDiskOnlyPutsTheAnswerOff()
    {
        _rig.Settle().Quit();
        Delete(_rig.DataDirectory, "ORV.Models.Player*");
        Begin().Sees(GoOn);

        // Placed only once the question is on screen, so that it is the answer that meets the full
        // disk.
        File.CreateSymbolicLink(Path.Combine(Accounts, "1.json.spare.new"), "/dev/full");
        _rig.Taps(GoOn);
        Assert.Contains(_rig.TakeErrors(), line => line.Contains("the disk is full"));

        // The question must still be open and the same answer must work now. The test does not
        // remove the link itself.
        _rig.Taps(GoOn);
        PlayToMap();
        Assert.Equal(1, PlayerId);
    }

    /// <summary>
    /// Deletes nothing, without complaint, if no file fits the pattern.
    /// </summary>
    private static void Delete(string folder, string pattern) =>
        Array.ForEach(Directory.GetFiles(folder, pattern), File.Delete);

    /// <summary>Both are known to the device, where Robin was the last one chosen.</summary>
    private void PlayAsFridayThenAsRobin()
    {
        _rig.Get<CredentialsService>().UpdateCharacterName("Friday");
        _rig.Settle();
        // From here on `PlayerId` is that of the second account. Each step settles before the
        // next, so that the name Friday is booked for the first account and not for the new one.
        _rig.Get<AuthService>().Register();
        _rig.Settle();
        _rig.Get<CredentialsService>().UpdateCharacterName("Robin");
        _rig.Get<CredentialsService>().SetPreferredAccount(PlayerId);
        _rig.Settle();
    }

    private void QuitBefore(Mishap mishap)
    {
        // Needs the running server, so it comes before quitting. The other mishaps touch files and
        // come after it, when the game can no longer write them again.
        if (mishap == Mishap.PasswordChanged)
            _rig.Get<MasterServer>().Home!.Readmit(new Resident(PlayerId, "Robin"));
        _rig.Quit();

        switch (mishap)
        {
            case Mishap.Deleted:
                Delete(_rig.DataDirectory, "ORV.Models.Player*");
                break;
            case Mishap.KeyLost:
                Delete(_rig.DataDirectory, "device.key*");
                break;
            case Mishap.AccountGone:
                Delete(Accounts, "2.json*");
                break;
            // This is `PasswordChanged`. Friday's file is dated an hour ahead, so a choice by file
            // time would offer Friday and fail the test.
            default:
                // Files that were copied back do not tell who has played last.
                File.SetLastWriteTimeUtc(Path.Combine(Accounts, "1.json"), DateTime.UtcNow.AddHours(1));
                break;
        }
    }

    private Rig Begin()
    {
        _rig.RestartServer();
        _rig.World.Scenes.Load(SystemService.SceneAppStart);
        return _rig;
    }

    private void PlayToMap() => _rig.PlayUntil(() => _rig.Get<StateMachine>().CurrentState is not null);
}
