/*
 * Checks what the stage HUD displays for health, hunger, equipment, pets and found blueprints,
 * where its buttons lead, and how many frames cost a layout or memory. Tests change a model and
 * publish it, or publish a message directly, then let time pass and read the widgets. Clicks are
 * judged by the screens the game asked for, as noted by the base class. The helpers at the end
 * announce blueprints, complete recipes and count costly frames.
 */
using ORV.Helpers;
using ORV.Msgs.Ui;
using ORV.Rules;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Tests.Screens;

/// <summary>What the HUD shows of the player and the pet, and what that costs.</summary>
public sealed class HudViewTests : HudTest
{
    [Fact]
    public void AtRestItCostsNoLayoutAndNoGarbage()
    {
        // At the water limit no refill is under way, so the counter has no reason to change during
        // the measurement.
        Change(character => character.Water = Game.Get<CurrencyService>().GetWaterLimit());
        Wear(ItemCategory.Hands).Durability = 0;
        Game.Broker.Pub(Character);
        // Lets whatever the login and the broken item set moving come to rest before anything is
        // measured.
        Pass(10);

        Assert.Equal(0, CountCostlyFrames(180).Layouts);
        // Garbage is measured in a run of its own, with one drawing at the end, because the
        // counting helper adds a probe and reads counters between frames.
        Assert.Equal(0, Garbage.Of(() =>
        {
            Game.Step(180);
            Game.World.Widgets.Draw();
        }));
    }

    [Fact]
    public void WhileHungerGrowsOnlyTheFramesWithANewNumberCostAnything()
    {
        Change(character => character.Water = Game.Get<CurrencyService>().GetWaterLimit());
        // Single demands exactly one stage buff here and throws otherwise.
        Game.Get<BuffService>().RemoveBuffAndPublish(Character, Character.StageBuffs.Values.Single());
        Game.Get<BalancingService>().GetModel().StarvationRate = 240;
        EnterStage(19);
        Pass(10);
        float before = Character.Hunger.Current;

        var (layouts, allocations) = CountCostlyFrames(300);

        // The HUD shows whole numbers, so the difference of the rounded values is how often the
        // number changed. Hunger going from 10.4 to 14.6 reads 10 and then 15, which makes five
        // changes and should cost five layouts.
        int numbers = Maths.RoundToInt(Character.Hunger.Current) - Maths.RoundToInt(before);
        // At least one change is demanded, or the test would pass with hunger standing still.
        Assert.InRange(numbers, 1, 30);
        Assert.Equal(numbers, layouts);

        // The runtime itself may take something in a frame or two.
        Assert.InRange(allocations, numbers, numbers + 2);
    }

    /// <summary>
    /// The rows enclose the limit: losing 10 of 50 leaves the corners dark, losing 11 lights them,
    /// and a gain of 30 does not flash however large it is.
    /// </summary>
    [Theory]
    [InlineData(-10, false)]
    [InlineData(-11, true)]
    [InlineData(30, false)]
    public void OnlyAHardBlowFlashes(int change, bool flashes)
    {
        Change(character => character.Health = 50);
        // Gives a flash caused by setting the health to 50 time to fade, so that the alpha below
        // belongs to the second change.
        Pass(1);

        Change(character => character.Health += change);
        Pass(0.1f);

        Assert.Equal(flashes, Hud.CornerColorsAnimator.RequireComponent<Image>().Color.A > 0);
        Assert.Equal((50f + change) / Character.AttributeCurrent.MaxHitpoints, Hud.HitpointsSlider.Value);
    }

    /// <summary>
    /// With a maximum of 200, hunger 80 is just 40 percent, yet it warns, so the limit is the
    /// number itself and not a share. The slider shows what is left: 1 - 80 / 200 = 0.6. Under a
    /// food buff even 90 gives no warning, and a background replaces the slider.
    /// </summary>
    [Theory]
    [InlineData(false, 79, false)]
    [InlineData(false, 80, true)]
    [InlineData(true, 90, false)]
    public void HungerWarnsFromEightyWhateverTheMaximum(bool isFed, float hunger, bool warns)
    {
        Game.Broker.Pub(new CharacterModel.HungerData { HasFoodBuff = isFed, Current = hunger, Max = 200 });

        Assert.Equal(warns, Hud.HungerWarningIcon.ActiveInHierarchy);
        Assert.Equal((isFed, !isFed), (Hud.NoHungerBackground.ActiveSelf, IsShown(Hud.HungerSlider)));
        if (!isFed)
            Assert.Equal(1 - hunger / 200, Hud.HungerSlider.Value);
    }

