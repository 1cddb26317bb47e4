/*
 * Damages, locks or removes saved files of the game and its server, then checks who is logged in
 * afterwards. The constructor makes an account, notes its id and gems in `_player` and quits, so
 * each test begins with sound files and no running game. `AssertSamePlayerLogsIn` is the short way
 * through a whole login, while `Begin` opens the start scene without waiting, so that a test can
 * answer dialogs before `PlayToMap`.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Accounts;

/// <summary>Whatever happens to the saved files, the player goes on, or is told why not and chooses.</summary>
public sealed class LostAccountTests : IDisposable
{
    private const string Credentials = "ORV.Models.PlayerCredentialsModel.xml";
    private const string AccountList = "ORV.Models.PlayerAccountListModel.xml.json";
    private const string Key = "device.key";
    private const string Account = "../server/accounts/1.json";

    private static readonly Element TryAgain = Widget("Confirmation", "ok_btn");
    private static readonly Element NewStart = Widget("Confirmation", "cancel_btn");
    private static readonly Element CloseError = Widget("Error", "normal_btn");

    private readonly Rig _rig = new();
    private readonly (int Id, int Gems) _player;

    public LostAccountTests()
    {
        // The added gems tell this account from a fresh guest's, and their loss would show that a
        // booking was lost.
        _rig.LogIn().Cheat("premium_add", ("amount", 527));
        _rig.Send(RequestMapping.characterLoad());
        // Read before quitting, because `Player` looks into the live models.
        _player = Player;
        // Forgets the requests of this login, so that `Line.Paths` holds only what the test itself
        // causes.
        _rig.Quit().Line.Forget();
    }

    public static TheoryData<Damage> EveryDamage => [.. Enum.GetValues<Damage>()];

    private (int Id, int Gems) Player =>
        (_rig.Models.Get<PlayerCredentialsModel>().PlayerId, _rig.Models.Get<CharacterModel>().Premium);

    public void Dispose() => _rig.Dispose();

    [Theory]
    [MemberData(nameof(EveryDamage))]
    public void NoOneFileCostsTheAccountOrABooking(Damage damage)
    {
        var sound = AllFiles().ToDictionary(path => path, File.ReadAllBytes);
        // Makes sure that the three files that matter are among those found. If one were missing,
        // the loop would pass without having tried it.
        Assert.Superset(new HashSet<string>([PathOf(Key), PathOf(Credentials), PathOf(Account)]), sound.Keys.ToHashSet());

        foreach (string path in sound.Keys)
        {
            // Each round starts from the same files. Those that the last round added, such as
            // damaged ones kept aside, must go too, or the damage would add up.
            AllFiles().ForEach(File.Delete);
            foreach (var (file, content) in sound)
                File.WriteAllBytes(file, content);

            // A lock is held during this login and released before the next. The other kinds of
            // damage return null, which `using` accepts.
            using (damage.DoTo(path))
                AssertSamePlayerLogsIn($"with {path} {damage}");
            // The second login shows that the first one, made under the damage, has not itself
            // spoilt anything.
            AssertSamePlayerLogsIn($"after {path} was {damage}");
        }
    }

    [Theory]
    [InlineData(Key)]
    [InlineData(Credentials)]
    [InlineData(Account)]
    public void AFileIsMendedSoThatItsSpareMayGoNext(string name)
    {
        Damage.Garbled.DoTo(PathOf(name));
        AssertSamePlayerLogsIn("on the spare");

        // Now the spare is useless, so this login can succeed only if the previous one has
        // rewritten the main file.
        Damage.Garbled.DoTo(PathOf(name + GuardedFile.SpareExtension));
        AssertSamePlayerLogsIn("on the mended file");
    }

    [Fact]
    public void WithoutCredentialsTheAccountListGivesTheLogin()
    {
        // The spare must be emptied as well, or it would give the login before the list is needed.
        DoToBoth(Damage.Emptied, Credentials);

        AssertSamePlayerLogsIn("from the list");
    }

    [Theory]
    [InlineData(Key, Damage.Emptied, "login saved on this computer is damaged")]
    [InlineData(Key, Damage.Deleted, "login saved on this computer is damaged")]
    [InlineData(Account, Damage.CutOff, "cannot read your saved game")]
    [InlineData(Account, Damage.Deleted, "does not know your account")]
    public void WhenTheSpareIsGoneTooThePlayerIsToldAndChooses(string name, Damage damage, string reason)
    {
        // Kept in memory to look for these bytes later, whatever the name of the file that then
        // holds them.
        byte[] login = File.ReadAllBytes(PathOf(Credentials));
        DoToBoth(damage, name);
        var question = Widget("Confirmation").Saying(reason);

        // Neither closing the game nor trying again makes the choice for the player.
        Begin().Sees(question);
        _rig.Kill();
        Begin().Taps(TryAgain);
        _rig.Sees(question);
        // Covers both starts since the constructor: no such request may go out before the player
        // taps `NewStart`.
        Assert.DoesNotContain("/directPlay", _rig.Line.Paths);

        _rig.Taps(NewStart);
        PlayToMap();
        var guest = Player;
        Assert.NotEqual(_player.Gems, guest.Gems);
        // A new start must not destroy the old login; some file still has to hold it byte for
        // byte.
        Assert.Contains(AllFiles(), path => File.ReadAllBytes(path).SequenceEqual(login));
        Assert.NotEmpty(_rig.TakeErrors());
        // The choice must last: the next login leads to the new guest, not back to the question.
        _rig.Quit().LogIn();
        Assert.Equal(guest, Player);
    }

    [Theory]
    [InlineData(Key)]
    [InlineData(Credentials)]
    [InlineData(AccountList)]
    public void ALoginThatIsOnlyBusyIsWaitedFor(string name)
    {
        // Both the file and its spare are held open without sharing, as another program might do,
        // until the locks are disposed of below.
        var locks = DoToBoth(Damage.Locked, name);
        Begin().Rest(TimeSpan.FromSeconds(15));
        _rig.Sees(Widget("Error").Saying("Another program"));

        locks.ForEach(held => held!.Dispose());
        _rig.Taps(CloseError);
        PlayToMap();

        Assert.Equal(_player, Player);
        // A file that is merely locked must not be taken for damaged and put aside.
        Assert.DoesNotContain(AllFiles(), path => path.Contains(SavedFiles.DamagedExtension));
    }

    [Fact]
    public void AFullDiskIsCalledByItsNameAndHarmsNothing()
    {
        string draft = PathOf(Account + ".spare.new");
        // On Linux each write to `/dev/full` fails for want of space, so a link in the draft's
        // place imitates a full disk for this one file. It is made anew for each of three
        // requests, which works only if the server has removed the last one, since creating a link
        // over an existing path throws.
        _rig.Line.Replace("/auth", request =>
        {
            File.CreateSymbolicLink(draft, "/dev/full");
            return _rig.Line.Forward(request);
        }, times: 3);

        Begin().Rest(TimeSpan.FromSeconds(15));
        _rig.Sees(Widget("Error").Saying("disk is full"));
        // The failed draft must not be left behind.
        Assert.False(File.Exists(draft));
        Assert.Contains(_rig.TakeErrors(), line => line.Contains("accounts: the disk is full"));

        _rig.Taps(CloseError);
        PlayToMap();
        Assert.Equal(_player, Player);
    }

    [Fact]
    public void ADiskThatFillsDuringPlayIsToldOnceAndNothingIsLostIfThePlayerMakesRoom()
    {
        string draft = PathOf(Account + ".spare.new");
        _rig.Start();
        var item = _rig.Models.Get<InventoryModel>().Items[0];
        // The disk fills only as the sale reaches the server, after a start on a sound disk.
        _rig.Line.Replace("/inventory/dispose", request =>
        {
            File.CreateSymbolicLink(draft, "/dev/full");
            return _rig.Line.Forward(request);
        });

        _rig.Get<TraderService>().SellItem(item, autoSell: false);
        _rig.Sees(OnTheMap.Error.Saying("disk is full"));
        _rig.Taps(CloseError);

        // Once closed, the message must not come back by itself.
        _rig.Settle().SeesNo(OnTheMap.Error);
        Assert.False(_rig.Get<UiService>().IsAnyScreenOrPopupOpen());
        Assert.DoesNotContain(_rig.Models.Get<InventoryModel>().Items, now => now.Id == item.Id);
        Assert.NotEmpty(_rig.TakeErrors());
        // The sale was refused room at first, so agreement here means that it has reached the
        // server's books after all.
        _rig.AssertAgreesWithServer();
    }

    [Fact]
    public void AfterAllModelsWereDeletedTheNextStartRegistersAGuest()
    {
        _rig.Start().Get<ConfigurationService>().DeleteAllModels();
        _rig.Get<SystemService>().RestartApp();
        // Gives the restart time to begin. The old game's state could otherwise satisfy
        // `PlayToMap` at once.
        _rig.Rest(TimeSpan.FromSeconds(2));
        PlayToMap();
        Assert.Empty(_rig.Models.Get<PlayerAccountListModel>().Accounts);
        Assert.False(File.Exists(_rig.Get<ConfigurationService>().GetPathForType<CharacterModel>()));

        _rig.Quit().LogIn();

        // The constructor's account has number 1 on the server, so the guest registered here is
        // number 2.
        Assert.Equal(2, Player.Id);
    }

    [Fact]
    public void ARestartOfTheAppWaitsForWhatThePlayerHasDoneLast()
    {
        // With the line held, the rename waits behind the island request when the restart is asked
        // for. Had the restart not waited for it, the old name would be loaded at the end.
        _rig.Start().Line.IsHeld = true;
        _rig.Broker.Pub(RequestMapping.mapIsland());
        _rig.Get<CredentialsService>().UpdateCharacterName("Robin");
        _rig.Get<SystemService>().RestartApp();
        _rig.Step(60);
        _rig.Line.IsHeld = false;

        // Waits for the restart itself, so that what follows looks at the new game and not at the
        // old one.
        _rig.PlayUntil(() => _rig.BusyWith == Rig.Starting);
        _rig.Settle();
        PlayToMap();

        Assert.Equal("Robin", _rig.Models.Get<CharacterModel>().CharacterName);
    }

    [Fact]
    public void AFileThatWasKeptAsideIsNeverReplaced()
    {
        foreach (string content in (string[])["first", "second"])
        {
            File.WriteAllText(PathOf(Key), content);
            _rig.LogIn().Quit();
        }

        // Sorted by file name, the contents come in the order in which they were put aside, so the
        // second file needs a name of its own that sorts after the first.
        Assert.Equal(["first", "second"], Directory.GetFiles(_rig.DataDirectory, "*.damaged*").Order().Select(File.ReadAllText));
    }

    private void AssertSamePlayerLogsIn(string when)
    {
        _rig.RestartServer();
        _rig.LogIn();
        Assert.True(Player == _player, $"{Player} instead of {_player} {when}.");
        // The right id and gems are not enough: island data lost with a file must have been filled
        // in again.
        Assert.NotEmpty(_rig.Models.Get<IslandModel>().AllStages);
        // Passes with no errors at all, but lets only these two kinds through.
        Assert.All(_rig.TakeErrors(), line => Assert.Matches("Error loading|Could not deserialize", line));
        _rig.Quit();
    }

    private Rig Begin()
    {
        _rig.RestartServer();
        _rig.World.Scenes.Load(SystemService.SceneAppStart);
        return _rig;
    }

    private void PlayToMap()
    {
        _rig.PlayUntil(() => _rig.Get<StateMachine>().CurrentState is not null);
        _rig.Settle();
    }

    private List<IDisposable?> DoToBoth(Damage damage, string name) =>
        [damage.DoTo(PathOf(name)), damage.DoTo(PathOf(name + GuardedFile.SpareExtension))];

    /// <summary>
    /// Resolves the `../` of the server's files into a full path, so that the result can be
    /// compared with the paths from `AllFiles`.
    /// </summary>
    private string PathOf(string name) => Path.GetFullPath(name, _rig.DataDirectory);

    private List<string> AllFiles() =>
    [
        .. Directory.GetFiles(_rig.DataDirectory, "*", SearchOption.AllDirectories),
        .. Directory.GetFiles(_rig.ServerSettings.DataFolder, "*", SearchOption.AllDirectories),
    ];
}
