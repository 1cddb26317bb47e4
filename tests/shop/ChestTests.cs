/*
 * Plays the opening of mystery chests through the real screens and then compares the gems that the
 * game and the server hold. Opens logs in and pays for a chest, and RevealsAll clicks through its
 * items and returns their rarities once the close button is there. Changes to the account must
 * come before Opens, since that logs in. The other tests disturb this path with popups, a dropped
 * show, a refusal or hasty clicks, and check that nothing is paid twice or lost.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Shop;

/// <summary>Mystery chests, from the list to the last item.</summary>
public sealed class ChestTests : ShopTest
{
    private const string Request = "/paymentProduct/buyMysteryChest";

    /// <summary>
    /// Looked up anew on each use, and null as long as the popup is not loaded. Test Ui.IsVisible
    /// first where it may not be there yet.
    /// </summary>
    private MysteryChestOpenView View => Ui.GetLoadedBaseView<MysteryChestOpenView>(ScreenType.MysteryChestOpen)!;

    [Fact]
    public void KeysOpenAChestFromTheMapForAsLongAsTheyLast()
    {
        Rig.Start().Taps(InTheShop.Bar);
        Rig.Taps(InTheShop.OpenChests);
        Rig.Taps(InTheShop.Chest);
        Rig.Taps(Widget("open_keys_btn"));
        Assert.Single(RevealsAll());

        Rig.SeesNo(Widget("again_keys_btn"));
        Rig.Sees(InTheShop.ChestDone);
        Rig.World.Input.PressKey(Key.Escape);
        // One key is left, too few for another chest, which is why the button to go again is
        // missing and the one on the detail popup is locked.
        Assert.Equal(1, Rig.Models.Get<CharacterModel>().MysteryKeys);
        AssertBothSidesHold(Purse);

        Ui.Show(ScreenType.MysteryChestDetail, Rig.Get<MysteryChestService>().GetActiveMysteryChests()[0]);
        Rig.Taps(Widget("open_keys_btn", "locked"));
        Rig.Sees(Widget("Tooltip").Saying("You need more keys."));
    }

    /// <summary>
    /// The purse is made to fit: 12 openings at 160 gems use up 1920 exactly, and 120 keys are
    /// enough for 40 openings at 3 each.
    /// </summary>
    [Theory]
    [InlineData(0, "keys", 1, 40)]
    [InlineData(2, "gems", 8, 12)]
    public void ChestAfterChestYieldsItsCountWithTheBestLastAndBothSidesAgree(int chest, string price, int count, int openings)
    {
        Rig.ChangesAccount(state => (state["premium"], state["mystery_keys"]) = (1920, 120));
        Opens(chest, price);
        for (int opening = 1; opening <= openings; opening++)
        {
            var rarities = RevealsAll();
            Assert.Equal(count, rarities.Count);
            // A chest with a single item promises no rarity; in a larger one the legendary item
            // comes last.
            Assert.True(count == 1 || rarities[^1] == "Legendary");
            Rig.Taps(opening < openings ? Widget($"again_{price}_btn") : InTheShop.ChestDone);
        }

        AssertBothSidesHold(price == "gems" ? 0 : 1920);
    }

    [Fact]
    public void APopupThatCoversItAtAnyMomentCostsNoItemAndNoSecondChest()
    {
        // 160 gems pay for exactly one chest, so a second purchase could not go unnoticed.
        Rig.ChangesAccount(state => state["premium"] = 160);
        // The answer is held back, so the first popup comes while the game still waits for it. The
        // later rounds cover the show at different moments.
        Rig.LogIn().Line.IsHeld = true;
        Ui.Show(ScreenType.MysteryChestDetail, Rig.Get<MysteryChestService>().GetActiveMysteryChests()[2]);
        Rig.Taps(Widget("open_gems_btn"));
        foreach (int frames in new[] { 10, 10, 30, 90, 20, 50, 5 })
        {
            Rig.Step(frames);
            Ui.Show(ScreenType.NotEnoughPremiumPopup);
            Rig.Step(5);
            Rig.Line.IsHeld = false;
            Rig.Step(5);
            Ui.Hide(ScreenType.NotEnoughPremiumPopup);
        }

        RevealsAll();
        Assert.Single(Rig.Line.Paths, Request);
        // The button is shown but cannot be pressed, as no gems are left.
        Assert.True(View.AgainWithPremiumButton is { GameObject.ActiveSelf: true, Interactable: false });
        AssertBothSidesHold(0);
    }

    [Fact]
    public void AShowThatIsDroppedHalfWayDoesNotSwallowTheNextChest()
    {
        Opens(1, "gems");
        Rig.Step(30);
        // The show is cut off after 30 frames. Anything left over from it would get in the way of
        // the second chest.
        Ui.HideAllPopups();
        Rig.Taps(InTheShop.Chest.Number(1));
        Rig.Taps(Widget("open_gems_btn"));
        RevealsAll();

        // Both openings are paid for, 50 gems together.
        AssertBothSidesHold(Purse - 50);
    }

    [Fact]
    public void AnOpeningThatIsRefusedGivesThePriceBack()
    {
        Rig.Line.Refuse(Request, "premium/buy/no_cost_available");
        Opens(1, "gems");
        Rig.PlayUntil(() => Rig.Line.Paths.Contains(Request));

        Assert.Single(Rig.Settle().TakeErrors());
        // The stack is searched, and not just the top popup, so that a chest waiting underneath is
        // found too.
        Assert.DoesNotContain(Ui.GetActiveScreenStack().PopupStack, popup => popup.ScreenType == ScreenType.MysteryChestOpen);
        AssertBothSidesHold(Purse);
    }

    [Fact]
    public void WhoeverClicksThroughTheItemsPaysForNoOtherChest()
    {
        // Enough for 30 chests, so that the button to go again is usable and a stray click on it
        // would really cost something.
        Rig.ChangesAccount(state => state["premium"] = 4800);
        Opens(2, "gems");
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.MysteryChestOpen) && View.NextButton.GameObject.ActiveSelf);
        // Taken while the items are still being shown, since a hasty player goes on clicking at
        // this spot after the last one.
        var spot = View.NextButton.RectTransform.ScreenRect.Center;

        RevealsAll();

        Assert.True(View.AgainWithPremiumButton.IsUsable);
        Assert.False(View.AgainWithPremiumButton.RectTransform.ScreenRect.Contains(spot));
    }

    /// <summary>
    /// The chest is counted from 0 among the cards, and the price, "keys" or "gems", is part of the
    /// button's name.
    /// </summary>
    private void Opens(int chest, string price)
    {
        Rig.LogIn();
        Ui.Show(ScreenType.MysteryChestShop);
        Rig.Taps(InTheShop.Chest.Number(chest));
        Rig.Taps(Widget($"open_{price}_btn"));
    }

    /// <returns>The rarity of each item, as it was shown.</returns>
    private List<string> RevealsAll()
    {
        List<string> rarities = [];
        // No counter value equals -1, so the first item is noted even if it is the only one and
        // the counter stands at 0.
        int shown = -1;
        // After another opening the close button of the last one may still be there, and would end
        // the loop below before it began.
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.MysteryChestOpen) && !View.CloseButton.GameObject.ActiveSelf);
        Rig.PlayUntil(() =>
        {
            // A popup for a new pet or blueprint covers the chest and has to go before the next
            // item can be clicked.
            if (Ui.GetActivePopupType() is ScreenType.UnlockPet or ScreenType.UnlockBlueprint)
                Ui.Hide(Ui.GetActivePopupType());
            else if (View.NextButton.GameObject.ActiveInHierarchy && !Ui.HasLoadingElements())
                Rig.Taps(InTheShop.ChestNext);

            // The counter is empty at times, which is read as 0.
            int left = int.Parse(View.CounterText.Value is "" ? "0" : View.CounterText.Value);
            // An item is noted once its animation is past the middle. Many frames meet that
            // condition, so the counter tells them apart: five frames at 3 give one entry.
            if (View.ChestAnimator.GetCurrentState()?.Name == "MysteryItemShow"
                && View.ChestAnimator.GetNormalizedTime() > 0.5f && left != shown)
            {
                shown = left;
                rarities.Add(View.ItemRarityText.Value);
            }

            return View.CloseButton.GameObject.ActiveInHierarchy;
        });

        // Charms that win a pet bring up its popup when they land.
        Rig.Rest(TimeSpan.FromSeconds(3));
        if (Ui.IsVisible(ScreenType.UnlockPet))
            Ui.Hide(ScreenType.UnlockPet);
        return rarities;
    }
}
