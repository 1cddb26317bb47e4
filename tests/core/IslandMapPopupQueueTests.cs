/*
 * Checks the order in which the map's popup queue opens things, and that it never opens one over
 * another. The queue runs as a routine while the test steps the game and plays the player by
 * setting or clearing the popup on a fake UI. Fake services offer a subscription reward and a
 * daily login reward on every visit, and a fake tutorial service notes which tutorials were
 * started. The queue and the fakes meet in the shared UI, whose open popup is what the queue waits
 * for.
 */
using ORV.Common.Views.IslandMap;
using ORV.SceneStates;
using static ORV.Models.BalancingModel;

namespace ORV.Tests.Core;

/// <summary>What comes after the teaser and the clouds: rewards, then tutorials.</summary>
public sealed class IslandMapPopupQueueTests : IDisposable
{
    private readonly TestGame _game = new TestGame(container =>
    {
        container.Bind<UiService>().To<OnePopupUi>();
        container.Bind<SubscriptionService>().To<Subscription>();
        container.Bind<DailyLoginService>().To<DailyLogin>();
        container.Bind<TutorialService>().To<Tutorials>();
    }).LoadConfiguration();

    private List<string> Started => ((Tutorials)_game.Get<TutorialService>()).Started;

    private OnePopupUi Ui => (OnePopupUi)_game.Get<UiService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EachRewardAndTheTutorialsWaitUntilWhatCameBeforeIsClosed()
    {
        _game.World.Routines.Start(_game.Get<IslandMapPopupQueue>().Run(new IslandMapVisit(3000, 3000)));

        // Ten steps are enough for the next popup to open, and the queue then stands still until
        // the test closes it. No tutorial may start while a reward is left.
        foreach (var popup in new[] { ScreenType.CollectPremiumFromSubscriptionPopup, DailyLogin.Screen })
        {
            _game.Step(10);
            Assert.Equal(popup, Ui.Popup);
            Assert.Empty(Started);
            Ui.Popup = null;
        }

        _game.Step(10);
        Assert.NotEmpty(Started);
    }

    [Fact]
    public void NothingOpensOverAStageThatIsChosenWhileTheCloudsFade()
    {
        var visit = new IslandMapVisit(3000, 4000);
        // Pending clouds keep the queue busy, which leaves time to open a stage before the first
        // reward is due.
        for (int i = 0; i < 10; i++)
            visit.CloudsPendingForFading.Add(new GameObject().AddComponent<CloudGenerator>());
        _game.World.Routines.Start(_game.Get<IslandMapPopupQueue>().Run(visit));
        _game.Step(10);

        Ui.Popup = ScreenType.StageInfoPopup;
        _game.Step(300);
        Assert.Equal(ScreenType.StageInfoPopup, Ui.Popup);

        // The reward appears once the stage popup is closed, so the queue was waiting and had not
        // given up.
        Ui.Popup = null;
        _game.Step(10);
        Assert.Equal(ScreenType.CollectPremiumFromSubscriptionPopup, Ui.Popup);
    }

    [Fact]
    public void NothingOpensOverAStageThatIsChosenWhileTheGiftsAreLoaded()
    {
        // Loading now takes until IsSlow is cleared, which holds the queue between asking for a
        // screen and showing it.
        Ui.IsSlow = true;
        _game.World.Routines.Start(_game.Get<IslandMapPopupQueue>().Run(new IslandMapVisit(3000, 3000)));
        _game.Step(10);
        Assert.Null(Ui.Popup);

        (Ui.Popup, Ui.IsSlow) = (ScreenType.StageInfoPopup, false);
        // The stage was opened in the same moment as loading ended. The queue has to check again
        // for an open popup, as Show would overwrite it.
        _game.Step(10);
        Assert.Equal(ScreenType.StageInfoPopup, Ui.Popup);
    }

