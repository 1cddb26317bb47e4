using ORV.Models.Embedded;
using Xunit.Abstractions;

namespace ORV.Tests.Items;

/// <summary>
/// A restless player taps at random through the screens about items and pets, on a bad line, with hours between the taps.
/// Nothing may be lost or doubled.
/// ITEM_SERIES in the environment asks for that many seeds.
/// </summary>
public sealed class SeriesTests(ITestOutputHelper output)
{
    private const int Rounds = 4;
    private const int TapsInRound = 150;
    private const string UnknownCode = "series/unheard_of";

    /// <summary>
    /// A refusal is logged by its code; one may bring on others, for what was built on the refused action. A line that stays
    /// dead for more than a minute is logged too.
    /// </summary>
    private const string ErrorCode = @"(^|\s)[a-z_]+(/[a-z_]+)+$|reached max cooldown";

    /// <summary>The requests that change what the player has, each with a reason for which the server may refuse it.</summary>
    private static readonly Dictionary<string, string> Refusals = new()
    {
        ["/inventory/use"] = "item/use/cant_be_used",
        ["/inventory/unequip"] = "equipped/unequip/item_not_found",
        ["/inventory/dispose"] = "item/dispose/not_trashable",
        ["/inventory/repair"] = "item/repair/not_a_repair_item",
        ["/inventory/buyRepair"] = "item/repair/not_broken",
        ["/inventory/buySlot"] = "premium/buy/cant_afford",
        ["/trader/buy"] = "trader/buy/offer_expired",
        ["/trader/unlock"] = "trader/unlock/slot_id_already_unlocked",
        ["/trader/refresh"] = UnknownCode,
        ["/crafting/craft"] = "tavrin/craft/recipe_not_unlocked",
        ["/pet/feed"] = "item/not_found",
        ["/pet/feedFree"] = "item/not_found/no_free_use_left",
        ["/pet/summon"] = "premium/buy/cant_afford",
        ["/pet/upgrade"] = "premium/buy/cant_afford",
        ["/character/buyKnowledge"] = "premium/buy/cant_afford",
    };

    /// <summary>Where the player would leave the items behind.</summary>
    private static readonly string[] Shunned = ["gems", "water", "trade_all_btn"];

