/*
 * Plays the game through the inherited Rig: a test brings it to some place with OpenProfile, Start
 * or LogIn, then acts by taps, cheats or direct service calls, and compares screens, models and
 * recorded requests. Where an effect needs time, Sees, Step, PlayUntil or Settle stands between
 * the action and the check. Stocks such as gems, water and bandages are read before the action and
 * compared as differences, so those checks do not hang on the starting amounts. Reload comes
 * before the lists of active buffs are compared.
 */
using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.Proxy;
using static ORV.Tests.Element;

namespace ORV.Tests.Characters;

/// <summary>The profile, the level-up and the injuries, played by taps.</summary>
public sealed class ProfileTests : CharacterTest
{
    /// <summary>
    /// "Marlow" is both the name expected after blank input and the sign that no request is due:
    /// the second assertion expects /settings/rename exactly when the name differs from it. So "
    /// Robin " must show "Robin" and be sent, three spaces must leave "Marlow" and send nothing,
    /// and "&lt;b&gt;Bo" must come through with its tag unchanged.
    /// </summary>
    [Theory]
    [InlineData("  Robin ", "Robin")]
    [InlineData("   ", "Marlow")]
    [InlineData("<b>Bo", "<b>Bo")]
    public void ANameIsTrimmedAndAnEmptyOneIsNotSent(string typed, string name)
    {
        OpenProfile();
        Rig.Taps(Widget("Profile", "edit_btn"));
        var view = Rig.ViewOf<CharacterProfileView>(ScreenType.Profile);

        // Emptied first, so that the result depends on the typed text alone.
        view.CharacterNameInput.Value = "";
        Rig.World.Input.Type(typed);
        Rig.World.Input.PressKey(Key.Enter);
        Rig.Step(2);

        Assert.Equal(name, view.CharacterName.Value);
        Assert.Equal(name != "Marlow", Rig.Settle().Line.Paths.Contains("/settings/rename"));
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void NumbersAreWrittenAsTheLanguageDoes()
    {
        OpenProfile();
        Rig.Get<LocalizationService>().SetLocale(Locale.de_DE);
        Rig.Models.Get<CharacterModel>().AttributeCurrent.WalkingSpeed = 4.2f;
        // The profile is already open when the language and the speed change. The slot is read
        // right after this publish, without a step, so the view has to react within the call.
        Rig.Broker.Pub(Rig.Models.Get<CharacterModel>());

        Assert.Equal("4,2", Rig.ViewOf<CharacterProfileView>(ScreenType.Profile).WalkingSpeedSlot
            .RequireComponent<StatSlot>().CurrentValue.Value);
    }

    [Fact]
    public void OnTheMapADressedStandInSitsForThePictureAndLeavesWithIt()
    {
        OpenProfile();
        Rig.Sees(Widget("Profile", "PerkSlot(Clone)").Number(0).Saying("30%"));
        var picture = Rig.ViewOf<CharacterProfileView>(ScreenType.Profile).PlayerImage;
        // Kept in a variable because the view is closed before the figure's end is checked.
        var figure = picture.Proxy!.Transform.Parent!;
        Rig.PlayUntil(() => figure.GetComponentsInChildren<SkinnedRenderer>().Count == 5);
        // The texture has to be twice as wide as the picture with its overhang. If Overhang were
        // 1.5, a picture 200 wide would give 300 here and need a texture of about 600.
        float width = picture.RectTransform.ScreenRect.Width * ProfileCameraProxy.Overhang;
        Assert.Equal(width * 2, picture.Texture!.Width, tolerance: 1f);

        Rig.Taps(Widget("Profile", "Button_back"));
        Rig.Step(2);

        Assert.False(figure.Exists());
        // Looks through the cameras of the whole world, so a camera that outlived the screen and
        // still draws into a live texture is found too.
        Assert.DoesNotContain(Rig.World.Rendering.Cameras, camera => camera.Target.Exists());
    }

    [Theory]
    [InlineData(ScreenType.Profile)]
    [InlineData(ScreenType.LevelUp)]
    [InlineData(ScreenType.Skills)]
    [InlineData(ScreenType.PetOverview)]
    [InlineData(ScreenType.Settings)]
    public void AScreenAtRestAllocatesNothing(ScreenType screen)
    {
        Rig.LogIn().Open<BaseView>(screen);
        Rig.Settle().Rest(TimeSpan.FromSeconds(8));

        // The median, so that the ticks of the game's own timers do not count.
        var bytes = Enumerable.Range(0, 31).Select(_ =>
        {
            // The counter belongs to the current thread, so work on other threads does not enter
            // the measurement.
            long before = GC.GetAllocatedBytesForCurrentThread();
            Rig.World.Step(TestGame.FrameSeconds);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });

        // The query is lazy: the 31 frames run only now, while Order collects them, and its buffer
        // grows outside the two readings. Index 15 is the middle of 31 sorted values, so a zero
        // there means that at least 16 frames allocated nothing.
        Assert.Equal(0, bytes.Order().ElementAt(15));
    }

    [Fact]
    public void ALevelUpOverTheProfileBorrowsThePlayersCameraAndGivesItBack()
    {
        Rig.KeepsThePeace().Start().EntersStage(9);
        Rig.Taps(Widget("Hud", "profile_btn"));
        Rig.Sees(Widget("Profile"));
        var picture = Rig.ViewOf<CharacterProfileView>(ScreenType.Profile).PlayerImage;
        // In a stage the picture is taken of the player's own character, whereas on the map the
        // proxy hangs on a separate figure that goes with the screen.
        Assert.True(picture.Proxy!.Transform.IsChildOf(Rig.Castaway().Transform));

        // The difference lands exactly on the next threshold: with 500 required and 320 owned it
        // would be 180. That makes one level, from 12 to 13.
        Characters.GainExp(Characters.GetNextLevelRequiredExp(Me) - Me.CurrentExperience);
        Rig.Sees(Widget("LevelUp", "medal").Saying("13"));
        Rig.Sees(Widget("LevelUp", "note").Saying("Next skill"));
        Assert.DoesNotContain("%", Rig.Sees(Widget("LevelUp", "gains")).Text);
        Rig.Taps(Widget("LevelUp", "btn_learn"));
        Rig.Sees(Widget("SkillsPopup", "headline").Saying("Rune Lore"));

        Assert.False(Rig.Models.Get<LevelUpModel>().HasLevelUpScreenToShow);
        // The level-up has used the camera in the meantime; unless its target is the profile's
        // texture again, the picture behind would stand still.
        Assert.Same(picture.Texture, picture.Proxy.ProfileCamera.Target);
    }

    [Fact]
    public void SeveralLevelsAtOnceAreCelebratedTogetherWithTheSkillInBetween()
    {
        Rig.KeepsThePeace().Start().EntersStage(9);
        var (levels, water) = (Rig.Get<BalancingService>(), Me.Water);
        // Set before the experience is gained. Rune Lore asks for level 14, which lies between 12
        // and 15, so the note says "New skill!" here but only "Next skill" at level 13.
        Me.Knowledge.Ancient = 10;

        Characters.GainExp(levels.GetLevelDefinition(15).RequiredExperience - Me.CurrentExperience);

        Rig.Sees(Widget("LevelUp", "medal").Saying("15"));
        Rig.Sees(Widget("LevelUp", "water").Saying($"{Me.Water - water}"));
        Rig.Sees(Widget("LevelUp", "note").Saying("New skill!"));
        Rig.Sees(Widget("LevelUp", "skill_name").Saying("Rune Lore"));
        Rig.Sees(Widget("LevelUp", "learnable").Saying("2 other skills"));
        // Spans the three levels together: 120 hitpoints at level 12 and 150 at level 15 would
        // have to be shown as 30, not as the gain of the last level.
        int health = levels.GetLevelDefinition(15).AttributeBase.MaxHitpoints
            - levels.GetLevelDefinition(12).AttributeBase.MaxHitpoints;
        Rig.Sees(Widget("LevelUp", "gains").Saying($"{health}"));
    }

    [Fact]
    public void ALevelThatIsWonAsTheGameEndsIsCelebratedAtTheNextStart()
    {
        Rig.LogIn().Cheat("level_up");

        // Nothing is awaited between the cheat and Kill, so the celebration still owed has to
        // outlast the end of the game.
        Rig.Kill().Start();

        Rig.Sees(Widget("LevelUp", "medal").Saying("13"));
    }

    [Fact]
    public void InjuriesAreCuredWithTheirItemOrWithGemsUntilNoneIsLeft()
    {
        OpenProfile();
        Buffs.ObtainBuff(Me, Balancing.Buffs["buff_injury_Cut"]);
        Buffs.ObtainBuff(Me, Balancing.Buffs["buff_injury_Burn"]);
        // Read before any cure, as the burn is to cost gems only and the cut one bandage only.
        var (gems, bandages) = (Me.Premium, InBackpack("item_CONSUMABLE_Bandage").Count);
        Rig.Taps(Widget("Profile", "tab").Number(1));
        Rig.Sees(Widget("Buffs", "details", "name").Saying("Cut"));
        Reload();

        Rig.Taps(Widget("Buffs", "BuffSubview(Clone)").Saying("Burn"));
        Rig.Sees(Widget("Buffs", "details", "duration").Saying("2 or 3"));
        Rig.Taps(Widget("Buffs", "heal_btn", "locked"));
        Rig.Sees(Widget("Tooltip").Saying("Salve. Remedies are made at the workbench"));
        Rig.Get<UiService>().Hide(ScreenType.Tooltip);
        Rig.Taps(Widget("Buffs", "premium_btn"));
        // With the burn gone the details move on to the remaining injury, so the next tap on
        // heal_btn treats the cut.
        Rig.Sees(Widget("Buffs", "details", "name").Saying("Cut"));
        Rig.Taps(Widget("Buffs", "heal_btn"));

        Rig.Sees(Widget("Buffs", "healthy"));
        Assert.Equal(gems - Balancing.Buffs["buff_injury_Burn"].PremiumCosts, Me.Premium);
        Assert.Equal(bandages - 1, InBackpack("item_CONSUMABLE_Bandage").Count);
        Reload();
        // The meal is no injury and must survive both cures.
        Assert.Equal(["buff_food_RoastMeat"], Me.StageBuffs.Keys);
        Rig.AssertAgreesWithServer();
    }

    /// <summary>The tab has given way to the button that uses a bandage.</summary>
    [Fact]
    public void ASecondClickOnTheTabOfInjuriesTreatsNone()
    {
        OpenProfile();
        Buffs.ObtainBuff(Me, Balancing.Buffs["buff_injury_Cut"]);
        // A point on the screen is kept, not the element: the second click hits whatever lies
        // there by then. Tapping the widget would search for the tab anew and miss the case.
        var tab = Rig.Sees(Widget("Profile", "tab").Saying("Injuries")).Centre;

        Rig.World.Input.Hover(tab);
        Rig.Step(2);
        Rig.Clicks(tab);
        Rig.Step(60);
        Rig.Clicks(tab);

        Assert.Contains("buff_injury_Cut", Me.StageBuffs.Keys);
    }

    /// <summary>
    /// Cancelling and closing both keep the old meal, but only cancelling leads back to the item's
    /// details. Comparing the whole key list shows that a confirmed meal replaces the first instead
    /// of joining it.
    /// </summary>
    [Theory]
    [InlineData("confirm_btn", "buff_food_GrilledFish", false)]
    [InlineData("cancel_btn", "buff_food_RoastMeat", true)]
    [InlineData("close_btn", "buff_food_RoastMeat", false)]
    public void ASecondMealIsEatenOnlyWhenThePlayerAgrees(string answer, string meal, bool areDetailsBack)
    {
        // The chained assignment gives the inventory model and the popup the same item.
        var fish = Rig.Start().Models.Get<InventoryPopupModel>().SelectedItem = InBackpack("item_FOOD_GrilledFish");
        Rig.Open<ItemDetailPopup>(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(fish, true));
        Rig.Click(Rig.Get<FlowService>().GetReference("ItemDetailPopupBtnMain")!.Transform);

        Rig.Taps(Widget("BuffOverwritePopup", answer));

        Assert.Equal(areDetailsBack, Rig.Settle().Shows(ScreenType.ItemDetailPopup));
        Reload();
        Assert.Equal([meal], Me.StageBuffs.Keys);
    }

    /// <summary>It would add nothing to the first.</summary>
    [Fact]
    public void ASecondHelpingOfTheSameMealAsksToo()
    {
        Rig.Start().Cheat("item_add", ("itemDefinition", "item_FOOD_RoastMeat"), ("amount", 1));
        Rig.Open<ItemDetailPopup>(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(InBackpack("item_FOOD_RoastMeat"), true));

        Rig.Click(Rig.Get<FlowService>().GetReference("ItemDetailPopupBtnMain")!.Transform);
        Rig.Taps(Widget("BuffOverwritePopup", "cancel_btn"));

        // One helping was added and one must remain, so asking alone uses up nothing.
        Assert.Equal(1, InBackpack("item_FOOD_RoastMeat").Count);
    }
}