    [Fact]
    public void AQuickClickCountsOnAPieceThatHasSteppedBack()
    {
        EnterStage(4);
        HideAndShowAgain();
        (Component Button, ScreenType Screen)[] ways =
        [
            (Hud.CurrencyHud.Transform.Find("plus")!, ScreenType.PaymentShop),
            (Hud.WaterHud.Transform.Find("plus")!, ScreenType.WaterPopup),
            (Hud.StarsButton, ScreenType.MiniMapPopup),
        ];

        foreach (var (button, screen) in ways)
        {
            // Resting the pointer in the middle for eight seconds lets the pieces step back. The
            // hover and the click then follow without a pause, so the piece has no time to return
            // first.
            Game.World.Input.Hover(Game.World.ScreenSize / 2);
            Pass(8);

            Game.World.Input.Hover(button.ScreenCenter.XY);
            Game.Click(button);

            AssertAskedFor(screen);
            Game.Settle();
            // The window is closed again so that it does not cover the next button.
            Ui.Hide(screen);
        }
    }

    [Fact]
    public void ThePriceOfAFallenPetLeadsToWhereItIsPaid()
    {
        var pets = Game.Get<PetService>();
        pets.KillPet(pets.GetPet("pet_piglet")!);
        // Killing the pet changes the model; publishing the stable tells the HUD to look at it
        // again.
        Game.Broker.Pub(Game.Models.Get<PetStableModel>());

        Game.Click(Part<PetReviveTimer>());

        AssertAskedFor(ScreenType.PetOverview);
    }

    [Fact]
    public void ItsButtonsLeadOnOncePerClickHoweverOftenItWasShown()
    {
        // Showing the HUD a second time would double the requests if a button's listener were
        // added on each show, and the exact count of one would then fail.
        HideAndShowAgain();
        (Component Button, ScreenType Screen)[] ways =
        [
            (Hud.ProfileButton, ScreenType.Profile),
            (Hud.InventoryButton, ScreenType.Inventory),
            (Hud.CurrencyHud.Transform.Find("plus")!, ScreenType.PaymentShop),
            (Part<PetHudSlotView>(), ScreenType.PetOverview),
            (Part<QuestHudView>(), ScreenType.Diary),
        ];

        foreach (var (button, screen) in ways)
        {
            Game.Click(button);
            AssertAskedFor(screen);
            Game.Settle();
            Ui.Hide(screen);
        }
    }

    [Fact]
    public void TheStarsAreASecondDoorToTheMapForAsLongAsThereIsOne()
    {
        EnterStage(4);
        HideAndShowAgain();
        // The stars lead to the map just while the map button is active. The count of zero comes
        // first because requests add up over the test.
        Hud.MapButton.GameObject.SetActive(false);
        Game.Click(Hud.StarsButton);
        AssertAskedFor(ScreenType.MiniMapPopup, times: 0);

        Hud.MapButton.GameObject.SetActive(true);
        Game.Click(Hud.StarsButton);
        AssertAskedFor(ScreenType.MiniMapPopup);
    }

    [Fact]
    public void TheMiddleOfTheScreenBelongsToTheWorldAndSoDoTheCounters()
    {
        // A hit test that finds no widget means that a click there passes through the HUD to the
        // world.
        Assert.False(Game.World.Widgets.HitTest(Hud.CurrencyHud.ScreenCenter.XY).Exists());
        Assert.False(Game.World.Widgets.HitTest(Game.World.ScreenSize / 2).Exists());
        Assert.False(Game.World.Widgets.HitTest(Hud.LootTextComponent.ScreenCenter.XY).Exists());
    }

