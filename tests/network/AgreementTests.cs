/*
 * Compares the client's own bookkeeping with the server's, and the client's list of endpoints with
 * what the server answers. The first test acts through services and requests, describes the state
 * as text, reloads character and inventory from the server and describes it again. Book sends one
 * request and checks its outcome, and Describe turns the models into comparable lines.
 */
using System.Net;

namespace ORV.Tests.Network;

/// <summary>What the client books by itself is, to the unit and the id, what the server has booked.</summary>
public class AgreementTests
{
    [Fact]
    public void AfterEatingCraftingAndClaimingAReloadChangesNothing()
    {
        using var session = new Session().Start();
        var backpack = session.Game.Models.Get<InventoryModel>();
        var characters = session.Game.Get<CharacterService>();
        string atStart = Describe(session);

        // The item is looked up anew for each use, as eating may change the backpack; the three
        // bananas are three separate uses.
        foreach (string type in (string[])["item_FOOD_GrilledFish", "item_FOOD_Banana", "item_FOOD_Banana", "item_FOOD_Banana"])
            characters.UseItem(backpack.Items.First(item => item.ItemDefinition.Type == type), backpack);
        foreach (var quest in (Proto.QuestType[])[Proto.QuestType.DAILY_EAT, Proto.QuestType.ACHIEVEMENT_KILL_ENEMIES])
            Book(session, RequestMapping.questClaim(new() { id = quest }));
        Book(session, RequestMapping.craftingCraft(new() { type = "recipe_Workbench_Rope" }));
        // Three lianas are taken from the client's backpack only. The comparison after the reload
        // holds only if the server took the same three for the rope.
        session.Game.Get<InventoryService>().RemoveItemFromInventory(
            session.Game.Models.Get<BalancingModel>().Items["item_MATERIAL_Liana"], backpack, 3);
        string booked = Describe(session);

        Book(session, RequestMapping.characterLoad());
        Book(session, RequestMapping.inventoryList());

        // Without this check the test would also pass if nothing had been booked at all.
        Assert.NotEqual(atStart, booked);
        Assert.Equal(booked, Describe(session));
    }

    [Fact]
    public async Task TheServerKnowsEveryEndpointOfTheClient()
    {
        using var session = new Session();
        using var http = new HttpClient();

        foreach (string path in RequestMapping.apiList.Values)
        {
            // The body is empty, so a refusal is fine here; only 404 means that the path is
            // unknown.
            using var answer = await http.PostAsync(session.ServerUrl + path, new ByteArrayContent([]));
            Assert.False(answer.StatusCode == HttpStatusCode.NotFound, path);
        }
    }

    private static void Book(Session session, NetworkRequest request)
    {
        // The list is filled by the callbacks, so it is read only after Settle. Exactly one true
        // means one success and no second call.
        var outcomes = session.Send(request);
        session.Settle();
        Assert.Equal([true], outcomes);
    }

    /// <summary>
    /// A string keeps the state of this moment, whatever happens to the models later. Item ids and
    /// the order of the lists are part of it.
    /// </summary>
    private static string Describe(Session session)
    {
        var character = session.Character;
        var attributes = character.AttributeCurrent;
        var backpack = session.Game.Models.Get<InventoryModel>();
        string[] lines =
        [
            $"{character.CurrentExperience} experience, {character.Premium} gems, {backpack.Size} slots",
            $"{attributes.Attack} attack, {attributes.Defense} defence, {character.Health}/{attributes.MaxHitpoints} health",
            .. character.Currencies.Select(currency => $"{currency.Amount} {currency.Definition.Type}"),
            .. backpack.Items.Select(item => $"{item.Id}: {item.Count} {item.ItemDefinition.Type}"),
        ];
        return string.Join('\n', lines);
    }
}
