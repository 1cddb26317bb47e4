/*
 * Covers the friend list with its tabs for friends, received and sent requests, from ranking and
 * removal to limits, a lost connection and the texts in a row. Open starts the game and taps a
 * tab, and Names reads the rows on screen. Tests click widgets, hold or refuse server answers
 * where timing matters, and then compare the rows with the models. Rest gives the list time to
 * redraw before it is read again.
 */
using static ORV.Tests.Element;

namespace ORV.Tests;

public sealed class FriendListTests : SocialTest
{
    private static readonly Element Abort = Widget("Friendslist", "abort_btn");
    private static readonly Element Confirm = Widget("Friendslist", "confirm_btn");

    /// <summary>
    /// Evaluated anew at each use, so the same name gives the rows before and after a change.
    /// </summary>
    private IEnumerable<string> Names => Shown<FriendSubView>(ScreenType.Friendslist).Select(row => row.NameText.Value);

    [Fact]
    public void FriendsStandRankedAroundThePlayerAndTwoQuickRemovalsBothCount()
    {
        Open();
        // Three friends of seven, but four rows, because the player's own row is ranked among
        // them.
        Rig.Sees(Widget("Friendslist", "headline").Saying("Friends     03 / 07"));
        Assert.Equal(["Marlow", "Yara", "Bastian", "Odile"], Names);

        // The rows are fetched once, before both clicks, so the second click still hits Odile
        // however the list moves.
        var rows = Shown<FriendSubView>(ScreenType.Friendslist);
        Assert.False(rows[0].AbortButton.GameObject.ActiveSelf);
        Rig.Clicks(rows[1].AbortButton);
        Rig.Clicks(rows[3].AbortButton);
        // Right after the clicks the rows are still there; the headline below waits for the
        // removals.
        Assert.Equal(4, Names.Count());

        Rig.Sees(Widget("Friendslist", "headline").Saying("Friends     01 / 07"));
        Assert.Equal(["Marlow", "Bastian"], Names);
        // A lowest alpha of 1 means that no card was left half faded.
        Assert.Equal(1, Shown<CanvasGroup>(ScreenType.Friendslist).Where(group => group.Name == "card").Min(card => card.Alpha));
        Rig.Quit().LogIn();
        Assert.Equal([Bastian], FriendIds);
    }

    /// <summary>The next row closes up under the hand.</summary>
    [Fact]
    public void WhoeverClicksOnAndOnSendsOneFriendAway()
    {
        Open();
        // A fixed point on the screen, not a button: after the first removal another row lies
        // under it.
        var pointer = Shown<FriendSubView>(ScreenType.Friendslist)[1].AbortButton.RectTransform.ScreenRect.Center;
        Rig.World.Input.Hover(pointer);

        for (int clicks = 0; clicks < 3; clicks++)
        {
            Rig.Clicks(pointer);
            Rest(0.6f);
        }

        // Three clicks 0.6 seconds apart remove one of three friends.
        Assert.Equal(2, Friends.GetFriends().Count);
    }

    [Fact]
    public void FriendsAndStrangersKeepUpWithThePlayer()
    {
        Rig.Start().Cheat("level_up", ("amount", 15));
        // The restart fetches the list again, so the levels are measured against the raised
        // player.
        Rig.Quit().KeepsThePeace().Start();
        Assert.All(Friends.GetFriends(), friend => Assert.InRange(friend.Level, Character.Level + 2, Character.Level + 5));

        Rig.Taps(InAStage.NewLevel);
        Rig.EntersStage(10);
        var stranger = Rig.Models.Get<StageModel>().CoopPartnerModel!;
        Assert.InRange(stranger.Level, Character.Level + 2, Character.Level + 5);
        // Just a lower bound, 70 percent of the player's base: with 100 hitpoints the stranger
        // needs 70 or more.
        Assert.InRange(stranger.AttributeCurrent.MaxHitpoints, Character.AttributeBase.MaxHitpoints * 0.7f, int.MaxValue);
    }

    [Fact]
    public void ThePlayersOwnRowShowsTheHeadOfTheHud()
    {
        Open();
        var head = Shown<PlayerPortrait>(ScreenType.IslandMapHud)[0].RequireComponent<Image>().Sprite;
        Assert.Same(head, Shown<FriendSubView>(ScreenType.Friendslist)[0].Avatar.Sprite);
    }

    [Fact]
    public void NoTwoCastawaysAreTakenForEachOther()
    {
        int player = Rig.LogIn().Models.Get<PlayerCredentialsModel>().PlayerId;
        // The player is left out, so just the others' portraits have to differ from one another.
        var others = Rig.Models.Get<FriendListModel>().Ranking.Where(castaway => castaway.TavrinId != player);
        Assert.Distinct(others.Select(castaway => Friends.GetPortrait(castaway.TavrinId, castaway.Equipment)!.Name));
    }

    [Fact]
    public void UntilAFriendsPictureHasComeACardShowsAPortraitAndNobodyElse()
    {
        Rig.LogIn();
        var (image, friend) = (new GameObject("face").AddComponent<Image>(), Friends.GetFriends()[0]);
        // An id for which no picture has arrived. SetAvatar then leaves the image empty, while
        // ShowFace falls back to the portrait.
        friend.SocialInfo.SocialId = "on its way";

        Friends.SetAvatar(image, friend);
        Assert.Null(image.Sprite);
        Friends.ShowFace(image, friend);
        Assert.Same(Friends.GetPortrait(friend.TavrinId), image.Sprite);
    }