    [Fact]
    public void FoundBlueprintsAreToldInTurnAndOutlastABattle()
    {
        var notice = Hud.RecipeUnlockNotification;
        // Time from here: at 1.5 s the first notice still stands, at 2.5 s the second has replaced
        // it, and about a second later, after hiding and showing, the second is still there. The
        // third stands at about 5.5 s and is gone by 7 s. The knife is announced while the first
        // notice shows, so it has to queue behind the backpack.
        Find("BambooBow", "Backpack");
        Pass(1);
        Find("SteelKnife");
        Pass(0.5f);
        Assert.Equal(NameOf("HANDS_BambooBow"), notice.RecipeUnlockName.Value);

        Pass(1);
        Assert.Equal((NameOf("BACK_Backpack"), 1), (notice.RecipeUnlockName.Value, notice.NotificationCanvasGroup.Alpha));

        HideAndShowAgain();
        Pass(1);
        Assert.Equal((NameOf("BACK_Backpack"), 1), (notice.RecipeUnlockName.Value, notice.NotificationCanvasGroup.Alpha));

        Pass(2);
        Assert.Equal(NameOf("HANDS_SteelKnife"), notice.RecipeUnlockName.Value);
        Pass(1.5f);
        Assert.False(IsShown(notice));

        string NameOf(string item) => Game.Get<LocalizationService>().GetTranslation($"Items.Type_item_{item}");
    }

    [Fact]
    public void ABlueprintThatHasBecomeWholeOpensItsPopupAfterTheNotice()
    {
        // The recipe is completed before the find is announced, so the notice can already show all
        // parts, for instance 3 / 3 for a recipe of three.
        var recipe = Complete("ObsidianBlade");

        Find("ObsidianBlade");
        Pass(1);
        Assert.Equal($"{recipe.RequiredParts} / {recipe.RequiredParts}", Hud.RecipeUnlockNotification.RecipeUnlockValue.Value);
        AssertAskedFor(ScreenType.UnlockBlueprint, times: 0);

        // The popup is not asked for at 1 s, while the notice stands, but has been by 2.5 s.
        Pass(1.5f);
        AssertAskedFor(ScreenType.UnlockBlueprint);
    }

    /// <summary>
    /// The number is the total of popup requests. Finding the same complete recipe twice gives a
    /// second notice but no second popup, while another recipe brings its own.
    /// </summary>
    [Theory]
    [InlineData("ObsidianBlade", 1)]
    [InlineData("StingLance", 2)]
    public void TheNextNoticeWaitsUntilTheRecipeHasBeenTaken(string next, int popups)
    {
        Complete("ObsidianBlade");
        Complete("StingLance");
        Find("ObsidianBlade");
        Find(next);

        // Long enough for two notices in a row, yet just one popup is asked for, because the open
        // one holds back the next notice.
        Pass(5);
        AssertAskedFor(ScreenType.UnlockBlueprint);

        Ui.Hide(ScreenType.UnlockBlueprint);
        Pass(0.5f);
        Assert.True(IsShown(Hud.RecipeUnlockNotification));
        Pass(2);
        AssertAskedFor(ScreenType.UnlockBlueprint, popups);
    }

    [Fact]
    public void ABrokenPieceLightsUpAndIsHeardOnce()
    {
        var view = Hud.DurabilityView;
        Assert.False(view.Background.ActiveSelf);

        Change(_ => Wear(ItemCategory.Hands).Durability = 0);
        // Publishing the same state again and showing the HUD anew must not repeat the sound; the
        // list below has to hold exactly one entry.
        Game.Broker.Pub(Character);
        HideAndShowAgain();
        Assert.Equal((true, false), (view.BrokenHands.ActiveInHierarchy, view.BrokenBackpack.ActiveSelf));
        Assert.Equal([SfxConstants.SfxResource.ItemBreaks], Sounds);

        Game.Click(view.TooltipActivator);
        Game.StepUntil(() => Ui.IsVisible(ScreenType.Tooltip));

        Change(character => character.Equipment.Remove(Wear(ItemCategory.Hands)));
        Assert.DoesNotContain([view.BrokenHands, view.BrokenIcon, view.Background], part => part.ActiveSelf);
    }

    [Fact]
    public void ADeadPetIsGreyAndCountsDownUntilItIsBack()
    {
        var slot = Part<PetHudSlotView>();
        var pet = Character.EquippedPet!;
        pet.Alive = false;
        pet.ReviveTimestamp = Game.Get<TimeManager>().GetCurrentServerTime().AddMinutes(65);
        Game.Broker.Pub(Game.Models.Get<PetStableModel>());
        Assert.Equal((1, 0, "11"), (slot.PetIcon.Greyscale, slot.HealthSlider.Value, slot.PetReviveTimer.PremiumCostText!.Value));
        Assert.True(IsShown(slot.PetReviveTimer));

        // Nothing is published here, so the running countdown has to notice by itself, within 1.1
        // s, that the revival time has passed.
        pet.ReviveTimestamp = default;
        Pass(1.1f);
        Assert.Equal((0, 1), (slot.PetIcon.Greyscale, slot.HealthSlider.Value));
        Assert.False(IsShown(slot.PetReviveTimer));

        Character.EquippedPet = null;
        Game.Broker.Pub(Game.Models.Get<PetStableModel>());
        Assert.False(IsShown(slot));
    }

