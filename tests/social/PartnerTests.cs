/*
 * Plays through everything a partner does: being found in a stage, becoming a friend, joining a
 * challenge for friendship coins, fighting, working and writing. Most steps go through the Rig as
 * taps and walks, and the outcome is read from models, services, loaded views and the recorded
 * requests. Where a situation is hard to reach by play, a test changes the model directly, for
 * instance a partner's health or the friend limit. GoesOnWithAPartner is the shared way to a
 * following stranger, while the helpers at the end carry the long first test through the camp and
 * the inbox.
 */
using ORV.Controller;
using ORV.Game.Pathfinding;
using ORV.Objectives.Handlers;
using ORV.Rules;
using static ORV.Objectives.StageObjective.ObjectiveStatus;
using static ORV.Tests.Element;

namespace ORV.Tests;

public sealed class PartnerTests : SocialTest
{
    private const int StageWithPartner = 10;
    private const int FirstGate = 164;

    /// <summary>
    /// Looked up anew at each use, so it follows the stage that is loaded now. It fails where no
    /// partner stands in the stage.
    /// </summary>
    private GameObject Partner => Rig.Get<GameObjectLookupService>().GetCoop()!;

    /// <summary>
    /// One long story whose steps build on each other: the stranger met in the stage must be the
    /// friend who is later chosen, employed and thanked. Coins are read again before each step that
    /// moves them.
    /// </summary>
    [Fact]
    public void AStrangerIsHelpedUpFightsAndBecomesAFriendWhoComesToAChallengeWorksAndWrites()
    {
        Rig.KeepsThePeace().Start().EntersStage(StageWithPartner);
        var stranger = Rig.Models.Get<StageModel>().CoopPartnerModel!;
        Rig.Player.Uses("CoopCharacter");
        Rig.Taps(Widget("CoopPickUp", "close_btn"));
        // Closing the popup is no decision, so the server hears nothing and the stranger can be
        // used again.
        Assert.DoesNotContain("/encounter/coopDiscovered", Rig.Line.Paths);

        Rig.Player.Uses("CoopCharacter");
        Rig.Sees(AmongFriends.HelpUp);
        // Kept now because the popup is gone by the time the result card must show the same face.
        var face = Rig.Get<UiService>().GetLoadedBaseView<CoopPickUpView>(ScreenType.CoopPickUp)!.CoopPartnerImage.Sprite;
        Rig.Taps(AmongFriends.HelpUp);
        // Getting up takes time, and the ambush needs a partner who already follows.
        Rig.PlayUntil(() => Partner.RequireComponent<CoopPartnerController>().IsFollowingPlayer);
        Rig.IsAmbushedBy("enemy_crab").WinsBattle();
        Assert.NotNull(Rig.Combat().CoopParticipant);
        Rig.Player.WalksTo(InAStage.Exit);
        // Gives the partner time to catch up before the distance is measured.
        Rest(3);
        Assert.InRange(Vector3.Distance(Partner.Transform.Position, Rig.Castaway().Transform.Position), 0, 3);

        Rig.Player.LeavesByExit();
        Rig.Sees(Widget("Result", "add_friend"));
        var card = Shown<FriendSubView>(ScreenType.Result).Single();
        Assert.Equal((face, "Seen just now"), (card.Avatar.Sprite, card.LastLoginText.Value));
        Rig.Taps(Widget("Result", "add_friend"));
        Rig.Taps(InAStage.BackToMap);
        Rig.Sees(OnTheMap.Water);
        // The request has to be answered first. After the jump, opening the friend list fetches
        // the new state, in which the stranger is a friend.
        Rig.Jump(TimeSpan.FromMinutes(3));
        Rig.OpensFromSocialBar(AmongFriends.OpenList).Taps(AmongFriends.CloseList);
        Assert.Contains(stranger.Id, FriendIds);

        int coins = Coins;
        Rig.Player.PicksStage(FirstGate);
        // Stepping back from the first friend wraps around to the last, which is the one just
        // added.
        Rig.Taps(Widget("previous_btn"));
        Rig.Taps(AmongFriends.StartChallenge);
        Rig.WaitsForStage();
        // The last start is taken because the earlier stage has sent one too.
        Assert.Equal(
            stranger.Id, Rig.Line.Requests.Last(sent => sent.Path == "/map/start").Read<Proto.StageStart>().coop_partner_id);
        Assert.True(Partner.RequireComponent<CoopPartnerController>().IsFollowingPlayer);
        Assert.Equal(coins - 4, Coins);
        Rig.Player.GivesUpStage();
        // The account's three friends and the former stranger.
        Assert.Equal(4, Rig.Get<JobService>().GetAllAvailableFriends().Count);

        GivesAJobTo(stranger.CharacterName);
        Assert.True(Rig.Get<JobService>().IsParticipatingInJob(Friends.FindById(stranger.Id)!));
        coins = Coins;
        DeliversAnErrand();
        Assert.True(Coins > coins);
        coins = Coins;
        ClaimsTheFriendsThanks();
        Assert.Equal(coins + 4, Coins);
        Rig.AssertAgreesWithServer();
    }

