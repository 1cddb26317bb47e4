namespace ORV.Tests.Accounts;

/// <summary>What the player does while the server is being asked is booked after its answer, which must not undo it.</summary>
public sealed class OvertakenFetchTests : IDisposable
{
    private readonly Rig _rig = new Rig().LogIn();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void ABowTakenOffWhileTheBackpackIsFetchedIsInTheBackpack()
    {
        var bow = _rig.Models.Get<CharacterModel>().Equipment[0];
        _rig.Line.IsHeld = true;
        _rig.Broker.Pub(RequestMapping.characterLoad());
        _rig.Broker.Pub(RequestMapping.inventoryList());

        _rig.Get<CharacterService>().UnequipItem(bow, _rig.Models.Get<InventoryModel>(), withSound: false);
        _rig.Line.IsHeld = false;
        _rig.Settle();

        Assert.Equal(["/character/load", "/inventory/list"], _rig.Line.Paths.TakeLast(2).Order());
        Assert.Contains(_rig.Models.Get<InventoryModel>().Items, item => item.Id == bow.Id);
        _rig.AssertAgreesWithServer();
    }
}
