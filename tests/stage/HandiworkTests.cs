/*
 * Checks how a used place, the castaway's gesture and the sight of its yield fit together in time.
 * Some tests tap the button that Player.WalksTo finds and act a few steps later, while she is
 * still reaching; others set a PlaceResponse beside her and call Handiwork.Use themselves. The
 * inventory tells when a find is booked, _icons when it is seen, and Motion, Held and IsBusy how
 * far the gesture has come. Interruptions such as an attack, a dialog, a restart or walking on are
 * placed in that gap.
 */
using ORV.Controller;
using ORV.Game.Pathfinding;
using ORV.Msgs.ActionButtons;
using ORV.Msgs.Ui;

namespace ORV.Tests.Stages;

/// <summary>What the castaway's hands do with a place that has been used, and when its yield is seen.</summary>
public sealed class HandiworkTests : StageTest
{
    /// <summary>
    /// Steps of the rig: enough for a tap to take effect, too few for the gesture to reach its end.
    /// </summary>
    private const int AMoment = 4;
    private const string Parrot = "pictures/ui/portrait_parrot_idea";

    private readonly List<LootDroppedInScene> _icons;

    public HandiworkTests()
    {
        Rig.EntersStage(PalmShore);
        _icons = Rig.Record<LootDroppedInScene>();
    }

    private GameObject Castaway => Rig.Castaway();

    private Handiwork Hands => Castaway.RequireComponent<Handiwork>();

    /// <summary>
    /// Looks at the first body part and its default layer only, so a motion that plays on another
    /// layer does not show here.
    /// </summary>
    private string? Motion =>
        Castaway.RequireComponent<CharacterCustomizationController>().BodyPartAnimators[0]!.GetCurrentState()?.Name;

    /// <summary>
    /// Finds models by "Hand" in their path. Tests call Single on it to learn her weapon, which
    /// fails if she holds nothing or two things.
    /// </summary>
    private IEnumerable<string> Held => Castaway.GetComponentsInChildren<ModelRenderer>()
        .Where(held => held.Transform.Path.Contains("Hand")).Select(held => held.Model!.Name);

    /// <summary>
    /// Sums the counts, not the stacks, so that a find added to an existing stack is noticed.
    /// </summary>
    private int Carried => Rig.Models.Get<InventoryModel>().Items.Sum(stack => stack.Count);

    [Fact]
    public void APalmIsBookedAtThePressButLetsGoOnlyWhenSheShakesIt()
    {
        int before = Carried;
        Rig.World.Input.Tap(Player.WalksTo("poi_palm")!.Value);
        Rig.Step(AMoment);
        // The find is already in the backpack although no icon has appeared. The icon comes later,
        // when she shakes the palm.
        Assert.True(Carried > before);
        Assert.Empty(_icons);

        Rig.PlayUntil(() => _icons.Count > 0);

        Assert.Equal("Shake", Motion);
        Assert.True(Vector3.Distance(Hands.Place!.Position, Castaway.Transform.Position) < 1);
    }

    [Fact]
    public void SheFlinchesAsThornsCutHerHands()
    {
        // A chance of 1000 makes the cut certain. It has to be set before the tap, because the
        // injury is decided when the place is used.
        var palm = Rig.Get<BalancingService>().GetPoiDefinition("poi_palm")!;
        (palm.InjuryBuff, palm.InjuryChance) = ("buff_injury_Cut", 1000);
        var body = Castaway.RequireComponent<CharacterCustomizationController>().BodyPartAnimators[0]!;
        Rig.World.Input.Tap(Player.WalksTo("poi_palm")!.Value);

        // Searches each layer, since the flinch may play on top of the gesture that is still
        // running.
        Rig.PlayUntil(() => Enumerable.Range(0, body.LayerCount).Any(
            layer => body.GetCurrentState(layer)?.Name == "Hazard_DealDamage"));

        Assert.NotEmpty(_icons);
    }

    [Fact]
    public void TheGameRestartsInPeaceWhileSheReachesForSomething()
    {
        Rig.World.Input.Tap(Player.WalksTo("poi_palm")!.Value);
        Rig.Step(AMoment);
        Assert.True(Hands.IsBusy);

        Rig.Get<SystemService>().RestartApp();

        // Waits for the start to begin before waiting for its end. Nothing is loading right after
        // the call, so the second condition alone could be met too early.
        Rig.PlayUntil(() => Rig.BusyWith == Rig.Starting);
        Rig.PlayUntil(() => Rig.BusyWith is null);
    }

