/*
 * Tests the bars and badges over the entered map by changing models, publishing them or calling
 * services, and then reading the views. Since badges, folding bars and fades follow with some
 * delay, most checks come after a number of frames or a jump of the clock.
 */
namespace ORV.Tests.Map;

/// <summary>The bars and badges over the island map.</summary>
public sealed class MapHudTests : IDisposable
{
    private readonly MapGame _map = new MapGame().Enter();

    private Rig Game => _map.Game;

    private IslandMapHudView Hud => _map.Find<IslandMapHudView>();

    public void Dispose() => _map.Dispose();

    [Fact]
    public void BadgesCountWhatWaitsAndAddUpOnTheirBars()
    {
        Game.Broker.Pub(new IndicatorsModel { NewMessageCount = 2, FinishedJobsCount = 1 });
        Game.Models.Get<ActiveMysteryChestModel>().ActiveChests = [new() { RequiredMysteryKeys = 3 }];
        // Tops the keys up to exactly 7, whatever the character had. At 3 keys a chest that makes
        // 2 whole chests.
        Game.Get<CurrencyService>().AddMysteryKeys(7 - _map.Character.MysteryKeys);

        HudNotification[] badges =
        [
            Hud.MessagesHudNotification, Hud.JobsHudNotification, Hud.FriendHudNotification, Hud.SocialHudNotification,
            Hud.MysteryChestButtonNotification, Hud.TraderHudNotification, Hud.ShopHudNotification,
        ];
        // Each bar's badge sums its buttons: social is 2 + 1 + 0 = 3, and shop is 2 + 0 = 2.
        Assert.Equal([2, 1, 0, 3, 2, 0, 2], badges.Select(badge => badge.GetAmount()));
    }

    [Fact]
    public void AHarvestThatWaitsIsCountedUntilItIsCollected()
    {
        var (jobs, bananas) = (Game.Get<JobService>(), Game.Models.Get<BalancingModel>().JobDefinitions["job_bananas"]);
        jobs.StartJob(bananas, [jobs.GetAllAvailableFriends()[0].TavrinId]);
        Game.Settle();
        Assert.Equal(0, Hud.JobsHudNotification.GetAmount());

        // The clock jumps over the whole job, and the two seconds after it give the badge time to
        // notice.
        Game.Jump(TimeSpan.FromSeconds(bananas.Duration));
        Game.Rest(TimeSpan.FromSeconds(2));
        Assert.Equal(1, Hud.JobsHudNotification.GetAmount());

        jobs.CollectJob(jobs.FindJob(bananas.Type)!);
        Game.Settle();
        Assert.Equal(0, Hud.JobsHudNotification.GetAmount());
    }

    [Fact]
    public void TheTradersBadgeLightsForWhoeverStaysOnTheMap()
    {
        _map.Character.Water = Game.Get<CurrencyService>().GetWaterLimit();
        // The second round shows that the badge lights again after the trader has been visited,
        // not just once.
        for (int restock = 0; restock < 2; restock++)
        {
            Game.Jump(TimeSpan.FromHours(12));
            Game.Step(90);
            Assert.Equal(1, Hud.TraderHudNotification.GetAmount());

            Hud.TraderButton.OnClick.Invoke();
            Assert.Equal(0, Hud.TraderHudNotification.GetAmount());
            _map.Ui.Hide(ScreenType.Trader);
            Game.Settle();
        }
    }

    [Fact]
    public void OnceNothingCountsDownTheMapAtRestLeavesNoGarbage()
    {
        // Full water has no countdown to write, and the offers are hidden too. The 180 frames let
        // these changes settle before the same span is measured.
        _map.Character.Water = Game.Get<CurrencyService>().GetWaterLimit();
        Game.Broker.Pub(_map.Character);
        Hud.SpecialOffersHud.HideView();
        Game.Step(180);

        Assert.Equal(0, Garbage.Of(() => Game.Step(180)));
    }

    [Fact]
    public void OffersAndBadgesLeaveASceneItsBreath()
    {
        List<CanvasGroup> wants =
        [
            Hud.ShopHudNotification.RequireComponent<CanvasGroup>(),
            Hud.SpecialOffersHud.Transform.Parent!.RequireComponent<CanvasGroup>(),
        ];
        PassSeconds(3);
        Assert.All(wants, group => Assert.Equal((1, true), (group.Alpha, group.TakesRays)));

        _map.Ui.Show(ScreenType.Teaser, new StoryTeaserData());
        PassSeconds(2);
        _map.Ui.Hide(ScreenType.Teaser);
        PassSeconds(3);
        // Three seconds after the scene closes they are still invisible, and take no rays either,
        // so they cannot catch a click. By seven seconds they are back.
        Assert.All(wants, group => Assert.Equal((0, false), (group.Alpha, group.TakesRays)));

        PassSeconds(4);
        Assert.All(wants, group => Assert.Equal((1, true), (group.Alpha, group.TakesRays)));

        void PassSeconds(int seconds) => Game.Step(seconds * 60);
    }

    [Fact]
    public void AStagesPopupFoldsTheBarsThatAreOpen()
    {
        Game.Click(Hud.SocialButton);
        Game.Step(20);
        // A bar's horizontal scale tells its state: 1 is open, 0 is folded.
        Assert.Equal((1, 0), (Hud.SocialBar.Transform.LocalScale.X, Hud.ShopBar.Transform.LocalScale.X));

        _map.OpenPopup(19);
        Game.Step(20);
        Assert.Equal((0, 0), (Hud.SocialBar.Transform.LocalScale.X, Hud.ShopBar.Transform.LocalScale.X));

        _map.Ui.Unload(ScreenType.IslandMapHud);
        // Once unloaded, the view must have given up its subscription to the event that folds the
        // bars.
        Assert.Equal(0, Game.Broker.GetSubscriptionCount(typeof(CollapseMenuEvent)));
    }

    [Fact]
    public void ABarFoldsOnceItHasBeenUsedOrTheMapIsPressed()
    {
        Game.Click(Hud.TogglePaymentShopButton);
        Game.Step(20);
        // Using a button on the bar folds it at once, while the press on the map below is given
        // two frames.
        Game.Click(Hud.MysteryChestButton);
        Assert.False(Hud.ShopBar.IsExpanded);
        _map.Ui.Hide(ScreenType.MysteryChestShop);
        _map.Settle();

        Game.Click(Hud.SocialButton);
        Game.Step(20);
        Assert.True(Hud.SocialBar.IsExpanded);
        _map.Input.Tap(Game.World.ScreenSize / 2);
        Game.Step(2);
        Assert.False(Hud.SocialBar.IsExpanded);
    }

    [Fact]
    public void ALockedTraderSaysWhy()
    {
        // Without unlocked features the trader is closed, and publishing the character passes that
        // on to the view.
        _map.Character.UnlockedFeatures.Clear();
        Game.Broker.Pub(_map.Character);
        // The trader's button sits on the shop bar, which is unfolded first so that it can be
        // clicked.
        Game.Click(Hud.TogglePaymentShopButton);
        Game.Step(20);

        Game.Click(Hud.TraderButton);

        Assert.True(_map.Shows("Trader.NotUnlockedHeadline"));
    }
}
