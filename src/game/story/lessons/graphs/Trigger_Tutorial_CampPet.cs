/*
 * Takes the player from the shelter, where she summons and equips a pet, to the chest shop, where
 * she opens a chest. Teach reads the models to skip what she has done already: the pet part if a
 * pet is at her side, the chest part if she can afford no free chest. Helper strands run beside it
 * and share the one pointer, so the order in which it is set and hidden matters. On the chest path
 * Teach itself does not end the lesson; EndWith does, once a screen closes.
 */
namespace ORV.Flow;

/// <summary>Leads to the first pet, through its page, and on to the chests in which more charms are found.</summary>
public sealed class Trigger_Tutorial_CampPet : CampLesson
{
    private static readonly Vector2 AboveTheBars = new(0.44f, 0.42f);

    protected override async FlowRun Teach()
    {
        Log.Info("-----> CampPet tutorial started");
        Track("08 - Player started camp pet and chest tutorial");
        var wayToChests = await Need("TutorialPetCamp_ClickHint002", timeOut: 2);
        var wayToShelter = await Need("TutorialPetCamp_ClickHint001", timeOut: 2);
        var shelter = await Need("CampPetShelter", timeOut: 2);
        var chestSeller = await Need("CampPaymentBuilding", timeOut: 2);

        // Whoever has broken the lesson off may have the pet already, or even at her side, and knows it by now.
        var character = Game.ModelCache.Get<CharacterModel>();
        if (character.EquippedPet is null)
        {
            await LeadToShelter(wayToShelter, shelter);
            // Only an empty stable leads to the summoning. Whoever owns a pet but has not equipped
            // it goes straight on to TakePetAlong, as there the SummonPet screen might never open
            // and close.
            if (Game.ModelCache.Get<PetStableModel>().Pets.Count == 0)
                await SummonPet();
            await TakePetAlong();
            // TakePetAlong waits for the page to close, not for a pet to be equipped, so the model
            // is asked again before the pet is explained.
            if (character.EquippedPet is null)
                throw new DeadEndException("she has left her pet in its pen.");
            await ExplainPet();
        }
        else if (Game.UiService.IsLoading(ScreenType.NewsFeedPopup) || Game.UiService.IsVisible(ScreenType.NewsFeedPopup))
        {
            // From here on he speaks at once, and would do so over their card.
            await Watch(ScreenType.NewsFeedPopup).Closed;
        }

        // And whoever has spent her keys has found the chests without help.
        var chests = Game.ModelCache.Get<ActiveMysteryChestModel>().ActiveChests;
        // A free chest that costs 3 keys keeps the lesson going with 3 keys or more; with 2 keys,
        // or with no active chest, it ends here.
        if (!chests.Exists(chest => chest.IsFreeChest() && chest.RequiredMysteryKeys <= character.MysteryKeys))
        {
            ExitTriggerTutorial();
            return;
        }

        await LeadToChests(wayToChests, chestSeller);
        // Runs beside the line below, so that the first chest is pointed out while the parrot
        // still talks. The end of the lesson lies with that strand.
        Start(OpenFirstChest);
        ControlsOn();
        await Say("SpeechDidarura.TTMysteryChest004_MysterChestInfo", DidaruraImage, InputDelay,
            characterAt: new(0.86f, 0.22f), bubbleAt: new(0.54f, 0.13f), mirror: true);
    }

    /// <summary>
    /// Takes the pointer away while the news popup is up, and sets it again once that has closed.
    /// It does so for one popup, beside the walk to the shelter.
    /// </summary>
    private async FlowRun StepAsideForTheNews(GameObject wayToShelter)
    {
        var news = Watch(ScreenType.NewsFeedPopup);
        await news.Opened;
        await Delay(0.1f);
        HidePointer();
        await news.Closed;
        PointAtWorld(PositionOf(wayToShelter));
    }

    private async FlowRun LeadToShelter(GameObject wayToShelter, GameObject shelter)
    {
        PointAtWorld(PositionOf(wayToShelter));
        _ = StepAsideForTheNews(wayToShelter);
        await PlayerNear(shelter);
        Track("09 - Guide player to pet home");
        await HaveOpened(ScreenType.PetOverview, NeedChild(await Need("BuildBuildButton", timeOut: 2), "pets_btn"));
        ControlsOn();
    }