    /// <summary>
    /// The order is food, trader, errand, injury, and finished ones are skipped. The errand
    /// tutorial is also passed over at story progress 2999, and at 3500 when the errands feature is
    /// locked.
    /// </summary>
    [Theory]
    [InlineData("", 3000, "food")]
    [InlineData("food", 3000, "trader")]
    [InlineData("food trader", 3000, "errand")]
    [InlineData("food trader", 2999, "injury")]
    [InlineData("food trader", 3500, "injury", false)]
    [InlineData("food trader errand", 3000, "injury")]
    [InlineData("food trader errand injury", 3000, "")]
    public void AVisitStartsTheFirstTutorialThatIsDueAndNoOther(
        string done, int storyProgress, string expected, bool hasErrands = true)
    {
        var character = _game.Models.Get<CharacterModel>();
        character.StoryProgress = storyProgress;
        // Unlocks, the buff and the flags are set in every case, so a tutorial is skipped just for
        // what the case itself takes away.
        character.UnlockedFeatures["trader"] = 1;
        character.UnlockedFeatures["friend_errands"] = hasErrands ? 1 : 0;
        character.StageBuffs["bruise"] = new StageBuffModel { BuffDef = new BuffDefinition() };
        _game.Models.Set(new FeatureFlagModel(0, [new("friend_errands", true), new("coop_challenges", true)]));
        // Splitting the empty text gives one empty entry, which matches no tutorial's scene name.
        _game.Models.Get<TriggerTutorialsModel>().DoneTriggerTutorials = [.. done.Split(' ')];
        // Otherwise the two rewards would stay open and the queue would never reach its tutorials.
        Ui.ClosesAtOnce = true;

        _game.Run(_game.Get<IslandMapPopupQueue>().Run(new IslandMapVisit(3000, 3000)));

        // Joining the list makes a second started tutorial show up as an extra word and fail the
        // case.
        Assert.Equal(expected, string.Join(' ', Started));
    }

    /// <summary>
    /// Holds a single popup, so a Show at the wrong time replaces the one before it and becomes
    /// visible to the test.
    /// </summary>
    private sealed class OnePopupUi : UiService
    {
        /// <summary>
        /// Stays true once something was loaded; clearing IsSlow is what ends the loading.
        /// </summary>
        private bool _isLoading;

        public ScreenType? Popup { get; set; }

        public bool ClosesAtOnce { get; set; }

        /// <summary>What is to be loaded takes as long as this is set.</summary>
        public bool IsSlow { get; set; }

        public override void Show(ScreenType screenType, object? viewData = null) => Popup = screenType;

        public override void LoadScreen(ScreenType screenType, object? viewData = null) => _isLoading = true;

        public override bool HasLoadingElements() => _isLoading && IsSlow;

        public override bool IsAnyScreenOrPopupOpen() => Popup is not null && !ClosesAtOnce;
    }

    private sealed class Subscription : SubscriptionService
    {
        public override bool HasClaimable() => true;
    }

    private sealed class DailyLogin(UiService ui) : DailyLoginService
    {
        /// <summary>
        /// Differs from the subscription's popup, so that a test can tell which reward is open.
        /// </summary>
        public const ScreenType Screen = ScreenType.Questlog;

        public override bool ShallDailyLoginRewardScreenBeShown() => true;

        public override void OpenDailyLoginRewardScreen() => ui.Show(Screen);
    }

    private sealed class Tutorials : TutorialService
    {
        public List<string> Started { get; } = [];

        /// <summary>
        /// The scene names are the same words that the triggers add to Started and that the test
        /// lists as done.
        /// </summary>
        public override TutorialResourceLink GetTriggerTutorials() => new()
        {
            FoodBuffEmptyTutorialScene = "food",
            TraderTutorialScene = "trader",
            IslandmapErrandTutorialScene = "errand",
            CureInjuryTutorialScene = "injury",
        };

        public override void TriggerFoodbuffEmptyTutorial() => Started.Add("food");

        public override void TriggerTraderTutorial() => Started.Add("trader");

        public override void TriggerIslandmapErrandTutorial() => Started.Add("errand");

        public override void TriggerCureInjuryTutorial() => Started.Add("injury");
    }
}
