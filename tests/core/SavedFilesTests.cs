/*
 * Checks what the game keeps on disk: configurations, logins, cached game data and images. Each
 * test works in the data directory of its own TestGame, and Restart stands for the next start of
 * the game, which has only the files to go by. Besides the loaded values, many tests look at the
 * files themselves, because a damaged file, a write that breaks off or a password in the clear
 * would not show in the models.
 */
using System.Xml.Serialization;
using ORV.Helper;

namespace ORV.Tests.Core;

public sealed class SavedFilesTests : IDisposable
{
    private const string Secret = "s3cret-coconut";

    private readonly TestGame _game = new();

    private ConfigurationService Files => _game.Get<ConfigurationService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheFirstStartCopiesOnlyTheConfigurationsThatCanChange()
    {
        // Recording has to begin before the load, or the message would be missed.
        var loaded = _game.Record<ConfigurationServiceLoaded>();

        _game.LoadConfiguration();

        Assert.Single(loaded);
        Assert.True(_game.Models.Get<CombatConfigurationModel>().Speed > 0);
        // The third part of a name such as ORV.Models.SettingsConfigurationModel.xml is the class.
        // The combat configuration is loaded as well but gets no file here.
        Assert.Equal(
            ["GameConfigurationModel", "NetworkConfigurationModel", "NotificationModel", "SettingsConfigurationModel"],
            Directory.GetFiles(_game.DataDirectory).Select(path => Path.GetFileName(path).Split('.')[2]).Order());
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    [InlineData(1, true)]
    public void SavedSettingsStayUnlessTheBuildHasAHigherVersion(int versionsAhead, bool stay)
    {
        var settings = Files.LoadXmlFromAsset<SettingsConfigurationModel>();
        settings.Version += versionsAhead;
        settings.MusicMuted = true;
        // Saved through the interface, yet the file must be the one for the object's real class,
        // since that is where the load looks.
        Files.SaveXml<IVersionedModel>(settings);

        _game.LoadConfiguration();

        Assert.Equal(stay, _game.Models.Get<SettingsConfigurationModel>().MusicMuted);
        // The replacement must reach the file too, not only the model in memory.
        Assert.Equal(stay, File.ReadAllText(Files.GetPathForType<SettingsConfigurationModel>()).Contains("<MusicMuted>true"));
    }

    [Theory]
    [InlineData("ORV.Models.SettingsConfigurationModel.xml")]
    [InlineData("ORV.Models.PlayerCredentialsModel.xml")]
    [InlineData("ORV.Models.PlayerAccountListModel.xml.json")]
    public void ADamagedFileIsKeptAsideAndTheStartGoesOn(string name)
    {
        _ = Files;
        string path = Path.Combine(_game.DataDirectory, name);
        File.WriteAllText(path, "<cut off");

        _game.LoadConfiguration();

        Assert.Contains("Error loading", Assert.Single(_game.TakeErrors()));
        // The damaged content is moved aside unchanged, and the restart below has to get by
        // without it.
        Assert.Equal("<cut off", File.ReadAllText(path + SavedFiles.DamagedExtension));
        Assert.True(_game.Restart().LoadConfiguration().Models.Get<SettingsConfigurationModel>().Version > 0);
    }

    [Fact]
    public void AWriteThatBreaksOffLeavesTheOldFile()
    {
        string path = Files.GetPathForType<LevelUpModel>();
        File.WriteAllText(path, "old");

        Assert.Throws<IOException>(() => SavedFiles.Write(path, file =>
        {
            file.Write("ne"u8);
            // Pushes the first bytes out of the buffer, so the next line proves that they did not
            // go into the file under its final name.
            file.Flush();
            Assert.Equal("old", File.ReadAllText(path));
            throw new IOException("The disk is full.");
        }));

        // A single file in the folder means that the half-written one was removed as well.
        Assert.Equal("old", File.ReadAllText(Assert.Single(Directory.GetFiles(_game.DataDirectory))));
    }

    [Fact]
    public void AFileThatIsHeldForAMomentIsReplacedOnceItIsFree()
    {
        // On Unix nothing but a folder of that name is in the way.
        string path = Files.GetPathForType<LevelUpModel>();
        Directory.CreateDirectory(path);
        // The folder blocks the name for 400 milliseconds, so Write has to keep trying until it is
        // gone.
        var holder = Task.Delay(400).ContinueWith(_ => Directory.Delete(path), TaskScheduler.Default);

        SavedFiles.Write(path, file => file.Write("new"u8));

        // Write may return only after the folder was deleted; had it given up early, this task
        // would still be running.
        Assert.True(holder.IsCompletedSuccessfully);
        Assert.Equal("new", File.ReadAllText(path));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AFileThatMustOutlastAPowerCutHasItsNameOnTheDiskToo(bool flush)
    {
        string path = Files.GetPathForType<LevelUpModel>();
        List<string> synced = [];
        // The hook is static and shared with other tests, so it is kept here and put back after
        // the write.
        var sync = SavedFiles.SyncFolder;
        SavedFiles.SyncFolder = folder =>
        {
            // When the folder is synced, the new content must already stand under its final name;
            // syncing earlier would not secure the renaming.
            Assert.Equal("new", File.ReadAllText(path));
            sync(folder);
            synced.Add(folder);
        };

        SavedFiles.Write(path, file => file.Write("new"u8), flush);

        SavedFiles.SyncFolder = sync;
        Assert.Equal(flush ? [_game.DataDirectory] : [], synced);
    }

    [Fact]
    public void AModelThatIsAsItWasSavedIsNotWrittenAgain()
    {
        var settings = new SettingsConfigurationModel();
        string path = Files.GetPathForType<SettingsConfigurationModel>();
        Files.SaveXml(settings);
        // The old date serves as a mark: a second write would replace it with the current time.
        File.SetLastWriteTimeUtc(path, DateTime.UnixEpoch);

        Files.SaveXml(settings);
        Assert.Equal(DateTime.UnixEpoch, File.GetLastWriteTimeUtc(path));

        settings.MusicMuted = true;
        Files.SaveXml(settings);
        Assert.Contains("<MusicMuted>true", File.ReadAllText(path));
    }

    [Fact]
    public void PasswordsComeBackButAreNeverOnDiskInTheClear()
    {
        // The secret goes into three places: the credentials themselves, their entry for a host,
        // and an account in the JSON file.
        var login = new PlayerData { PlayerId = 7, Password = Secret };
        Files.SaveXml(new PlayerCredentialsModel { Password = Secret, Data = { ["host"] = login } });
        Files.SaveJson(new PlayerAccountListModel { Accounts = [new() { Data = login }] });

        _game.Restart().LoadConfiguration();

        var credentials = _game.Models.Get<PlayerCredentialsModel>();
        Assert.Equal((Secret, Secret), (credentials.Password, credentials.Data["host"].Password));
        Assert.Equal(Secret, _game.Models.Get<PlayerAccountListModel>().GetAccount(7)?.Data.Password);
        AssertNothingGivesTheSecretAway();
    }

    [Fact]
    public void AClearPasswordOfAnEarlierVersionIsSealedAtOnce()
    {
        string text = $"<PlayerCredentialsModel><Password>{Secret}</Password></PlayerCredentialsModel>";
        File.WriteAllText(Files.GetPathForType<PlayerCredentialsModel>(), text);

        // Loading alone has to rewrite the file, as nothing is saved here before the check of the
        // folder.
        Assert.Equal(Secret, Files.LoadFromXml<PlayerCredentialsModel>().Password);
        AssertNothingGivesTheSecretAway();
    }

    [Fact]
    public void PublishedGameDesignDataIsThereAtTheNextStartUnlessItsCacheIsDamaged()
    {
        _game.Broker.Pub(new BalancingModel { MaxLevel = 30 });
        Files.DeleteAllModels();
        // The value survives DeleteAllModels, so that call must leave the cache in place.
        Assert.Equal(30, _game.Restart().LoadConfiguration().Get<BalancingService>().GetMaxLevel());

        string cache = Files.GetPathForType<BalancingModel>() + ".bin";
        // Cuts off the last three bytes. The damaged cache is then ignored as a whole and the
        // maximum level is 0.
        File.WriteAllBytes(cache, File.ReadAllBytes(cache)[..^3]);
        Assert.Equal(0, _game.Restart().LoadConfiguration().Get<BalancingService>().GetMaxLevel());
    }

    [Fact]
    public void ImagesStayInTheirFolder()
    {
        Files.SaveImage("friend.png", new Texture(3, 2));
        Assert.Equal(new Vector2(3, 2), Files.LoadImage("friend.png", 100, 100)?.Size);

        // The name with a backslash is refused on Unix too, where it would be an ordinary file
        // name.
        Assert.All(
            (string[])["../friend.png", "/tmp/friend.png", @"..\friend.png", "..", ""],
            name => Assert.Throws<ArgumentException>(() => Files.SaveImage(name, Texture.White)));
        Files.DeleteImages();
        Assert.False(Files.ImageExists("friend.png"));
    }

    [Fact]
    public void ASavedDictionaryKeepsItsOrderAndTheFirstOfTwoEqualKeys()
    {
        var serializer = new XmlSerializer(typeof(SerializableDictionary<string, int>));
        var table = new SerializableDictionary<string, int> { ["gone"] = 0, ["b"] = 1, ["a"] = 2 };
        // Removing an entry frees a slot that a plain Dictionary would give to the next key, and c
        // would then come before b.
        table.Remove("gone");
        table["c"] = 3;
        table["twin"] = 4;
        var text = new StringWriter();
        serializer.Serialize(text, table);

        // Renaming twin in the text makes a second b with the value 4. The first b keeps its 1,
        // and reading does not fail.
        object? read = serializer.Deserialize(new StringReader(text.ToString().Replace(">twin<", ">b<")));

        Assert.Equal("[b, 1][a, 2][c, 3]", string.Concat((SerializableDictionary<string, int>)read!));
    }

    /// <summary>
    /// Searches all files of the folder, so a copy or a leftover with the secret would be found
    /// too. On Unix only the owner may read or write them.
    /// </summary>
    private void AssertNothingGivesTheSecretAway()
    {
        foreach (string path in Directory.GetFiles(_game.DataDirectory))
        {
            Assert.DoesNotContain(Secret, File.ReadAllText(path));
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
        }
    }
}