    [Fact]
    public void UnloadedWithLootInTheAirItLeavesNothingBehind()
    {
        Type[] heard = [typeof(CharacterModel), typeof(PetStableModel), typeof(QuestsModel), typeof(LootDroppedInScene)];
        // The base class has already loaded the HUD, so it is unloaded first to count the
        // subscriptions that exist without it.
        Ui.Unload(ScreenType.Hud);
        Game.Step(3);
        int[] before = Array.ConvertAll(heard, Game.Broker.GetSubscriptionCount);

        Ui.Show(ScreenType.Hud);
        Game.StepUntil(() => Ui.IsVisible(ScreenType.Hud));
        Drop(LootItem.LootTypeEnum.Premium);
        Drop(LootItem.LootTypeEnum.Exp);
        Drop(LootItem.LootTypeEnum.InventoryItem);
        Change(character => character.Premium += 8);
        Game.Step();
        Ui.Unload(ScreenType.Hud);
        // Outlasts the flight of the icons, so callbacks that come after the unloading would show
        // up as well.
        Pass(3);

        Assert.Equal(before, heard.Select(Game.Broker.GetSubscriptionCount));
    }

    /// <summary>
    /// Despite its name this puts nothing on: it returns what is already worn, and the caller fails
    /// if that slot is empty.
    /// </summary>
    private InventoryItemModel Wear(ItemCategory category) => Game.Get<CharacterService>().GetEquippedItemOfCategory(category)!;

    /// <summary>
    /// Unlocks the recipe once per required part, so that it is whole before its blueprint is
    /// announced with Find.
    /// </summary>
    private BalancingModel.RecipeDefinition Complete(string item)
    {
        var recipe = Balancing.GetRecipe($"recipe_Workbench_{item}");
        for (int part = 0; part < recipe.RequiredParts; part++)
            Game.Get<CraftingService>().UnlockRecipe(recipe);
        return recipe;
    }

    /// <summary>
    /// The names become dictionary keys, so a name given twice in one call throws. To find the same
    /// blueprint again, call this twice.
    /// </summary>
    private void Find(params string[] blueprints) => Game.Broker.Pub(
        new MiniGameFinishedMessage(blueprints.ToDictionary(name => name, name => Stack($"item_CONSUMABLE_Blueprint{name}"))));

    private (int Layouts, int Allocations) CountCostlyFrames(int frames)
    {
        var probe = Hud.GameObject.AddComponent<LayoutProbe>();
        int layouts = 0;
        int allocations = 0;
        // Frames -2 and -1 are a warm-up that absorbs the layout and memory caused by adding the
        // probe; asking for 180 frames runs 182. The results count frames, not bytes or single
        // layouts.
        for (int frame = -2; frame < frames; frame++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Game.Step();
            Game.World.Widgets.Draw();
            allocations += frame >= 0 && GC.GetAllocatedBytesForCurrentThread() > before ? 1 : 0;
            // The probe is asked before the frame number is checked, so that it also takes up its
            // new answer during the warm-up. In the other order, the first counted frame would be
            // charged for older layouts.
            layouts += probe.WasInvalidated() && frame >= 0 ? 1 : 0;
        }

        return (layouts, allocations);
    }

    /// <summary>A widget asks for the size of its content anew only after something below it has asked for a layout.</summary>
    private sealed class LayoutProbe : Component, IContentSize
    {
        private int _questions;
        private float _lastAnswer;

        /// <summary>
        /// Gives a different answer each time it is asked, so a changed content width proves that
        /// the question was put again.
        /// </summary>
        public float PreferredWidth => ++_questions;

        public float PreferredHeight(float width) => 0;

        /// <summary>
        /// The left side is read before the assignment on the right stores the new width. If the
        /// last answer was 3 and the width is still 3, nothing happened; if it is now 4, a layout
        /// was asked for. Each call thus also resets the probe.
        /// </summary>
        public bool WasInvalidated() => _lastAnswer != (_lastAnswer = ((RectTransform)Transform).ContentWidth);
    }
}
