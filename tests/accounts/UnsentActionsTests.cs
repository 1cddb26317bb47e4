/*
 * Checks that what the player has seen done, mostly sales from the backpack, reaches the server
 * once, in spite of a quit, a cut line, a failing gateway or a lost answer. Each test has its own
 * Rig, remembers a figure, acts, and compares that figure after a wait or restart. The line is cut
 * or given false answers before the action, since a sale might otherwise be booked at once.
 * Repeats of a request are told from new requests by their Id.
 */
namespace ORV.Tests.Accounts;

/// <summary>What has been shown as done is done, however the game ends.</summary>
public sealed class UnsentActionsTests : IDisposable
{
    private readonly Rig _rig = new Rig().Start();

    /// <summary>
    /// Looked up anew on each read, so that it can be used before and after a restart.
    /// </summary>
    private List<InventoryItemModel> Backpack => _rig.Models.Get<InventoryModel>().Items;

    private int Shells =>
        _rig.Models.Get<CharacterModel>().Currencies.Single(currency => currency.Definition.Type == "shells").Amount;

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void TheGameRunsOnUntilTheServerKnowsWhatWasDoneLast()
    {
        // Counts entries, not pieces: each sale takes the first entry away, so two sales leave
        // items - 2.
        int items = Backpack.Count;
        SellAnItem();
        SellAnItem();

        // Follows the sales without a frame in between, so the quit itself has to see to what is
        // still unsent.
        _rig.Quit().LogIn();

        Assert.Equal(items - 2, Backpack.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsDoneWithoutAConnectionIsBookedAtTheNextStart(bool restartsInTheApp)
    {
        int items = Backpack.Count;
        _rig.Line.IsCut = true;
        SellAnItem();
        SellAnItem();
        // Gives the sends time to fail on the cut line; the errors that this raises are expected
        // and taken away.
        _rig.Step(10);
        _rig.TakeErrors();

        if (restartsInTheApp)
            _rig.Get<SystemService>().RestartApp();
        else
            _rig.Quit().World.Scenes.Load(SystemService.SceneAppStart);
        // The new start spends its first ten seconds without a connection too, so it has to wait
        // with the sales still in hand.
        _rig.Rest(TimeSpan.FromSeconds(10));
        _rig.Line.IsCut = false;
        _rig.PlayUntil(() => _rig.BusyWith is null && _rig.Get<StateMachine>().CurrentState is not null);

        Assert.Equal(items - 2, Backpack.Count);
        _rig.AssertAgreesWithServer();
        // A repeat keeps its id. Two sales must therefore give two distinct ids, however often
        // each was sent; a third would mean that a sale was issued anew.
        Assert.Equal(2, _rig.Line.Requests.Where(it => it.Path == "/inventory/dispose").DistinctBy(it => it.Id).Count());
    }

    [Fact]
    public void WhatAPerkHasBroughtWithoutAConnectionIsBookedAtTheNextStart()
    {
        _rig.Cheat("pet_rank_up", ("type", "pet_monkey"));
        _rig.Cheat("pet_rank_up", ("type", "pet_monkey"));
        var pets = _rig.Get<PetService>();
        pets.EquipPet(pets.GetAllPets().Single(pet => pet.Type == "pet_monkey"), notifyBackend: true);
        // Books the pet and its equipping before the line is cut, so that only the sales and what
        // they bring remain unsent.
        _rig.Settle();
        _rig.Line.IsCut = true;
        while (Backpack.Count > 0)
            SellAnItem();
        // Read after the last sale, so it is the client's own total with the perk's share in it,
        // which must still stand after the restart.
        int shells = Shells;
        _rig.Step(10);
        _rig.TakeErrors();

        _rig.Quit();
        _rig.Line.IsCut = false;
        _rig.Start();

        Assert.Equal((0, shells), (Backpack.Count, Shells));
    }

    /// <summary>
    /// A single 503 is overcome by a repeat within the two minutes, so the count is items - 1 at
    /// once. Ten outlast them: the backpack shows all items again, and the sale is booked only by
    /// the start after.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(10, false)]
    public void WhatFindsNoServerBehindTheGatewayGoesAgainOrWaitsForTheStartAfter(int times, bool isBookedAtOnce)
    {
        int items = Backpack.Count;
        _rig.Line.IsCut = true;
        SellAnItem();
        _rig.Step(10);
        _rig.Quit().World.Scenes.Load(SystemService.SceneAppStart);
        _rig.Line.IsCut = false;
        _rig.Line.Replace("/inventory/dispose", _ => new HttpResponse(503, "No server", null), times);
        _rig.Rest(TimeSpan.FromMinutes(2));
        _rig.Settle().TakeErrors();
        Assert.Equal(isBookedAtOnce ? items - 1 : items, Backpack.Count);

        _rig.Quit().LogIn();

        Assert.Equal(items - 1, Backpack.Count);
        _rig.AssertAgreesWithServer();
    }

    [Theory]
    [InlineData(502, false)]
    [InlineData(503, false)]
    [InlineData(504, true)]
    public void WhatAGatewayTurnsAwayGoesAgainUntilItIsBookedOnce(int status, bool reachesTheServer)
    {
        int items = Backpack.Count;
        _rig.Line.Replace("/inventory/dispose", request =>
        {
            if (reachesTheServer)
                _rig.Line.Forward(request);
            return new HttpResponse(status, "No server", null);
        }, times: 2);
        SellAnItem();
        SellAnItem();
        _rig.Settle();

        var sent = _rig.Line.Requests.Where(request => request.Path == "/inventory/dispose").Select(request => request.Id);
        // The two refusals both fall on the first sale, which is sent three times, and the second
        // sale goes once. Had the second overtaken it, the refusals would be shared and the counts
        // would be 2 and 2. With 504 the server has seen the first sale three times and must still
        // book it once.
        Assert.Equal([3, 1], sent.CountBy(id => id).Select(count => count.Value));
        Assert.Equal(items - 2, Backpack.Count);
        _rig.AssertAgreesWithServer();
    }

    /// <summary>
    /// One empty 200 or one 500 is final and the sale is undone, whereas a 503 has to last through
    /// the whole wait before the client gives up.
    /// </summary>
    [Theory]
    [InlineData(200, 1)]
    [InlineData(500, 1)]
    [InlineData(503, int.MaxValue)]
    public void WhatFindsNoServerForLongIsTakenBackWhenTheServerReturns(int status, int times)
    {
        int items = Backpack.Count;
        _rig.Line.Replace("/inventory/dispose", _ => new HttpResponse(status, "No server", null), times);
        SellAnItem();
        _rig.Rest(TimeSpan.FromMinutes(3));
        _rig.Settle().TakeErrors();

        // The first request that reaches the server again; by the time it has settled, the client
        // must show the item once more.
        _rig.Send(RequestMapping.featureFlagsList());
        _rig.Settle();

        Assert.Equal(items, Backpack.Count);
        _rig.AssertAgreesWithServer();
    }

    [Fact]
    public void ARequestWhoseAnswerWasLostIsNotBookedAgainAtTheNextStart()
    {
        int gems = _rig.Models.Get<CharacterModel>().Premium;
        _rig.Line.LoseAnswer("/cheat/execute");
        _rig.Broker.Pub(RequestMapping.cheatExecute(new()
        {
            type = "premium_add",
            parameters = { new Proto.CheatParam { key = "amount", value = "7" } },
        }));
        _rig.Step(10);

        _rig.Quit().Start();

        // The request is sent once in each run, yet the gems rise once: from 100, say, to 107 and
        // not to 114.
        Assert.Equal(2, _rig.Line.Paths.Count(path => path == "/cheat/execute"));
        Assert.Equal(gems + 7, _rig.Models.Get<CharacterModel>().Premium);
    }

    /// <summary>
    /// Sells the first entry, so the backpack must not be empty.
    /// </summary>
    private void SellAnItem() => _rig.Get<TraderService>().SellItem(Backpack[0], autoSell: false);
}
