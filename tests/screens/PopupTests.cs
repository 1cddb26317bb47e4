/*
 * Opens popups in a logged-in game, clicks their real widgets and checks what is shown, what was
 * called and whether time stands still. Open returns the view, whose buttons the tests then click;
 * Shows tells whether the popup is still up. Tests of the server cheats also wait until the
 * network client is idle, because their effect on the character arrives with an answer. Each test
 * has its own game, so clock, models and stack start afresh.
 */
using UIAutomation.Engine3d;
using UIAutomation.TestModule;
using static ORV.Views.UiDataPopupConfirmation;

namespace ORV.Tests.Screens;

/// <summary>The popups that ask, tell and pause, used with a real finger.</summary>
public sealed class PopupTests : IDisposable
{
    private readonly Rig _game = new Rig().LogIn();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A cost puts premium_btn in place of ok_btn and adds the gem counter. In the last row the
    /// same cost shows neither, as only the negative button was asked for.
    /// </summary>
    [Theory]
    [InlineData(ButtonTypes.Both, 0, true, "cancel_btn ok_btn close_btn")]
    [InlineData(ButtonTypes.Both, 25, false, "cancel_btn premium_btn gems")]
    [InlineData(ButtonTypes.Positive, 0, false, "ok_btn")]
    [InlineData(ButtonTypes.Negative, 25, true, "cancel_btn close_btn")]
    public void AConfirmationOffersOnlyWhatWasAskedFor(ButtonTypes buttons, int cost, bool closes, string offered)
    {
        var data = new UiDataPopupConfirmation { DisplayedButtons = buttons, PremiumCost = cost, ShowCloseButton = closes };

        var view = _game.Open<UIViewPopupConfirmation>(ScreenType.Confirmation, data);

        // The order of this array decides the order of the names in the expected string.
        Component[] all = [view.CancelButton, view.OkButton, view.PremiumButton, view.CloseButton, view.HudGem];
        Assert.Equal(offered, string.Join(' ', all.Where(IsShown).Select(widget => widget.GameObject.Name)));
    }

    [Fact]
    public void AConfirmationClosesBeforeItsActionRunsSoThatTheActionMayAskAgain()
    {
        List<string> events = [];
        var second = new UiDataPopupConfirmation { OkAction = () => events.Add("second yes") };
        var view = _game.Open<UIViewPopupConfirmation>(ScreenType.Confirmation, new UiDataPopupConfirmation
        {
            CloseAction = () => events.Add($"closed, visible {_game.Shows(ScreenType.Confirmation)}"),
            CancelAction = () => events.Add("no"),
            OkAction = () => _game.Get<UI.UiService>().Show(ScreenType.Confirmation, second),
        });

        // The first click closes the first question and then shows the second in the same view,
        // the next answers that one, and the last comes when no popup is left and must add no
        // event.
        _game.Click(view.OkButton);
        _game.Click(view.OkButton);
        _game.Click(view.OkButton);

        Assert.Equal(["closed, visible False", "second yes"], events);
        Assert.False(TimeManager.IsPaused);
    }

    [Fact]
    public void AnErrorKeepsNothingOfTheOneBefore()
    {
        _game.Open<ErrorPopupView>(ScreenType.Error, new ErrorPopupData(HideCloseButton: true) { LocalizedHeadline = "Old" });

        var view = _game.Open<ErrorPopupView>(ScreenType.Error, new ErrorPopupData(false) { LocalizedErrorMessage = "New" });

        // The second error sets no headline, so the default has to replace "Old". The click below
        // works only if the close button, hidden by the first error, is back.
        Assert.Equal(("That went wrong", "New"), (view.HeadlineText.Value, view.ErrorMessageText.Value));
        _game.Click(view.CloseButton);
        Assert.False(_game.Shows(ScreenType.Error));
    }

    /// <summary>
    /// The tutorial counts as done from a story progress of 1000; outside a battle the button stays
    /// hidden whatever the progress.
    /// </summary>
    [Theory]
    [InlineData(true, 1000, true)]
    [InlineData(true, 999, false)]
    [InlineData(false, 1000, false)]
    public void OnlyABattleAfterTheTutorialCanBeLeft(bool isInCombat, int storyProgress, bool canLeave)
    {
        _game.Models.Get<CharacterModel>().StoryProgress = storyProgress;

        var view = _game.Open<PausePopupView>(ScreenType.Pause, new PausePopupView.PausePopupData(isInCombat));

        Assert.Equal(canLeave, IsShown(view.QuitButton));
    }

