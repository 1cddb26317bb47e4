/*
 * Checks linking a player to the social network: the reward, the pictures, the choice between two
 * accounts, and the ways a login can be refused or broken off. Join goes through the friend list
 * as a player would, while other tests call Network.LoginToFacebook with a callback to see the
 * answer. JoinAndLoseTheLogin leaves a linked account behind and a new guest playing, after which
 * ChooseAccount and AssertPlays settle and check who plays on.
 */
using static ORV.Tests.Element;

namespace ORV.Tests;

public sealed class CircleTests : SocialTest
{
    private FacebookService Network => Rig.Get<FacebookService>();

    private int PlayerId => Rig.Models.Get<PlayerCredentialsModel>().PlayerId;

    private string SocialId => Rig.Models.Get<PlayerCredentialsModel>().FacebookUserId;

    [Fact]
    public void JoiningPaysOnceBringsPicturesAndLetsAcquaintancesBeInvited()
    {
        // Read before joining, as the reward of 50 is measured against it.
        int gems = Rig.Start().Models.Get<CharacterModel>().Premium;
        Join();
        Assert.Equal(gems + 50, Character.Premium);
        Assert.NotNull(Network.GetSprite("circle_isaura"));
        Assert.False(Rig.Get<AuthService>().IsLoginPending);

        Rig.Taps(Widget("tab_sent"));
        Assert.Equal(["Pim", "Noor", "Isaura"], Shown<FriendSubView>(ScreenType.Friendslist).Select(row => row.NameText.Value));
        // Number counts from zero, so 2 is Isaura, the third row.
        Rig.Taps(Widget("Friendslist", "confirm_btn").Number(2));
        Rig.Sees(Widget("Friendslist", "name").Saying("Isaura Vale (Isaura)"));

        // The second time the server knows the id, and the token opens the account.
        Network.LogoutFacebook();
        Assert.Null(Network.GetSprite("circle_isaura"));
        // Null means that no answer has come yet, which keeps waiting apart from a refusal.
        bool? isBack = null;
        Network.LoginToFacebook(success => isBack = success);
        Rig.Taps(Widget("Confirmation", "ok_btn"));
        Rig.PlayUntil(() => isBack is true);
        Rig.Quit().Start();
        // Still one reward of 50, after a second login and a restart.
        Assert.Equal((gems + 50, true), (Character.Premium, Network.IsLoggedIntoFacebook()));
    }