    [Theory]
    [InlineData(Yara)]
    [InlineData(Bastian)]
    public void AFriendsCardShowsTheHeadThatStandsInTheStage(int id)
    {
        Rig.KeepsThePeace().Start();
        // With one friend left, the challenge has no other partner to offer, so the card and the
        // figure belong to the same person.
        Friends.GetFriends().RemoveAll(friend => friend.TavrinId != id);
        var card = Friends.GetPortrait(id)!;

        Rig.EntersChallenge(FirstGate);

        string[] parts = [.. Partner.GetComponentsInChildren<SkinnedRenderer>().Select(part => part.Model!.Name)];
        string head = parts.Single(part => part.Contains("_head_")), headwear = parts.Single(part => part.Contains("_hair_"));
        // The card's name is put together from the model parts: the head's name without "_head",
        // then the last piece of the hair's name. With made-up names, "a_head_1" and "a_hair_7"
        // would give "castaway_a_1_7".
        Assert.Equal($"castaway_{head.Replace("_head", "")}_{headwear.Split('_')[^1]}", card.Name);
    }

    [Fact]
    public void ThePetOfALyingStrangerKeepsToTheirSide()
    {
        Rig.KeepsThePeace().Start().EntersStage(StageWithPartner);
        var (player, lying) = (Rig.Castaway().Transform, Partner.Transform);
        var pet = new GameObject("Pet").AddComponent<PetMovementController>();
        // A pet built by hand gets its services here, which has to happen before Initialize uses
        // them.
        Rig.Get<InstantiationService>().ResolveComponentDependencies(pet.GameObject);

        pet.Initialize(
            player.RequireComponent<CharacterCustomizationController>().GetPet()!.GetPet()!,
            lying,
            subPetForHappyAnimation: false);

        // A dot product of 0 with the forward direction means neither ahead nor behind. Together
        // with the distance of 1 this puts the pet at the stranger's side and not on top of them.
        Assert.Equal(0, Vector3.Dot(pet.Transform.Position - lying.Position, lying.Forward), 0.01f);
        Assert.Equal(1, Vector3.Distance(pet.Transform.Position, lying.Position), 0.01f);
    }