    [Fact]
    public void TimeStandsAgainWhenThePausePopupIsUncovered()
    {
        _game.Open<PausePopupView>(ScreenType.Pause);

        // The error lies over the pause popup; closing it uncovers the pause, which must hold the
        // clock at zero again.
        _game.Click(_game.Open<ErrorPopupView>(ScreenType.Error).CloseButton);

        Assert.Equal(0, _game.World.Clock.TimeScale);
    }

    [Fact]
    public void WhoeverThinksOfFleeingHasAllTheTimeInTheWorld()
    {
        // Below this progress the quit button that the test clicks would not be shown.
        _game.Models.Get<CharacterModel>().StoryProgress = 1000;
        var pause = _game.Open<PausePopupView>(ScreenType.Pause, new PausePopupView.PausePopupData(IsInCombat: true));

        _game.Click(pause.QuitButton);
        float asked = _game.World.Clock.TimeScale;
        _game.Click(_game.World.Scenes.FindComponents<UIViewPopupConfirmation>().Single().CancelButton);
        float declined = _game.World.Clock.TimeScale;
        _game.Click(pause.CloseButton);

        // Time stands while the question is open and after it is declined, when the pause popup is
        // back; only closing that one lets it run.
        Assert.Equal((0, 0, 1), (asked, declined, _game.World.Clock.TimeScale));
    }

    [Fact]
    public void ACoveredPopupGoesWithItsScreen()
    {
        _game.Open<BaseView>(ScreenType.ServerCheat);
        _game.Open<UIViewPopupConfirmation>(ScreenType.Confirmation);
        // Opening the screen a second time covers the confirmation, which belongs to the first
        // showing. One Hide must then clear away both.
        _game.Open<BaseView>(ScreenType.ServerCheat);

        _game.Get<UiService>().Hide(ScreenType.ServerCheat);
        _game.Settle();

        Assert.False(_game.Get<UiService>().IsAnyScreenOrPopupOpen());
    }

    [Fact]
    public void ResumingGoesOnAtTheChosenBattleSpeed()
    {
        // Any speed but 1 will do: it tells a return to the chosen speed from a mere reset to
        // normal.
        _game.Get<TimeManager>().SetSpeed(2);
        var view = _game.Open<PausePopupView>(ScreenType.Pause, new PausePopupView.PausePopupData(IsInCombat: true));

        _game.Click(view.CloseButton);

        Assert.Equal(2, _game.World.Clock.TimeScale);
        Assert.False(TimeManager.IsPaused);
    }

    [Fact]
    public void TheRatingButtonsMeanWhatTheirPageSays()
    {
        var rating = _game.Models.Get<AppRatingModel>();
        var view = _game.Open<AppRatingPopupView>(ScreenType.RatingPopUp);

        // Leads to the page that asks for a rating. Cancel there means "no thanks", so it closes
        // the popup and sets that time stamp alone.
        _game.Click(view.CenterNormalButton);
        Assert.True(view.RateAppRequestImage.ActiveSelf);
        _game.Click(view.CancelButton);

        Assert.False(_game.Shows(ScreenType.RatingPopUp));
        Assert.Equal((true, 0, 0), (rating.NoThanksTimeStamp > 0, rating.RemindMeLaterTimeStamp, rating.CloseTimeStamp));

        // This time no button comes before Cancel. On the first page the same button leads to the
        // support page and leaves the popup open.
        _game.Open<AppRatingPopupView>(ScreenType.RatingPopUp);
        _game.Click(view.CancelButton);
        Assert.True(view.ContactSupportImage.ActiveSelf && _game.Shows(ScreenType.RatingPopUp));
    }

    [Fact]
    public void TheConnectPopupCountsRealSecondsBeforeItOffersANewTry()
    {
        _game.Get<IConnectionStatusService>().UpdateServerReachableStatus(false);
        // With game time stopped, a countdown that used it would never end.
        _game.World.Clock.SetFactor("test", 0);
        var view = _game.Open<ConnectPopupView>(ScreenType.Connect);

        List<string> shown = [];
        // The condition also serves as a recorder: each check notes the text on show, which gives
        // both the digits and the number of frames they took.
        _game.StepUntil(() =>
        {
            shown.Add(view.TimerText.Value);
            return view.Connect.Interactable;
        });

        // Distinct reduces the many equal readings to one for each second, from 7 down to 0.
        Assert.Equal("76543210", string.Concat(shown.Distinct()));
        Assert.InRange(shown.Count * TestGame.FrameSeconds, 6.9, 7.2);
    }