    [Fact]
    public void AChestOpensUnderHerHands()
    {
        Rig.World.Input.Tap(Player.WalksTo(InAStage.Treasure)!.Value);
        Rig.Step(AMoment);
        // The press alone must not open the chest. The screen comes only with the lifting motion.
        Assert.False(Rig.Shows(ScreenType.LootMinigame));

        Rig.PlayUntil(() => Rig.Shows(ScreenType.LootMinigame));

        Assert.Equal("Lift", Motion);
    }

    [Fact]
    public void AChestThatSheReachesForIsSeenThoughAnEnemyAttacks()
    {
        Rig.World.Input.Tap(Player.WalksTo(InAStage.Treasure)!.Value);
        Rig.Step(AMoment);

        // The attack falls between the press and the opening. The chest must be looted to its end
        // first, and only then may the battle begin.
        Rig.IsAmbushedBy("enemy_crab");

        Rig.Taps(InAStage.Chest);
        Rig.Taps(InAStage.ChestsDone);
        Rig.Sees(InABattle.Start);
    }

    [Fact]
    public void AChestThatIsClickedAgainWhileItOpensIsLootedOnce()
    {
        var presses = Rig.Record<ButtonPressed<UiDataActionbutton>>();
        Rig.World.Input.Tap(Player.WalksTo(InAStage.Treasure)!.Value);
        Rig.PlayUntil(() => Rig.Shows(ScreenType.LootMinigame));

        // Outside of tests, the screen takes so long to load that a second click still meets the button.
        Rig.Broker.Pub(presses[0]);
        Rig.Taps(InAStage.Chest);
        Rig.Taps(InAStage.ChestsDone);

        // A second opening could come late, so the hands must be idle and the rig settled before
        // its absence means anything.
        Rig.PlayUntil(() => !Hands.IsBusy);
        Rig.Settle();
        Assert.False(Rig.Shows(ScreenType.LootMinigame));
    }

    [Fact]
    public void AnEnemyWaitsUntilAFindThatOpensHasBeenSeen()
    {
        var screens = Rig.Get<UiService>();
        screens.Show(ScreenType.RewardChest, Rig.Models.Get<InventoryModel>().Items.Take(1).ToList());

        Rig.IsAmbushedBy("enemy_crab");
        // The attack has to wait behind the open find and must not be lost: the battle screen
        // follows as soon as the find is closed.
        Assert.True(Rig.Shows(ScreenType.RewardChest));
        Assert.False(Rig.Shows(ScreenType.BattleStart));

        screens.Hide(ScreenType.RewardChest);
        Rig.Sees(InABattle.Start);
    }

    [Fact]
    public void WhoeverWalksOnSeesAllOfItAtOnceAndIsNotHeldUp()
    {
        var start = Castaway.Transform.Position;
        Rig.World.Input.Tap(Player.WalksTo("poi_palm")!.Value);
        Rig.Step(AMoment);

        // Sent back before the gesture lets go, she drops it at once. The icons must then appear
        // immediately, or a find that is already booked would never be seen.
        Castaway.RequireComponent<PathfindingAgent>().GotoPosition(start.X, start.Z);
        Rig.Step(AMoment);

        Assert.NotEmpty(_icons);
        Assert.False(Hands.IsBusy);
        Assert.Equal("Move", Motion);
    }

    [Fact]
    public void WhoeverIsSentOnWhileSomebodySpeaksIsNotCalledBackToTheWork()
    {
        Rig.World.Input.Tap(Player.WalksTo("poi_palm")!.Value);
        Rig.Get<UiService>().Show(ScreenType.CharacterDialog, new CharacterDialogView.CharacterDialogData(
            Headline: null, ["SpeechDidarura.CampStep005_GoodJobN"], Rig.World.Resources.Load<Texture>(Parrot)!));
        // After 60 steps without a dialog she would be done. Still being busy shows that the work
        // waits while somebody speaks.
        Rig.Step(60);
        Assert.True(Hands.IsBusy);

        // One tap has to close the dialog, end the work and send her off. If the work resumed, she
        // would lose her new target.
        Rig.World.Input.Tap(BesideThings(new(0.6f, 0.3f), new(0.4f, 0.3f)));
        Rig.Step(AMoment);

        Assert.False(Rig.Shows(ScreenType.CharacterDialog));
        Assert.False(Hands.IsBusy);
        Assert.True(Castaway.RequireComponent<PathfindingAgent>().HasTarget());
    }