    [Fact]
    public void APartnerStopsBesideHerThoughAWallIsOnHerRightAndStepsAsideForHer()
    {
        GoesOnWithAPartner();
        Rig.Player.WalksTo(InAStage.Exit);
        var (player, partner) = (Rig.Castaway().Transform, Partner.Transform);
        // Both walks are ended, or the rest of the way to the exit would move them while the test
        // places them.
        player.RequireComponent<PathfindingAgent>().StopMovement();
        partner.RequireComponent<PathfindingAgent>().StopMovement();
        // One unit along X from the player, which blocks the place on that side and leaves the
        // other one open.
        var wall = new GameObject("Wall") { Transform = { Position = player.Position + Vector3.UnitX } };
        wall.AddComponent(new PathfindingCollider
        {
            Type = PathfindingCollider.CollisionType.Blocking,
            IsDynamic = true,
            Bounds = new(Vector3.Zero, new(1, 1, 5)),
        });
        Rig.Get<InstantiationService>().ResolveComponentDependencies(wall);

        // The partner starts at 2.6, just outside the accepted band of 0.7 to 2.3, and has to come
        // closer.
        partner.Position = player.Position - new Vector3(2.6f, 0, 0);
        Rest(4);
        Assert.InRange(Vector3.Distance(partner.Position, player.Position), 0.7f, 2.3f);

        // At 0.3 the partner is in her way and has to move off until at least 0.7 lies between
        // them.
        partner.Position = player.Position - new Vector3(0.3f, 0, 0);
        Rest(2);
        Assert.InRange(Vector3.Distance(partner.Position, player.Position), 0.7f, 2.3f);
    }

    [Fact]
    public void APartnerWhoFellLiesBesideHerOffTheMapAndTellsHerToGoOn()
    {
        GoesOnWithAPartner();
        // The partner is struck down at the start of the battle, so she wins it alone and the
        // partner comes out of it fallen.
        Rig.IsAmbushedBy("enemy_crab").EntersBattle().Combat().CoopParticipant!.Health = 0;

        Rig.WinsBattle();

        Assert.Equal(
            "Go on! I'll guard the ground.",
            Rig.Get<UiService>().GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)!.Desctiption.Value);
        // The fallen partner is put about one unit from her, near enough to be seen but not in the
        // same spot.
        Assert.InRange(Vector3.Distance(Partner.Transform.Position, Rig.Castaway().Transform.Position), 0.9f, 1.1f);
        Assert.Contains(Partner.GetComponentInParent<MinimapIcon>()!.GameObject, Rig.Get<MinimapService>().GetRemovedIcons());