    [Fact]
    public void AConnectPopupWhoseReasonWentWhileItWasCoveredDoesNotStay()
    {
        var connection = _game.Get<IConnectionStatusService>();
        connection.UpdateServerReachableStatus(false);
        _game.Open<ConnectPopupView>(ScreenType.Connect);
        var error = _game.Open<ErrorPopupView>(ScreenType.Error);
        // The server comes back while the connect popup is covered, so the popup must notice on
        // being uncovered that it has nothing left to say.
        connection.UpdateServerReachableStatus(true);

        _game.Click(error.CloseButton);

        Assert.False(_game.Get<UI.UiService>().IsAnyScreenOrPopupOpen());
    }

    /// <summary>
    /// The rows show that case does not matter, that surplus words are ignored, and that a missing
    /// parameter or an unknown cheat gives an error and no gems.
    /// </summary>
    [Theory]
    [InlineData("PA 5", 5, "")]
    [InlineData("pa 5 more words", 5, "")]
    [InlineData("pa", 0, "Not enough parameters (required: 1, provided: 0)")]
    [InlineData("riches 5", 0, "Wrong cheat: riches")]
    public void ATypedCheatIsSentOnceOnReturn(string line, int gems, string error)
    {
        _game.Open<ServerCheatView>(ScreenType.ServerCheat);
        // Opened twice on purpose: if each opening added another listener for the return key, the
        // line would be sent twice and 5 gems would become 10.
        var view = _game.Open<ServerCheatView>(ScreenType.ServerCheat);
        WaitForAnswers();
        int before = _game.Models.Get<CharacterModel>().Premium;

        _game.Click(view.CheatConsole);
        _game.World.Input.Type(line);
        _game.World.Input.PressKey(Key.Enter);
        // The key gets its frames before the wait begins; otherwise the client could still be idle
        // and the wait end before anything was sent.
        _game.Step(2);
        WaitForAnswers();

        Assert.Equal((gems, error), (_game.Models.Get<CharacterModel>().Premium - before, view.ErrorText.Value));
    }

    [Fact]
    public void AChosenCheatIsSentWithTheValuesInItsFields()
    {
        var view = _game.Open<ServerCheatView>(ScreenType.ServerCheat);
        WaitForAnswers();
        int before = _game.Models.Get<CharacterModel>().Premium;
        // Looked up by the start of its text, so the test does not depend on the order of the
        // list.
        view.CheatList.Value = view.CheatList.Options.ToList().FindIndex(option => option.StartsWith("premium_add"));
        // Fetched after the choice, because the fields belong to the chosen cheat.
        var amount = view.CheatParameters.GetComponentInChildren<InputField>()!;

        amount.Value = "";
        _game.Click(view.ExecuteCheatBtn);
        // The empty field is refused on the spot. The final sum of just 12 more shows that this
        // first click had no effect.
        Assert.Equal("Missing value for parameter: amount", view.ErrorText.Value);
        amount.Value = "12";
        _game.Click(view.ExecuteCheatBtn);
        WaitForAnswers();

        Assert.Equal(before + 12, _game.Models.Get<CharacterModel>().Premium);
    }

    [Fact]
    public void TheAgentFindsAllThatItsPageOfTheCheatsNames()
    {
        var view = _game.Open<ServerCheatView>(ScreenType.ServerCheat);
        WaitForAnswers();
        view.CheatList.Value = view.CheatList.Options.ToList().FindIndex(option => option.StartsWith("item_add"));
        _game.Click(view.CheatList);
        var agent = new GameObject("agent").AddComponent(new InteractionActionsUiCache());

        // Reads the page's locators by reflection, so a field added there is tested without a
        // change here. GetValue(null) demands that the fields be static.
        var named = typeof(ServerCheatPage).GetFields().Select(field => (By)field.GetValue(null)!);

        Assert.All(named, by => Assert.NotNull(agent.GetObject(by.LocatorType, by.LocatorValue.Replace("UI::", ""))));
    }

    private static bool IsShown(Component widget) => widget.GameObject.ActiveSelf;

    /// <summary>
    /// Plays on until no request is under way; balances and the list of cheats are read only after
    /// this.
    /// </summary>
    private void WaitForAnswers() => _game.PlayUntil(() => _game.Get<Networking.INetworkClient>().IsIdle);
}