    /// <summary>
    /// The line is not awaited, so the unlock button is marked while he speaks. The method ends
    /// when the SummonPet screen has been seen open and then closed, whatever has become of the
    /// dialog.
    /// </summary>
    private async FlowRun SummonPet()
    {
        _ = Say("SpeechDidarura.TTPets001_UnlockPet", DidaruraImage, InputDelay, bubbleAt: new(0.44f, 0.36f));
        PointAt(await Need("PetUnlock", timeOut: 2), restrict: true, ring: true);
        Track("10 - Guide player to unlock pet");
        await Watch(ScreenType.SummonPet).Closed;
    }

    private async FlowRun TakePetAlong()
    {
        // The page opens with a pet that could be summoned, if there is another.
        var button = await Need("PetEquip");
        // Clicks are limited to the button only while it shows. With the button hidden, the limit
        // would keep her from choosing another pet on the page.
        PointAt(button, restrict: button.ActiveInHierarchy, ring: true);
        await Watch(ScreenType.PetOverview).Closed;
        HidePointer();
        Track("11 - Player closed pet overview");
    }

    private async FlowRun ExplainPet()
    {
        PointAt(await Need("HudPet", timeOut: 3), restrict: true, ring: true);
        await Say("SpeechDidarura.TTMysteryChest001_PetUnlocked", DidaruraImage, InputDelay, closeOnMouseDown: true);

        // One watch serves both for the opening and for the closing further down, so a page that
        // goes in between is not missed.
        var page = Watch(ScreenType.PetOverview);
        await page.Opened;

        // Or the page could go while he explains it.
        var cross = await Need("PetOverviewCloseButton", timeOut: 1);
        Withhold(cross);
        PointAt(await Need("PetOverviewXPBar"), ring: true);
        await Say("SpeechDidarura.TTMysteryChest001a_PetXP",
            DidaruraImage, InputDelay, closeOnMouseDown: true, bubbleAt: AboveTheBars);
        PointAt(await Need("PetOverviewShardBar"), ring: true);
        await Say(["SpeechDidarura.TTMysteryChest002_PetDNAinfo", "SpeechDidarura.TTMysteryChest002a_PetDNAinfo"],
            DidaruraImage, InputDelay, closeOnMouseDown: true, bubbleAt: AboveTheBars);
        // The cross has to work again before clicks are limited to it, or she could not leave the
        // page.
        GiveBack(cross);
        PointAt(cross, restrict: true, ring: true);
        await page.Closed;
        HidePointer();

        // The lesson opens this screen itself, and goes on to the chests when the player has
        // closed it.
        await new Flow_OpenUI().In(this, ScreenType.PetTutorial).ElementLoadedEvent;
        await Watch(ScreenType.PetTutorial).Closed;
    }

    private async FlowRun LeadToChests(GameObject wayToChests, GameObject chestSeller)
    {
        PointAtWorld(wayToChests);
        await Say("SpeechDidarura.TTMysteryChest003_MysterChestGuide", DidaruraImage, InputDelay);
        await PlayerNear(chestSeller);
        var button = NeedChild(await Need("BuildBuildButton", timeOut: 2), "Mystery_btn");
        await HaveOpened(ScreenType.MysteryChestShop, button, "12 - Guided player to premium shop");
    }

    private async FlowRun OpenFirstChest()
    {
        // NeedNamed is not awaited, so the entry must be there by now. That is why this strand
        // starts after LeadToChests has seen the shop open.
        var entry = NeedNamed("MysteryChestEntry(Clone)");
        PointAt(NeedChild(entry, "background_image"), ring: true, hideMask: true, rotation: 270);
        // A second way out: whoever closes the shop without opening a chest ends the lesson too.
        Start(() => EndWith(ScreenType.MysteryChestShop));
        Track("13 - Player clicked first chest");
        await Watch(ScreenType.MysteryChestDetail).Opened;
        var open = await Need("OpenKeys", timeOut: 2);

        // Whoever is short of keys, or has picked a chest for gems, must be free to leave.
        if (open.GetComponent<Button>() is { Interactable: true, GameObject.ActiveInHierarchy: true })
            PointAt(open, restrict: true, ring: true);
        else
            HidePointer();
        await EndWith(ScreenType.MysteryChestOpen);
    }

    /// <summary>
    /// Reached from two strands, one waiting for the shop to close and one for the opened chest;
    /// the first of the two to close ends the lesson.
    /// </summary>
    private async FlowRun EndWith(ScreenType screen)
    {
        await Watch(screen).Closed;
        HidePointer();
        ExitTriggerTutorial();
        Track("14 - Tutorial end");
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_CampPet"/>.</summary>
public sealed class Trigger_Tutorial_CampPet_Component : FlowHost<Trigger_Tutorial_CampPet>;