        // The next step comes at once.
        Rig.Clicks(Rig.World.ScreenSize / 3);
        // The click sets her walking, yet the partner's words must stay on the screen.
        Assert.True(Rig.Shows(ScreenType.Tooltip));
    }

    [Fact]
    public void APartnerWhoFellWaitsForTheWordsThatTheBattleHasCutOff()
    {
        const string CutOff = "Somebody has been living up there for years.";
        // Reads the view at each call, because the text changes while the test waits.
        string Words() => Rig.Get<UiService>().GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)!.Desctiption.Value;
        GoesOnWithAPartner();
        Rig.Get<UiService>().Show(
            ScreenType.Tooltip, new TooltipView.TooltipViewData { Description = CutOff, Target = Rig.Castaway().Transform });
        Rig.IsAmbushedBy("enemy_crab").EntersBattle().Combat().CoopParticipant!.Health = 0;

        Rig.WinsBattle();

        // The interrupted sentence comes back first; the partner's own line has to queue behind it
        // and not replace it.
        Assert.Equal(CutOff, Words());
        Rig.PlayUntil(() => Words() == "Go on! I'll guard the ground.");
    }

    [Fact]
    public void WithTheListFullNoStrangerIsOfferedAsAFriend()
    {
        GoesOnWithAPartner();
        // A limit of 0 makes any list full, without having to add friends.
        Rig.Models.Get<BalancingModel>().BaseFriendLimit = 0;

        Rig.Player.LeavesByExit();

        // Waits until the result is up. Otherwise the missing button could just mean that nothing
        // has been shown yet.
        Rig.Sees(InAStage.BackToMap);
        Rig.SeesNo(Widget("Result", "add_friend"));
    }

    /// <summary>
    /// Yara is the first of three, so one step back lands on 3 / 3 and the list marks its third
    /// row. Buttons are numbered from 0, so number 1 picks the second row, Bastian. Once he is
    /// removed, the choice falls back to Yara.
    /// </summary>
    [Fact]
    public void TheChoiceOfAPartnerWrapsAroundAndTheListChangesIt()
    {
        Rig.Start().Player.PicksStage(FirstGate);
        Rig.Sees(AmongFriends.Partner.Saying("Yara"));
        Rig.Taps(Widget("previous_btn"));
        Rig.Sees(Widget("available", "count").Saying("3 / 3"));
        Rig.Taps(Widget("select_btn"));
        Rig.Sees(Widget("CoopList", "confirm_btn"));
        Assert.Equal(
            [false, false, true], Shown<CoopPartnerEntrySubView>(ScreenType.CoopList).Select(row => row.Highlight.ActiveSelf));

        Rig.Taps(Widget("CoopList", "confirm_btn").Number(1));
        Rig.Sees(AmongFriends.Partner.Saying("Bastian"));
        Friends.Remove(Friends.FindById(Bastian)!);
        Rig.Sees(AmongFriends.Partner.Saying("Yara"));
    }

    /// <summary>
    /// The two cases sit on either side of the limit for this account's champion: 5 is still strong
    /// enough, 4 brings the warning. The friend can be chosen in both.
    /// </summary>
    [Theory]
    [InlineData(5, false)]
    [InlineData(4, true)]
    public void AFriendFarBelowTheChampionIsOfferedWithAWarning(int level, bool isTooWeak)
    {
        Rig.Start();
        // All friends get the same level, so it does not matter which one is offered first.
        Friends.GetFriends().ForEach(friend => friend.Level = level);

        Rig.Player.PicksStage(FirstGate);

        Rig.Sees(AmongFriends.Partner);
        Assert.Equal(isTooWeak, Shown<CoopChallengeInfoPopup>(ScreenType.CoopChallengeInfoPopup)[0].CoopTooWeak.ActiveSelf);
    }

    [Fact]
    public void AFriendIsAsStrongInAChallengeAsTheirLevel()
    {
        Rig.KeepsThePeace().Start().EntersChallenge(FirstGate).IsAmbushedBy("enemy_crab").EntersBattle();

        var friend = Rig.Models.Get<StageModel>().CoopPartnerModel!;
        // The base values of the friend's level, with nothing added for equipment. The partner's
        // defence and starting health must equal them exactly.
        var bare = Rig.Models.Get<BalancingModel>().GetLevel(friend.Level).AttributeBase;
        Assert.Equal((bare.Defense, bare.MaxHitpoints), (Rig.Combat().CoopParticipant!.Defence, friend.Health));
    }

    [Fact]
    public void AFriendIsArmedInEachBattleOfAChallenge()
    {
        Rig.KeepsThePeace().Start().EntersChallenge(FirstGate);

        // The second round matters: a weapon given out once and put away after the first battle
        // would be missing here.
        for (int battle = 1; battle <= 2; battle++)
        {
            Rig.IsAmbushedBy("enemy_crab").EntersBattle();
            Assert.Contains(Partner.GetComponentsInChildren<ModelRenderer>(), part => part.Name.StartsWith("BambooBow"));
            Rig.WinsBattle();
        }
    }

    [Fact]
    public void NobodyIsTakenAlongWhoIsSentAwayDuringTheWalk()
    {
        Rig.Start().Player.PicksStage(FirstGate);
        int coins = Coins;
        Rig.Taps(AmongFriends.StartChallenge);
        // Falls between the tap and the start of the stage, while she is still walking there. The
        // start has to check the partner again at the end of the walk.
        Friends.Remove(Friends.FindById(Yara)!);

        Rig.Taps(Widget("Error", "close_btn"));

        Rig.Sees(OnTheMap.Water);
        Assert.Equal(coins, Coins);
        // Since no start was sent, the server has taken no coins either, and the next attempt can
        // go ahead with another friend.
        Assert.DoesNotContain("/map/start", Rig.Line.Paths);
        Rig.EntersChallenge(FirstGate);
    }

    [Fact]
    public void AChallengeGoesByItsNameAndItsCoinsAreSpentByWhoeverLeaves()
    {
        Rig.KeepsThePeace().Start().EntersChallenge(FirstGate);

        Rig.Taps(InAStage.MapButton);
        Rig.Sees(Widget("MiniMapPopup", "headline").Saying("Mist Jungle – Root Gate"));
        Rig.Taps(InAStage.GiveUp);

        Assert.Contains("the friendship coins are spent", Rig.Sees(Widget("Confirmation", "message")).Text);
    }

    [Fact]
    public void ALostChallengeEndsOnItsResultAndThenOnTheMap()
    {
        Rig.KeepsThePeace().Start().EntersChallenge(FirstGate).IsAmbushedBy("enemy_sentinel_boss", "enemy_sentinel_boss");
        var (stage, keepers) = (Rig.Models.Get<StageModel>(), Rig.Combat().AliveEnemies[0].MonsterModel.Group);
        // The bosses are made a regular group of the stage, with a leader, so that the loss is
        // handled with real stage enemies present.
        keepers.Leader = keepers.Enemies[0];
        stage.EnemyGroups.Add(keepers);
        // One objective is already met. The loss must still give no stars for it.
        stage.Objectives.Add(new() { Handler = new ManualObjectiveHandler(Rig.Broker, Rig.Models), Status = Successful });
        Assert.False(Rig.EntersBattle().Fights());
        Rig.Sees(Widget("CoopStageResult", "headline").Saying("Beaten: no stars this time"));
        // Long enough for a star animation or a change of music to show itself before both are
        // checked.
        Rest(4);
        var music = Rig.Get<AudioService>().GetComponentsInChildren<AudioSource>().Single(source => source.Name == "musicSource");
        Assert.Equal("calm", music.Clip!.Name);
        // Stars still in their waiting state have not been awarded.
        Assert.All(
            Shown<CoopStageResultView>(ScreenType.CoopStageResult)[0].Stars,
            star => Assert.Equal("Waiting", star.GetCurrentState()!.Name));
        Rig.Taps(AmongFriends.LeaveChallenge);
        Rig.Sees(OnTheMap.Water);
        Rig.AssertAgreesWithServer();
    }

    /// <summary>
    /// The lost battle belongs to the first challenge. If its outcome were still remembered in the
    /// second, leaving that one would look like a defeat.
    /// </summary>
    [Fact]
    public void ABattleThatWasLostElsewhereDoesNotLoseAChallenge()
    {
        Rig.KeepsThePeace().Start().EntersChallenge(FirstGate).IsAmbushedBy("enemy_sentinel_boss", "enemy_sentinel_boss");
        Assert.False(Rig.EntersBattle().Fights());
        Rig.Taps(AmongFriends.LeaveChallenge);
        Rig.Sees(OnTheMap.Water);

        // The way to the exit takes won battles, which would hide the lost one.
        Rig.Settle().EntersChallenge(FirstGate).Get<StageService>().ExitStage();
        Assert.NotEqual("Beaten: no stars this time", Rig.Sees(Widget("CoopStageResult", "headline")).Text);
        // Drops the requests of the first, lost challenge, so that the last check sees just what
        // this leaving sends.
        Rig.Line.Forget();
        Rig.Taps(AmongFriends.LeaveChallenge);
        Rig.Sees(OnTheMap.Water);
        Assert.DoesNotContain("/map/die", Rig.Line.Paths);
    }

    /// <summary>
    /// Talks to the server directly, past the screens that would offer friends alone. Teague is not
    /// among the account's friends, so the start must be turned down and cost nothing.
    /// </summary>
    [Fact]
    public void TheServerStartsNoChallengeWithAStranger()
    {
        int coins = Rig.LogIn().Get<CurrencyService>().GetCurrencyValue("coop_coins");
        Rig.Send(RequestMapping.mapStage(new() { id = FirstGate }));
        Assert.False(Rig.Send(RequestMapping.mapStart(new() { id = FirstGate, now = new(), coop_partner_id = Teague })));
        Rig.Settle().TakeErrors();
        Assert.Equal(coins, Coins);
    }

    /// <summary>
    /// Ends with the stranger on their feet and following, which the callers need before they
    /// fight, walk or leave.
    /// </summary>
    private void GoesOnWithAPartner()
    {
        Rig.KeepsThePeace().Start().EntersStage(StageWithPartner);
        Rig.Player.Uses("CoopCharacter");
        Rig.Taps(AmongFriends.HelpUp);
        Rig.PlayUntil(() => Partner.RequireComponent<CoopPartnerController>().IsFollowingPlayer);
    }

    /// <summary>
    /// Leaves her in the camp, where DeliversAnErrand and then ClaimsTheFriendsThanks carry on.
    /// </summary>
    private void GivesAJobTo(string name)
    {
        Rig.EntersCamp().Player.WalksTo("building_t1_field");
        Rig.Taps(InTheCamp.Open);
        Rig.Taps(Widget("JobsOverview", "job_herbs"));
        Rig.Sees(Widget("JobDetailPopup", "start_btn"));
        int place = Shown<FriendPicSubView>(ScreenType.JobDetailPopup).FindIndex(tile => tile.NameText.Value == name);
        // The job takes two workers, and the second must differ from the first: place 3 gives 3
        // and 0, place 0 gives 0 and 1.
        foreach (int worker in (int[])[place, place == 0 ? 1 : 0])
            Rig.Taps(Widget("JobDetailPopup", "choice", "friend(Clone)").Number(worker));
        Rig.Taps(Widget("JobDetailPopup", "start_btn"));
        Rig.Sees(Widget("JobDetailPopup", "finish_btn"));
        Rig.Taps(Widget("JobDetailPopup", "close_btn"));
        Rig.Taps(Widget("JobsOverview", "close_btn"));
    }

    private void DeliversAnErrand()
    {
        // Puts exactly the goods of the first errand into the inventory, matching the deliver
        // button numbered 0 below. The slot must hold an offer.
        foreach (var demand in Rig.Get<FriendErrandsService>().GetFriendErrandSlots()[0].Offer!.Demands)
            Rig.Cheat("item_add", ("itemDefinition", demand.ItemDefinition.Type), ("amount", demand.Count));
        Rig.Player.WalksTo("FriendErrandsBuilding");
        Rig.Taps(Widget("BuildingHud", "friend_errands_btn"));
        Rig.Taps(Widget("deliver_btn").Number(0));
        Rig.Sees(Widget("errands", "done"));
        Rig.Taps(Widget("FriendErrands", "close_btn"));
    }

    /// <summary>
    /// Has to start in the camp, since it leaves by the exit. The hour lets the thanks arrive, and
    /// opening the friend list comes before the inbox so that the letter is there to be tapped.
    /// </summary>
    private void ClaimsTheFriendsThanks()
    {
        Rig.Jump(TimeSpan.FromHours(1));
        Rig.Player.LeavesByExit();
        Rig.Sees(OnTheMap.Water);
        Rig.OpensFromSocialBar(AmongFriends.OpenList).Taps(AmongFriends.CloseList);
        Rig.OpensFromSocialBar(AmongFriends.OpenInbox).Taps(AmongFriends.Letter.Saying("Thanks from friends"));
        Rig.Taps(AmongFriends.ClaimLetter);
        Rig.Taps(AmongFriends.CloseInbox);
    }
}
