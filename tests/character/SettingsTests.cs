/*
 * Operates the settings screen with its switches, languages, links and account page, in a game
 * whose ExternalLinks are bound to RecordingBrowser, so that visited pages can be read from its
 * list. OpenSettings expects an open profile, while OpenAccountPage makes the whole way from the
 * profile button. An account change runs from RegisterAnother through SwitchTo, which fills the
 * fields with EnterLogin, to WaitForRestart; only then may models be read again. Kill followed by
 * Start checks what has been stored.
 */
using Com.Quillmoor.Core.Engine.Notifications.Native;
using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.Game.Installers;
using ORV.Notification;
using static ORV.Tests.Element;

namespace ORV.Tests.Characters;

/// <summary>The settings work at once and at the next start.</summary>
public sealed class SettingsTests()
    : CharacterTest(new() { Bind = container => container.Bind<ExternalLinks>().To<RecordingBrowser>() })
{
    // This property and the two below look their object up at each use, so after a restart they
    // answer from what the rig then holds. A model kept in a local variable would not follow.
    private SettingsConfigurationModel Settings => Rig.Models.Get<SettingsConfigurationModel>();
    private AccountSettingsPage AccountPage => Rig.ViewOf<SettingsView>(ScreenType.Settings).AccountSettings;
    private PlayerCredentialsModel Login => Rig.Models.Get<PlayerCredentialsModel>();

    [Fact]
    public void EverySwitchWorksAtOnceAndSurvivesACrash()
    {
        OpenProfile();
        OpenSettings();

        Rig.Taps(Widget("Settings", "toggle_sfx"));
        Rig.Taps(Widget("Settings", "toggle_music"));
        // Three switches share one name and are told apart by their index. Together they account
        // for the frame rate of 30, the silenced reminders and the missing shadows checked below.
        for (int toggle = 0; toggle < 3; toggle++)
            Rig.Taps(Widget("Settings", "toggle_push").Number(toggle));

        Assert.Equal(30, Rig.World.Application.TargetFrameRate);
        Assert.True(Rig.Get<AudioService>().IsSfxMuted());
        Rig.Settle().Kill().Start();
        Assert.True(Settings is { SfxMuted: true, MusicMuted: true, PushDisabled: true, ShadowsDisabled: true });
        // Besides the value itself, it must be remembered that the player chose it.
        Assert.Equal(SettingsConfigurationModel.Chooser.Player, Settings.ShadowsChosenBy);
        Assert.Equal(30, Rig.World.Application.TargetFrameRate);
    }

    [Fact]
    public void RemindersThatAreSwitchedOffAndOnAgainAreLeftAnew()
    {
        OpenProfile();
        // Spending all the water gives the refill something to remind of; the job added below does
        // the same for JobFinished.
        Rig.Get<CurrencyService>().PayWithWater(Me.Water);
        long now = Rig.Get<TimeManager>().GetCurrentServerTimeLong();
        Rig.Models.Get<JobsModel>().Jobs.Add(new() { Definition = Balancing.JobDefinitions.Keys.First(), StartTime = now });
        // The job was put into the model by hand, so the service has to be told to take up its
        // timed tasks.
        Rig.Get<JobService>().InitializeTimedTasks();
        var before = Reminders();
        OpenSettings();

        Rig.Taps(Widget("Settings", "toggle_push"));
        Assert.Empty(Reminders());
        Rig.Taps(Widget("Settings", "toggle_push"));

        // In xUnit the expected set comes first: Superset demands that these three ids are back,
        // and Subset below that no id appears which was not there before. Neither asks for
        // equality.
        Assert.Superset(new HashSet<string> { "WaterRefilled", "JobFinished", "FreeDailyWater_0" }, Reminders());
        Assert.Subset(before, Reminders());

        // Builds a new set at each call, so the one kept in "before" does not change with the
        // model.
        HashSet<string> Reminders() => [.. Rig.Models.Get<NotificationModel>().NotificationsSent.Select(sent => sent.Id)];
    }

    [Fact]
    public void ANewLanguageReachesTheRemindersThatWaitAlready()
    {
        Rig.LogIn().Get<NotificationScheduler>()
            .Schedule(GameNotifications.Create("soon", "Notification.Job", "Notification.JobFinished", delay: 3));

        // The language changes after the reminder was scheduled, so a title fixed at scheduling
        // time would still be English. The expected title is looked up later, in the new language.
        Rig.Get<LocalizationService>().SetLocale(Locale.de_DE);
        Rig.World.Application.SetFocus(false);
        // Four seconds without focus are to outlast the delay of 3, so that the reminder is due
        // when the player returns.
        Rig.Rest(TimeSpan.FromSeconds(4));
        Rig.World.Application.SetFocus(true);
        Rig.Step(2);

        string title = Rig.Get<LocalizationService>().GetTranslation("Notification.Job");
        Assert.Equal(title, Assert.Single(Rig.World.Scenes.FindComponents<NotificationNote>()).Title.Value);
    }

    // The rows stand for the map, a stage, and a stage with the player at the workbench, so that
    // the texts of different surroundings are compared.
    [Theory]
    [InlineData(null, null)]
    [InlineData(9, null)]
    [InlineData(1, "building_t1_workbench")]
    public void ALanguageLeavesNoEnglishWordBehind(int? stage, string? building)
    {
        Rig.KeepsThePeace().Start();
        if (stage is { } id)
            Rig.EntersStage(id);
        if (building is not null)
            Rig.Player.WalksTo(building, whenHeldUp: () => Rig.Copes());
        Rig.Taps(Widget("profile_btn"));
        OpenSettings();
        // Taken with the settings already open, since the second reading happens on the same
        // screen. A word such as "Sound" found in both readings would count as left behind.
        var english = ShownWords();

        Rig.Taps(Widget("Settings", "flag(Clone)").Number(0));

        // Waiting for the Dutch headline keeps the second reading from starting before the change
        // has arrived.
        Rig.Sees(Widget("Settings", "headline").Saying("Instellingen"));
        // Words that are rightly the same in both languages: the names of the languages, "Account"
        // and the player's own name.
        string[] sameInDutch = ["English", "Nederlands", "Deutsch", "Account", "Marlow"];
        Assert.Empty(ShownWords().Intersect(english).Except(sameInDutch));
        Rig.Kill().Start().Taps(Widget("profile_btn"));
        Rig.Sees(Widget("Profile", "tab").Saying("Vaardigheden"));
    }

    [Fact]
    public void AllLinksLeadToOurOwnServer()
    {
        OpenProfile();
        OpenSettings();
        Rig.Taps(Widget("Settings", "supportsettings_tab"));

        foreach (string button in (string[])["terms", "legalnotice", "privacy", "support"])
            Rig.Taps(Widget("Settings", button));

        var pages = ((RecordingBrowser)Rig.Settle().Get<ExternalLinks>()).Pages;
        // The pages are compared in the order of the taps. AbsolutePath leaves out the host, which
        // is therefore checked on its own below.
        Assert.Equal(
            ["/tavrin/us/agb", "/tavrin/us/imprint", "/tavrin/us/privacy", "/support"], pages.Select(page => page.AbsolutePath));
        Assert.All(pages, page => Assert.Equal(Rig.Models.Get<NetworkConfigurationModel>().MasterHost, page.Host));
    }

    [Fact]
    public void AccountsCanBeSwitchedThereAndBack()
    {
        var first = Rig.Start().Models.Get<PlayerCredentialsModel>().ToPlayerData();
        var second = RegisterAnother();

        // Second, then first: the way back shows that the login noted at the start still opens its
        // account.
        foreach (var account in (PlayerData[])[second, first])
        {
            SwitchTo(account.Username, account.Password);
            WaitForRestart();
            Assert.Equal(account.Username, Login.Username);
        }

        Assert.Equal(first.Username, Rig.Kill().Start().Models.Get<PlayerCredentialsModel>().Username);
    }

    /// <summary>Through each button that starts the game anew, with the settings open behind it.</summary>
    [Theory]
    [InlineData("switchaccount_btn")]
    [InlineData("select_btn")]
    [InlineData("facebook")]
    [InlineData("reload_btn")]
    public void ARestartKeepsAllSettings(string button)
    {
        Rig.Start();
        Rig.Get<LocalizationService>().SetLocale(Locale.de_DE);
        Rig.Get<AudioService>().MuteMusic(true);
        Settings.ShadowsDisabled = true;
        // This one instance marks the running game. Its disappearance is later the proof that a
        // restart has really begun.
        var installer = Rig.World.Scenes.FindComponents<BasicInstaller>().Single();

        if (button == "switchaccount_btn")
        {
            var other = RegisterAnother();
            SwitchTo(other.Username, other.Password);
        }
        else
        {
            // Each remaining button has to be brought into view first: reload_btn by an unhandled
            // game exception, select_btn by the list of accounts, and facebook by joining and
            // leaving once, after which it is offered again.
            OpenAccountPage();
            if (button == "reload_btn")
                Rig.Broker.Pub(new NotHandledGameException());
            else if (button == "select_btn")
                Rig.Taps(Widget("Settings", "show_all_accounts_btn"));
            else
                JoinFriendsAndLeave();
            // Searched by name alone, without a screen, because the four buttons need not lie on
            // the settings screen.
            Rig.Taps(Widget(button));
            if (button == "facebook")
                Rig.Taps(Widget("Confirmation", "ok_btn"));
        }

        Rig.PlayUntil(() => !installer.Exists());
        WaitForRestart();
        Assert.Equal((Locale.de_DE, true, true), (Settings.SelectedLocale, Settings.MusicMuted, Settings.ShadowsDisabled));
        Rig.TakeErrors();
    }

    [Fact]
    public void AMistypedLoginLeadsBackToTheFieldsAndCostsNothing()
    {
        string name = Rig.Start().Models.Get<PlayerCredentialsModel>().Username;
        var other = RegisterAnother();
        OpenAccountPage();
        // The friends' network is joined beforehand so that the failed logins can be shown to cost
        // neither the account nor this connection.
        Rig.Taps(Widget("Settings", "facebook"));
        Rig.Taps(Widget("Confirmation", "ok_btn"));
        Rig.Sees(Widget("Settings", "facebook_logout"));

        (string, string)[] mistyped = [(other.Username + "x", other.Password), (other.Username, "a guess")];
        // One pair has a wrong name, the other a right name with a wrong token. Both must end in
        // the same message and leave the typed text in the fields.
        foreach (var (typedName, token) in mistyped)
        {
            EnterLogin(typedName, token);
            Rig.Taps(Widget("Settings", "switchaccount_btn"));
            Rig.Sees(Widget("Confirmation", "headline").Saying("Login failed"));
            Rig.World.Input.PressKey(Key.Escape);
            Rig.SeesNo(Widget("Confirmation"));

            Assert.Equal(typedName, Rig.Sees(Widget("Settings", "input_username")).Text);
            Assert.Equal(token, AccountPage.TokenInput.Value);
            Assert.Equal((name, true), (Login.Username, Rig.Get<FacebookService>().IsLoggedIntoFacebook()));
        }

        EnterLogin(other.Username, other.Password);
        Rig.Taps(Widget("Settings", "switchaccount_btn"));
        WaitForRestart();
        Assert.Equal(other.Username, Login.Username);
    }

    [Theory]
    [InlineData("switchaccount_btn")]
    [InlineData("select_btn")]
    public void WhoeverChoosesTheirOwnAccountAgainKeepsTheirFriends(string button)
    {
        Rig.Start();
        OpenAccountPage();
        Rig.Taps(Widget("Settings", "facebook"));
        Rig.Taps(Widget("Confirmation", "ok_btn"));
        Rig.Sees(Widget("Settings", "facebook_logout"));

        // The own account is chosen either from the list or by typing its login, and both ways end
        // in a restart.
        if (button == "select_btn")
            Rig.Taps(Widget("Settings", "show_all_accounts_btn"));
        else
            EnterLogin(Login.Username, Login.Password);
        Rig.Taps(Widget(button));
        WaitForRestart();

        Assert.True(Rig.Get<FacebookService>().IsLoggedIntoFacebook());
    }

    [Fact]
    public void AClickCopiesTheTokenThatOpensTheAccountElsewhere()
    {
        string? copied = null;
        // Subscribed before the game starts, so that no copied text is missed.
        Rig.World.Application.TextCopied += text => copied = text;
        Rig.Start();
        OpenAccountPage();
        // The token must not be readable on the page, though the button hands it out.
        Assert.DoesNotContain(Login.Password, Rig.Sees(Widget("Settings", "account")).Text);

        Rig.Taps(Widget("Settings", "copy_btn"));

        // Waiting for the changed label makes sure that the tap has been handled before the copied
        // text is compared.
        Rig.Sees(Widget("Settings", "copy_btn").Saying("Copied"));
        Assert.Equal(Login.Password, copied);
    }

    [Fact]
    public void TheFriendsNetworkIsJoinedAndLeftFromTheAccountPage()
    {
        Rig.Start();
        OpenAccountPage();
        JoinFriendsAndLeave();
        Assert.Contains("/settings/socialConnect", Rig.Line.Paths);
        Assert.Empty(Login.FacebookUserId);
    }

    // Needs the account page and ends when the button for joining is back. It serves as a test of
    // its own and as preparation for the restart through that button.
    private void JoinFriendsAndLeave()
    {
        Rig.Taps(Widget("Settings", "facebook"));
        Rig.Taps(Widget("Confirmation", "ok_btn"));
        Rig.Taps(Widget("Settings", "facebook_logout"));
        Rig.Sees(Widget("Settings", "facebook"));
    }

    private void OpenAccountPage()
    {
        Rig.Taps(Widget("profile_btn"));
        Rig.Taps(Widget("Profile", "tab").Number(2));
        Rig.Taps(Widget("Settings", "accountsettings_tab"));
    }

    // The check that flag 1 reads "English" also waits for the flags to appear and guards the
    // order on which the choice of flag 0 for Dutch relies.
    private void OpenSettings()
    {
        Rig.Taps(Widget("Profile", "tab").Number(2));
        Assert.Equal("English", Rig.Sees(Widget("Settings", "flag(Clone)").Number(1)).Text);
    }

    // Gathers both kinds of text component from the scenes and keeps texts with more than three
    // letters: "Gems 12" has four and stays, "Cut" and "12 / 40" fall out. Texts that begin with a
    // colour tag are left out as well.
    private List<string> ShownWords() =>
    [
        .. Rig.World.Scenes.FindComponents<Text>().Select(text => text.Value)
            .Concat(Rig.World.Scenes.FindComponents<TextRenderer>().Select(text => text.Value))
            .Where(text => text.Count(char.IsLetter) > 3 && !text.StartsWith("<color")),
    ];

    // Sends a copy of the game's own first /directPlay request under another id and reads the
    // login from the answer, while the running game keeps its account. First throws when no such
    // request was recorded, so the game must have been started before.
    private PlayerData RegisterAnother()
    {
        var answer = Rig.Line.Forward(Rig.Line.Requests.First(request => request.Path == "/directPlay") with { Id = "another" });
        var login = System.Text.Json.JsonDocument.Parse(answer.Body).RootElement;
        return new() { Username = login.GetProperty("name").GetString()!, Password = login.GetProperty("password").GetString()! };
    }

    // Returns right after the tap; whoever expects success has to call WaitForRestart before
    // reading any model.
    private void SwitchTo(string name, string token)
    {
        OpenAccountPage();
        EnterLogin(name, token);
        Rig.Taps(Widget("Settings", "switchaccount_btn"));
    }

    private void EnterLogin(string name, string token)
    {
        // Emptying both fields drops what an earlier attempt left, and the button must go dead at
        // once, as no step follows before it is checked.
        AccountPage.UsernameInput.Value = AccountPage.TokenInput.Value = "";
        foreach (var (field, text) in ((string, string)[])[("input_username", name), ("input_password", token)])
        {
            // Checked twice: with both fields empty, and with the name alone filled in. A name
            // without a token must not be enough.
            Assert.False(AccountPage.SwitchAccountButton.Interactable);
            Rig.Taps(Widget("Settings", field));
            Rig.World.Input.Type(text);
            Rig.Step(2);
        }
    }

    // Expects the settings to be open at the call. Their disappearance comes first, because the
    // water display by itself could still belong to the old game; Settle then lets the new one
    // come to rest.
    private void WaitForRestart()
    {
        Rig.SeesNo(Widget("Settings"));
        Rig.Sees(OnTheMap.Water);
        Rig.Settle();
    }
}