    [Fact]
    public void MembersWearInTheirPicturesWhatTheyWearOnTheIsland()
    {
        Rig.Start();
        Join();
        // Pairs each connected castaway's social id with the name of the portrait worn on the
        // island. The query runs when the assertion below reads it.
        var island = Rig.Models.Get<FriendListModel>().Ranking.Where(castaway => castaway.SocialInfo.IsConnected())
            .Select(castaway => (castaway.SocialInfo.SocialId, Friends.GetPortrait(castaway.TavrinId, castaway.Equipment)!.Name));

        var circle = Rig.Get<ResourceLinkingService>().Get<CastawayCircleResourceLink>("Default")!.Members;

        // Both sides are sorted, since their order may differ and just the pairs matter.
        Assert.Equal(island.Order(), circle.Select(member => ((string?)member.Id, member.Picture.Name)).Order());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheWayBackToAnAccountLeavesNothingOfTheOneInBetween(bool hasPreferredAccount)
    {
        int first = JoinAndLoseTheLogin();
        // PlayerId is the new guest here, not the first player. With a preferred account set,
        // joining leads back to the first account without a choice; otherwise the test has to pick
        // it.
        if (hasPreferredAccount)
            Rig.Get<CredentialsService>().SetPreferredAccount(PlayerId);

        Join();
        if (!hasPreferredAccount)
            ChooseAccount(1);
        AssertPlays(first);
        Assert.True(Network.IsLoggedIntoFacebook());
    }

    [Fact]
    public void WhoeverStaysWithTheNewAccountIsNotLinked()
    {
        JoinAndLoseTheLogin();
        int second = PlayerId;

        Join();
        // Row 0 keeps the account being played, row 1 is the older linked one.
        ChooseAccount(0);
        AssertPlays(second);
        Assert.Equal((false, ""), (Network.IsLoggedIntoFacebook(), SocialId));
    }

    [Fact]
    public void JoiningOnTheMapLeadsToTheFriends()
    {
        Rig.Start().Taps(Widget("IslandMapHud", "connect_btn"));
        Rig.Taps(Widget("Confirmation", "ok_btn"));
        Rig.Sees(Widget("Friendslist", "name").Saying("Odile"));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("a guess")]
    public void ThePublicIdOpensNoAccountWithoutItsToken(string? token)
    {
        Rig.Start();
        Join();
        int logins = 0, refusals = 0;
        // Both outcomes are counted from before the message is published, so the result shows one
        // refusal and also that no login slipped through.
        Rig.Broker.Sub<SocialLoginSuccesful>(_ => logins++);
        Rig.Broker.Sub<InvalidCredentialsError>(_ => refusals++);
        Rig.Broker.Pub(new SocialLoginMessage(SocialId, SocialNetwork.FACEBOOK, token));
        Rig.Settle();
        Assert.Equal((0, 1), (logins, refusals));
    }

    [Fact]
    public void SayingNoLinksNothing()
    {
        // Starting at null, the answer can become false just by the callback being called.
        bool? answer = null;
        Rig.Start();
        Network.LoginToFacebook(success => answer = success);
        Rig.Taps(Widget("Confirmation", "cancel_btn"));
        Assert.Equal((false, "", false), (answer, SocialId, Network.IsLoggedIntoFacebook()));
    }

    [Fact]
    public void WhoIsLinkedToAnotherAccountIsToldAndStaysOutside()
    {
        bool? answer = null;
        Rig.Start().Line.Refuse("/settings/socialConnect", "social/connect/already_connected");
        Network.LoginToFacebook(success => answer = success);
        Rig.Taps(Widget("Confirmation", "ok_btn"));

        // The refusal shows an error popup, which is closed before the link is checked.
        Rig.Taps(OnTheMap.CloseError);

        Assert.Equal((false, "", false), (answer, SocialId, Network.IsLoggedIntoFacebook()));
        Assert.Contains("already_connected", Assert.Single(Rig.TakeErrors()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoFindsNoServerWhileJoiningStaysOutsideAndMayTryAgain(bool hasSessionExpired)
    {
        bool? answer = null;
        int gems = Rig.Start().Models.Get<CharacterModel>().Premium;
        // With /play failing, the join cannot be completed, although the player agrees to it.
        Rig.Line.Replace("/play", _ => new HttpResponse(503, "No server", null));
        Network.LoginToFacebook(success => answer = success);
        Rig.Sees(Widget("Confirmation", "ok_btn"));
        if (hasSessionExpired)
        {
            Rig.Line.Replace("/friend/list", _ => new HttpResponse(403, "No session", null));
            // Holding the line keeps the 403 back until ok has been tapped, so the session expires
            // in the middle of joining.
            Rig.Line.IsHeld = true;
            Rig.Broker.Pub(RequestMapping.friendList());
        }

        Rig.Taps(Widget("Confirmation", "ok_btn"));
        Rig.Line.IsHeld = false;
        Rig.Settle().TakeErrors();
        Assert.Equal((false, "", false), (answer, SocialId, Network.IsLoggedIntoFacebook()));

        // The failed attempt must not have used up the reward: a later join still pays 50.
        Join();
        Assert.Equal((gems + 50, true), (Character.Premium, Network.IsLoggedIntoFacebook()));
    }

    [Fact]
    public void AnIdNamesNoPathAndAPictureThatFailsHoldsUpNoOther()
    {
        Rig.Start();
        Join();
        // With the stored images gone, a picture can be there afterwards just by being fetched
        // again. The two bad ids come first, so the good one proves that they did not block it.
        Rig.Get<ConfigurationService>().DeleteImages();
        Array.ForEach(["../circle_pim", "nobody", "circle_noor"], Network.GetFriendImage);
        Rest(0.2f);
        Assert.NotNull(Network.GetSprite("circle_noor"));
        // An id shaped like a path must not reach the picture that now exists.
        Assert.Null(Network.GetSprite("../Images/circle_noor"));
    }

    /// <summary>The new guest has got a job going when this returns.</summary>
    /// <returns>The player whose login is lost.</returns>
    private int JoinAndLoseTheLogin()
    {
        Rig.Start();
        Join();
        int first = PlayerId;
        Rig.Quit();
        // Deleted after quitting, so that the next start finds no stored login and makes a new
        // guest.
        foreach (string file in Directory.EnumerateFiles(Rig.DataDirectory, "ORV.Models.Player*"))
            File.Delete(file);

        Rig.Start();
        Rig.Cheat("item_add", ("itemDefinition", "item_FOOD_Banana"));
        // The job gives the guest state of its own, which would show up as a mismatch if it
        // survived the switch to another account.
        Rig.Send(RequestMapping.jobStart(new() { type = "job_bananas", workers = { Odile } }));
        return first;
    }

    private void ChooseAccount(int row)
    {
        Rig.Taps(Widget("ShowAccounts", "select_btn").Number(row));
        Rest(2);
    }

    /// <summary>
    /// The id is checked before and after the comparison with the server, so a change of account
    /// during it is noticed too.
    /// </summary>
    private void AssertPlays(int player)
    {
        Rig.Settle();
        Assert.Equal(player, PlayerId);
        Rig.AssertAgreesWithServer();
        Assert.Equal(player, PlayerId);
    }

    /// <summary>
    /// Needs a started game that is not linked yet. It does not check the outcome, which is left to
    /// the caller.
    /// </summary>
    private void Join()
    {
        Rig.OpensFromSocialBar(AmongFriends.OpenList).Taps(Widget("Friendslist", "footer", "connect_btn"));
        Rig.Taps(Widget("Confirmation", "ok_btn"));
        Rest(2);
    }
}