    private static readonly ScreenType[] Tapped =
    [
        ScreenType.Inventory, ScreenType.ItemDetailPopup, ScreenType.RepairItemPopup, ScreenType.Trader, ScreenType.Confirmation,
        ScreenType.InventoryWarningPopup, ScreenType.BuffOverwritePopup, ScreenType.PetOverview, ScreenType.PetFeed,
        ScreenType.SummonPet, ScreenType.PetRankUp, ScreenType.KnowledgeShopScreen, ScreenType.Connect, ScreenType.UnhandledError,
    ];

    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("ITEM_SERIES"), out int count) ? count : 2)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void ClientAndServerAgreeInTheEnd(int seed)
    {
        using var rig = new Rig(new RigSettings { Seed = seed });
        var random = new Random(seed);

        // The answer to a cheat replaces the models and would hide a difference, so each round is checked before the next.
        for (int round = 0; round < Rounds; round++)
        {
            Supply(round == 0 ? rig.LogIn() : rig, random);
            for (int tap = 0; tap < TapsInRound; tap++)
            {
                if (random.Next(20) == 0)
                    Disturb(rig, random);
                TapSomething(rig, random);
                rig.Step(random.Next(2) == 0 ? 1 : random.Next(12), 0.05f);
            }

            Recover(rig);
            string[] attributes = AttributesOf(rig);
            rig.AssertAgreesWithServer();
            Assert.Equal(AttributesOf(rig), attributes);
        }

        output.WriteLine(string.Join(", ", rig.Line.Paths.CountBy(path => path).Select(sent => $"{sent.Key} {sent.Value}")));
        Assert.True(rig.Line.Paths.Count(Refusals.ContainsKey) > 10, "The series has hardly done anything.");
    }

    private static string[] AttributesOf(Rig rig) =>
    [
        $"room for {rig.Models.Get<InventoryModel>().Size}",
        .. Enum.GetValues<ModifierType>()
            .Select(type => $"{type} {rig.Models.Get<CharacterModel>().AttributeCurrent.Get(type):0.000}"),
    ];

    private static void Supply(Rig rig, Random random)
    {
        var kinds = rig.Models.Get<BalancingModel>().Items.Values.Where(kind => !kind.AutoConsume).ToArray();
        foreach (var kind in random.GetItems(kinds, 5))
            rig.Cheat("item_add", ("itemDefinition", kind.Type), ("amount", random.Next(1, kind.MaxStackSize * 2)));
        foreach (var pet in rig.Models.Get<BalancingModel>().PetDefinitions.Values)
            rig.Cheat("currency_add", ("type", pet.ShardCurrency), ("amount", random.Next(1, 15)));

        if (random.Next(2) == 0)
            rig.Cheat("premium_add", ("amount", 150));
        rig.Kill().Start();
    }

    private static void Disturb(Rig rig, Random random)
    {
        var (path, code) = Refusals.ElementAt(random.Next(Refusals.Count));
        switch (random.Next(10))
        {
            case 0 or 8:
                // No server refuses the repetition of what it has booked.
                rig.Line.Replace(path, request => rig.Line.Requests.Count(sent => sent.Id == request.Id) > 1
                    ? rig.Line.Forward(request)
                    : Line.Envelope(new() { error = code }));
                break;
            case 1 or 2:
                rig.Line.LoseAnswer(path);
                break;
            case 3:
                rig.Line.IsCut = true;
                break;
            case 4:
                rig.Line.IsHeld = true;
                break;
            case 9:
                rig.Jump(TimeSpan.FromMinutes(random.Next(600)));
                break;
            default:
                (rig.Line.IsCut, rig.Line.IsHeld) = (false, false);
                break;
        }
    }

    /// <summary>Mends the line and waits for all answers; an unknown refusal ends in a restart.</summary>
    private static void Recover(Rig rig)
    {
        (rig.Line.IsCut, rig.Line.IsHeld) = (false, false);
        rig.Rest(TimeSpan.FromSeconds(8));
        rig.PlayUntil(() => rig.BusyWith is null, maxFrames: 60 * 300);
        RestartIfRefused(rig);
    }

    private static void RestartIfRefused(Rig rig)
    {
        var errors = rig.TakeErrors();
        Assert.All(errors, error => Assert.Matches(ErrorCode, error));
        if (!errors.Exists(error => error.EndsWith(UnknownCode)))
            return;

        (rig.Line.IsCut, rig.Line.IsHeld) = (false, false);
        rig.Taps(Element.Widget("UnhandledError", "reload_btn"));
        rig.Step(10);
        rig.Sees(OnTheMap.Water);
    }

    private static void TapSomething(Rig rig, Random random)
    {
        RestartIfRefused(rig);
        var ui = rig.Get<UiService>();
        var top = ui.GetActivePopupType() is not ScreenType.None and var popup ? popup : ui.GetActiveScreenType();
        if (ui.HasLoadingElements())
            return;

        if (top == ScreenType.None)
        {
            Open(rig, random);
        }
        else if (!Tapped.Contains(top))
        {
            ui.Hide(top);
        }
        else
        {
            var buttons = ui.GetLoadedUiLayout(top)!.GetComponentsInChildren<Button>().FindAll(it => !Shunned.Contains(it.Name));
            if (buttons.Count == 0)
                return;

            // Tiles are preferred, but not so much that their number drowns all other buttons.
            var kinds = buttons.GroupBy(button => button.Name).Select(kind => kind.ToArray());
            var weighted = kinds.SelectMany(kind => Enumerable.Repeat(kind, kind.Length > 5 ? 9 : 1)).ToArray();
            var button = random.GetItems(random.GetItems(weighted, 1)[0], 1)[0];
            rig.World.Input.Tap(button.RectTransform.ScreenRect.Center);
            rig.Step(2);
        }
    }

    private static void Open(Rig rig, Random random)
    {
        var recipes = rig.Models.Get<CraftingModel>().Recipes.Values.ToArray();
        var (screen, data) = random.Next(11) switch
        {
            0 or 1 => (ScreenType.Trader, null),
            2 or 3 => (ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(random.GetItems(recipes, 1)[0])),
            4 => (ScreenType.InventoryWarningPopup, null),
            5 or 6 => (ScreenType.PetOverview, null),
            7 => (ScreenType.KnowledgeShopScreen, null),
            _ => (ScreenType.Inventory, (object?)null),
        };
        rig.Get<UiService>().Show(screen, data);
    }
}