    [Fact]
    public void WithTheLineDownTheListOffersToConnectAndComesWhenTheLineIsBack()
    {
        Rig.Start();
        Rig.Line.IsCut = true;
        Rig.OpensFromSocialBar(AmongFriends.OpenList);
        Rig.Sees(Widget("Connect", "connect_btn"));

        // Nobody taps the connect button: the list has to come by itself once the line is back.
        Rig.Line.IsCut = false;
        Rig.Sees(Widget("Friendslist", "headline").Saying("Friends     03 / 07"));
        Rig.Taps(Widget("Friendslist", "close_btn"));
        Rig.SeesNo(Widget("Friendslist"));
    }

    [Fact]
    public void AnAcceptedRequestMakesAFriendAndATabSwitchMeanwhileBreaksNothing()
    {
        Open("received");
        // Opening the tab already counts as having seen the requests.
        Assert.Equal(0, Rig.Models.Get<IndicatorsModel>().NewFriendRequestCount);
        var request = Shown<FriendSubView>(ScreenType.Friendslist)[0];
        Assert.Equal("Seen just now", request.LastLoginText.Value);
        Rig.Clicks(request.ConfirmButton);
        // Clicked right after the confirmation, to switch tabs while the request is being handled.
        Rig.Clicks(Shown<FriendListView>(ScreenType.Friendslist)[0].FriendsTab);
        Rest(1);
        Assert.Contains("Fennick", Names);

        Rig.Taps(Abort.Number(0));
        Rest(1);
        // Four friends and the player made five rows; removing one leaves four.
        Assert.Equal(4, Names.Count());
    }

    [Fact]
    public void AnAnsweredRequestIsOfferedAgainOnceTheServerRefusesAndNoSooner()
    {
        Open("received");
        Rig.Line.Refuse("/friend/requestAccept", "friend/add/maximum_reached");
        // The refusal is kept back, so reopening the tab shows that an answered request is not
        // offered while its answer is pending.
        Rig.Line.IsHeld = true;
        Rig.Taps(Confirm);
        Rig.Taps(Widget("tab_received"));
        Rig.SeesNo(Confirm);

        Rig.Line.IsHeld = false;
        Rig.Settle().TakeErrors();
        Assert.True(Rig.Sees(Confirm).IsEnabled);
    }

    [Fact]
    public void ARequestThatWasLookedAtIsNoNewsAfterAStageOrTheNextStart()
    {
        Assert.Equal(1, NewRequests());
        Rig.KeepsThePeace().OpensFromSocialBar(AmongFriends.OpenList).Taps(Widget("tab_received"));
        Rig.Taps(Widget("Friendslist", "close_btn"));

        Rig.EntersStage(3).Player.GivesUpStage();
        Rig.Settle();
        Assert.Equal(0, Rig.Models.Get<IndicatorsModel>().NewFriendRequestCount);

        Rig.Quit();
        Assert.Equal(0, NewRequests());

        // Starts the game as well as reading the count, which is why the second call has to follow
        // Quit.
        int NewRequests() => Rig.Start().Models.Get<IndicatorsModel>().NewFriendRequestCount;
    }

    [Fact]
    public void AFullListTakesNobodyButCanStillDecline()
    {
        // Lowers the limit from 7 to 3, exactly the number of friends, so the list is full.
        Rig.Start().Models.Get<BalancingModel>().BaseFriendLimit -= 4;
        Rig.OpensFromSocialBar(AmongFriends.OpenList).Taps(Widget("tab_received"));
        Assert.False(Rig.Sees(Confirm).IsEnabled);
        Rig.Sees(Widget("headline").Saying("No room for more friends"));
        Rig.Taps(Abort);
        Rig.Sees(Widget("no_content"));
        Assert.Empty(Rig.Models.Get<FriendListModel>().Requests);
    }

    [Fact]
    public void ASentRequestStaysOpenForAWhileAndARevokedOneIsNeverAnswered()
    {
        Rig.Start();
        Friends.SendRequest(Noor);
        Friends.SendRequest(Teague);
        Rig.OpensFromSocialBar(AmongFriends.OpenList).Taps(Widget("tab_sent"));
        Assert.Equal(["Teague", "Noor"], Names);
        // The newest request stands first, so this revokes Teague's and leaves Noor's open.
        Rig.Taps(Abort.Number(0));
        Rest(1);

        // Three minutes are enough for Noor to accept; Teague must be missing from the friends
        // although the same time has passed.
        Rig.Jump(TimeSpan.FromMinutes(3));
        Friends.RequestFriendlist();
        Rig.Sees(Widget("no_content"));
        Assert.Equal([Odile, Bastian, Yara, Noor], FriendIds);
    }

    /// <summary>
    /// Minutes are rounded down to hours: 59 is less than one, 61 gives one, and 1501 gives 25.
    /// </summary>
    [Theory]
    [InlineData(59, "Seen just now")]
    [InlineData(61, "Seen an hour ago")]
    [InlineData(25 * 60 + 1, "Seen 25 hours ago")]
    public void AnAbsenceIsToldInWholeHoursAndANameIsNeverMarkup(int minutes, string told)
    {
        Rig.Start().Line.Edit("/friend/list", answer =>
        {
            var odile = answer.message_friend_list!.friends.Find(friend => friend.id == Odile)!;
            odile.name = "<b>Odile</b>";
            // The timestamp counts seconds, so 61 minutes take off 3660.
            odile.last_login!.timestamp -= minutes * 60;
        });
        Rig.OpensFromSocialBar(AmongFriends.OpenList);
        // Odile is ranked last, so the last row is the edited one.
        var row = Shown<FriendSubView>(ScreenType.Friendslist)[^1];
        Assert.Equal((told, "<b>Odile</b>", false), (row.LastLoginText.Value, row.NameText.Value, row.NameText.IsRich));
    }

    private void Open(string tab = "friends") => Rig.Start().OpensFromSocialBar(AmongFriends.OpenList).Taps(Widget($"tab_{tab}"));
}
