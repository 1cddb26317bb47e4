using ORV.Controller;
using static ORV.Tests.Element;

namespace ORV.Tests;

public sealed class PartnerTests : SocialTest
{
    private const int StageWithPartner = 10;
    private const int FirstGate = 164;

    private GameObject Partner => Rig.Get<GameObjectLookupService>().GetCoop()!;

    [Fact]
    public void AStrangerIsHelpedUpFollowsFightsAndBecomesAFriendWhoComesToAChallenge()
    {
        Rig.KeepsThePeace().Start().EntersStage(StageWithPartner);
        var stranger = Rig.Models.Get<StageModel>().CoopPartnerModel!;
        Rig.Player.Uses("CoopCharacter");
        Rig.Taps(Widget("CoopPickUp", "close_btn"));
        Assert.DoesNotContain("/encounter/coopDiscovered", Rig.Line.Paths);

        Rig.Player.Uses("CoopCharacter");
        Rig.Taps(AmongFriends.HelpUp);
        Rig.PlayUntil(() => Partner.RequireComponent<CoopPartnerController>().IsFollowingPlayer);
        Rig.IsAmbushedBy("enemy_crab").WinsBattle();
        Assert.NotNull(Rig.Combat().CoopParticipant);
        Rig.Player.WalksTo(InAStage.Exit);
        Rest(3);
        Assert.InRange(Vector3.Distance(Partner.Transform.Position, Rig.Castaway().Transform.Position), 0, 3);

        Rig.Player.Uses(InAStage.Exit);
        Rig.Taps(Widget("Result", "add_friend"));
        Rig.Taps(InAStage.BackToMap);
        Rig.Sees(OnTheMap.Water);
        Rig.Jump(TimeSpan.FromMinutes(3));
        Rig.OpensFromSocialBar(AmongFriends.OpenList).Taps(AmongFriends.CloseList);
        Assert.Contains(stranger.Id, FriendIds);

        int coins = Coins;
        Rig.EntersChallenge(FirstGate);
        Assert.Equal(stranger.Id, Rig.Line.Requests.Last(sent => sent.Path == "/map/start").Read<Proto.StageStart>().coop_partner_id);
        Assert.True(Partner.RequireComponent<CoopPartnerController>().IsFollowingPlayer);
        Assert.Equal(coins - 4, Coins);
        Rig.Player.GivesUpStage();
        Assert.Equal(4, Rig.Get<JobService>().GetAllAvailableFriends().Count);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void TheChoiceOfAPartnerWrapsAroundAndTheListChangesIt()
    {
        Rig.Start().Player.PicksStage(FirstGate);
        Rig.Sees(AmongFriends.Partner.Saying("Yara"));
        Rig.Taps(Widget("previous_btn"));
        Rig.Sees(Widget("available", "count").Saying("3 / 3"));
        Rig.Taps(Widget("select_btn"));
        Rig.Sees(Widget("CoopList", "confirm_btn"));
        Assert.Equal([false, false, true], Shown<CoopPartnerEntrySubView>(ScreenType.CoopList).Select(row => row.Highlight.ActiveSelf));

        Rig.Taps(Widget("CoopList", "confirm_btn").Number(1));
        Rig.Sees(AmongFriends.Partner.Saying("Bastian"));
        Friends.Remove(Friends.FindById(Bastian)!);
        Rig.Sees(AmongFriends.Partner.Saying("Yara"));
    }

    [Fact]
    public void ALostChallengeEndsOnItsResultAndThenOnTheMap()
    {
        Rig.KeepsThePeace().Start().EntersChallenge(FirstGate).IsAmbushedBy("enemy_sentinel_boss", "enemy_sentinel_boss");
        Assert.False(Rig.EntersBattle().Fights());
        Rig.Sees(Widget("CoopStageResult", "headline").Saying("Beaten, this time"));
        Rig.Taps(AmongFriends.LeaveChallenge);
        Rig.Sees(OnTheMap.Water);
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void TheServerStartsNoChallengeWithAStranger()
    {
        int coins = Rig.LogIn().Get<CurrencyService>().GetCurrencyValue("coop_coins");
        Rig.Send(RequestMapping.mapStage(new() { id = FirstGate }));
        Assert.False(Rig.Send(RequestMapping.mapStart(new() { id = FirstGate, now = new(), coop_partner_id = Teague })));
        Rig.Settle().TakeErrors();
        Assert.Equal(coins, Coins);
    }
}