    [Fact]
    public void HerSpearStaysAwayUntilSheLeavesThePigletThatSheStrokes()
    {
        var piglet = Place("poi_firstPet");
        bool hasLetGo = false;
        string weapon = Held.Single();

        // The outer callback runs during the gesture and only then registers the inner one, so
        // hasLetGo turns true when the place lets go, not when she begins.
        Hands.Use(piglet, piglet.Gesture!, () => piglet.WhenLetGo(() => hasLetGo = true));
        Rig.PlayUntil(() => hasLetGo);
        Rig.PlayUntil(() => Motion == "Stand");
        Rig.Step(AMoment);
        // Standing still is not enough to take up the weapon again after stroking. She has to walk
        // away, here 2 m.
        Assert.Empty(Held);

        var away = Castaway.Transform.Position - Vector3.UnitX * 2;
        Castaway.RequireComponent<PathfindingAgent>().GotoPosition(away.X, away.Z);
        Rig.Step(AMoment);
        Assert.Equal([weapon], Held);
    }

    [Fact]
    public void OreIsStruckWithThePickaxeWhateverWeaponSheWears()
    {
        var place = Place("poi_ironVein");
        bool hasLetGo = false;
        string weapon = Held.Single();

        Hands.Use(place, place.Gesture!, () => place.WhenLetGo(() => hasLetGo = true));
        Rig.PlayUntil(() => hasLetGo);
        // The pickaxe takes the place of the weapon, not a spot beside it. Unlike with the piglet,
        // the weapon returns as soon as she stands, without her leaving.
        Assert.Equal(["item_MATERIAL_Pickaxe"], Held);

        Rig.PlayUntil(() => Motion == "Stand");
        Rig.Step();
        Assert.Equal([weapon], Held);
    }

    [Fact]
    public void EmptyHandsAreAtTheThingWhenItLetsGo()
    {
        string[] places =
        [
            "poi_palm", "poi_bananaTree", "poi_liana", "poi_branch", "poi_stone", "poi_cactus", "poi_resinTree",
            "knowledge_PLANT",
        ];
        foreach (string name in places)
        {
            var place = Place(name);
            // If the place never lets go, this stays NaN, the comparison below is false and the
            // test fails instead of passing on a 0.
            float gap = float.NaN;
            Hands.Use(place, place.Gesture!, () => place.WhenLetGo(() => gap = FindGap(place)));
            Rig.PlayUntil(() => !Hands.IsBusy);
            // The gap is measured at the moment of letting go. With a radius of 0.4 m and the
            // nearer hand 0.45 m from the middle it is 0.05; a hand too deep inside gives a
            // negative gap, which Abs catches as well.
            Assert.True(MathF.Abs(gap) < 0.15f, $"The hands are {gap:F2} m from {name}.");
            Rig.PlayUntil(() => Motion == "Stand");
            // Each place is set up at the same distance from her, so the last one must be gone,
            // and she must stand again, before the next appears.
            place.GameObject.DestroyNow();
        }
    }

    /// <summary>Metres from the nearer hand to where it should meet the thing.</summary>
    private float FindGap(PlaceResponse place) => Castaway.GetComponentsInChildren<BoneSocket>()
        .Min(hand => Vector2.Distance(hand.Transform.Position.XZ, place.Transform.Position.XZ)) - place.Radius;

    /// <summary>
    /// Sets up a place from its template one metre from her along X, so that no walking is involved
    /// and places that this stage may lack can be tried.
    /// </summary>
    private PlaceResponse Place(string name) => Rig.Get<InstantiationService>().InstantiatePrefab(
        Rig.World.Resources.Load<GameObject>($"templates/places/{name}")!, Castaway.Transform.Position + Vector3.UnitX)
        .RequireComponent<PlaceResponse>();
}
