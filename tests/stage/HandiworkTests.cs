using ORV.Controller;
using ORV.Game.Pathfinding;
using ORV.Msgs.Ui;

namespace ORV.Tests.Stages;

/// <summary>What the castaway's hands do with a place that has been used, and when its yield is seen.</summary>
public sealed class HandiworkTests : StageTest
{
    private const int AMoment = 4;

    private readonly List<LootDroppedInScene> _icons;

    public HandiworkTests()
    {
        Rig.EntersStage(PalmShore);
        _icons = Rig.Record<LootDroppedInScene>();
    }

    private GameObject Castaway => Rig.Castaway();

    private Handiwork Hands => Castaway.RequireComponent<Handiwork>();

    private string? Motion =>
        Castaway.RequireComponent<CharacterCustomizationController>().BodyPartAnimators[0]!.GetCurrentState()?.Name;

    private int Carried => Rig.Models.Get<InventoryModel>().Items.Sum(stack => stack.Count);

    [Fact]
    public void APalmIsBookedAtThePressButLetsGoOnlyWhenSheShakesIt()
    {
        int before = Carried;
        Rig.World.Input.Tap(Player.WalksTo("poi_palm")!.Value);
        Rig.Step(AMoment);
        Assert.True(Carried > before);
        Assert.Empty(_icons);

        Rig.PlayUntil(() => _icons.Count > 0);

        Assert.Equal("Shake", Motion);
        Assert.True(Vector3.Distance(Hands.Place!.Position, Castaway.Transform.Position) < 1);
    }

    [Fact]
    public void AChestOpensUnderHerHands()
    {
        Rig.World.Input.Tap(Player.WalksTo(InAStage.Treasure)!.Value);
        Rig.Step(AMoment);
        Assert.False(Rig.Shows(ScreenType.LootMinigame));

        Rig.PlayUntil(() => Rig.Shows(ScreenType.LootMinigame));

        Assert.Equal("PickUp", Motion);
    }

    [Fact]
    public void AChestThatSheReachesForIsSeenThoughAnEnemyAttacks()
    {
        Rig.World.Input.Tap(Player.WalksTo(InAStage.Treasure)!.Value);
        Rig.Step(AMoment);

        Rig.IsAmbushedBy("enemy_crab");

        Rig.Taps(InAStage.Chest);
        Rig.Taps(InAStage.ChestsDone);
        Rig.Sees(InABattle.Start);
    }

    [Fact]
    public void WhoeverWalksOnSeesAllOfItAtOnceAndIsNotHeldUp()
    {
        var start = Castaway.Transform.Position;
        Rig.World.Input.Tap(Player.WalksTo("poi_palm")!.Value);
        Rig.Step(AMoment);

        Castaway.RequireComponent<PathfindingAgent>().GotoPosition(start.X, start.Z);
        Rig.Step(AMoment);

        Assert.NotEmpty(_icons);
        Assert.False(Hands.IsBusy);
        Assert.Equal("Move", Motion);
    }

    [Fact]
    public void OreIsStruckWithThePickaxeWhateverWeaponSheWears()
    {
        var vein = Rig.Get<InstantiationService>().InstantiatePrefab(
            Rig.World.Resources.Load<GameObject>("templates/places/poi_ironVein")!, Castaway.Transform.Position + Vector3.UnitX);
        var place = vein.RequireComponent<PlaceResponse>();
        bool hasLetGo = false;
        string weapon = Held();

        Hands.Use(place, place.Gesture!, () => place.WhenLetGo(() => hasLetGo = true));
        Rig.PlayUntil(() => hasLetGo);
        Assert.Equal("item_MATERIAL_Pickaxe", Held());

        Rig.PlayUntil(() => Motion == "Stand");
        Rig.Step();
        Assert.Equal(weapon, Held());

        string Held() => Castaway.GetComponentsInChildren<ModelRenderer>()
            .Single(held => held.Transform.Path.Contains("Hand")).Model!.Name;
    }
}
