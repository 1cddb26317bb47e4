using ORV.Models;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;
using ORV.Views;

namespace Bench;

/// <summary>
/// Builds, crafts, hires, shops and claims at random, over many midnights. At even seeds answers get lost on the way, at odd
/// ones the server refuses; after each round client and server must agree, and no error line may come but of refusals.
/// </summary>
/// <remarks><c>WILD_SEED</c> is the first seed and <c>WILD_GAMES</c> the number of games.</remarks>
internal sealed class SpendingSpree : IBenchmark
{
    private const int RoundsOfAGame = 5;
    private const int MovesOfARound = 80;
    private const int MostTriesToGetFree = 300;

    /// <summary>What the client books ahead or waits for, with a code with which the server may refuse it.</summary>
    private static readonly (string Path, string Code)[] Deals =
    [
        ("/camp/upgrade", "building/upgrade/insufficient_resources"), ("/job/start", "job/start/worker_is_busy"),
        ("/job/buyFinish", "job/finish/not_started"), ("/job/collect", "job/collect/not_finished"),
        ("/crafting/craft", "tavrin/craft/insufficient_resources"), ("/crafting/reroll", "item/not_found"),
        ("/errandtrader/buy", "trader/buy/offer_expired"), ("/errandtrader/refresh", "premium/buy/cant_afford"),
        ("/inbox/claimAndDelete", "message/claim/already_claimed"), ("/friend/remove", "friend/add/maximum_reached"),
        ("/character/claimDailyLogin", "tavrin/dailylogin/already_claimed"),
        ("/paymentProduct/buyMysteryChest", "premium/buy/cant_afford"),
    ];

    private readonly List<string> _deeds = [];
    private Random _random = null!;
    private Rig _rig = null!;

    public string Name => "spree";

    public bool Run()
    {
        int failures = 0;
        foreach (int seed in Enumerable.Range(Setting.Read("WILD_SEED", 1), Setting.Read("WILD_GAMES", 10)))
        {
            try
            {
                PlayGame(seed);
            }
            catch (Exception failure)
            {
                failures++;
                Console.WriteLine($"Seed {seed}: {failure.Message}\n  after {string.Join(" / ", _deeds.TakeLast(40))}");
            }
        }

        Console.WriteLine($"{failures} games failed");
        return failures == 0;
    }

    private void PlayGame(int seed)
    {
        _deeds.Clear();
        _random = new Random(seed);
        using var rig = _rig = new Rig(new RigSettings { Seed = seed });
        for (int round = 0; round < RoundsOfAGame; round++)
        {
            rig.Start();
            if (round == 0)
                Stock();

            GetFree();
            if (_random.Next(2) == 0)
                rig.EntersCamp();
            for (int move = 0; move < MovesOfARound; move++)
                Move();

            GetFree();
            rig.AssertAgreesWithServer();
            rig.Kill().Jump(TimeSpan.FromHours(_random.Next(30)));
        }
    }

    private void Stock()
    {
        _rig.Cheat("premium_add", ("amount", 5000));
        foreach (string material in (string[])["Bamboo", "Plank", "Rope", "Nails", "IronIngot", "Brick"])
            _rig.Cheat("item_add", ("itemDefinition", $"item_MATERIAL_{material}"), ("amount", 8));
    }

    private void Move()
    {
        switch (_random.Next(100))
        {
            case < 72:
                ClickAButton();
                break;
            case < 88:
                OpenSomething();
                break;
            case < 92:
                _rig.Copes();
                break;
            case < 95 when _rig.BusyWith is null:
                // An answer that is under way meanwhile would tell the client a wrong hour until five more have come.
                SetClock();
                break;
            case < 95:
                break;
            default:
                SpoilADeal();
                break;
        }

        _rig.Step(_random.Next(2) == 0 ? _random.Next(4) : _random.Next(90));
        bool isRefused = _deeds.Exists(deed => deed.StartsWith("refuse", StringComparison.Ordinal));
        if (_rig.TakeErrors().FirstOrDefault(error => !isRefused || error.Contains("Exception")) is { } first)
            throw new InvalidOperationException(first);
    }

    /// <summary>
    /// In a stage it goes forward only: the game makes up for a clock that was set back once the stage is over, and until then
    /// client and server may count different water.
    /// </summary>
    private void SetClock()
    {
        int minutes = _random.Next(_rig.Get<StageService>().IsExploring ? 0 : -200, 400);
        Did($"jump {minutes}");
        _rig.Jump(TimeSpan.FromMinutes(minutes));

        // The game looks at the clock once a second, and a click may lead into a stage before.
        if (minutes < 0)
            _rig.Rest(TimeSpan.FromSeconds(2));
    }

    /// <summary>A refusal after a lost answer would be a lie: the server has booked it.</summary>
    private void SpoilADeal()
    {
        var (path, code) = Deals[_random.Next(Deals.Length)];
        bool isLost = _rig.Seed % 2 == 0;
        Did($"{(isLost ? "lose" : "refuse")} {path}");
        if (isLost)
            _rig.Line.LoseAnswer(path);
        else
            _rig.Line.Refuse(path, code);
    }

    private void OpenSomething()
    {
        var ui = _rig.Get<UiService>();
        if (_rig.BusyWith is not null || ui.IsAnyScreenOrPopupOpen())
            return;

        (ScreenType Type, object? Data)[] doors =
        [
            (ScreenType.PaymentShop, PaymentShopView.ShopTab.Premium),
            (ScreenType.PaymentShop, PaymentShopView.ShopTab.SpecialOffer),
            (ScreenType.PaymentShop, PaymentShopView.ShopTab.Subscriptions), (ScreenType.MysteryChestShop, null),
            (ScreenType.FriendErrands, null), (ScreenType.Inbox, null), (ScreenType.Friendslist, null), (ScreenType.Trader, null),
            (ScreenType.PetOverview, null), (ScreenType.WaterPopup, null),
            (ScreenType.JobsOverview, null), (ScreenType.WorkbenchCraftingView, null), (ScreenType.CampfireCraftingView, null),
            (ScreenType.Questlog, QuestLogView.SelectedTab.DailyRewards), (ScreenType.Storage, null),
            .. _rig.Models.Get<BalancingModel>().Buildings.Values.Select(building => (ScreenType.BuildPopup, (object?)building)),
        ];
        var (type, data) = doors[_random.Next(doors.Length)];
        Did($"open {type}");
        ui.Show(type, data);
    }

    /// <summary>Nothing in the settings, which are no business.</summary>
    private void ClickAButton() => _rig.ClicksOneOf(
        _rig.ButtonsInReach().FindAll(button => !button.Transform.Path.Contains("/Settings/")), _random, oneInSo: 5, Did);

    /// <summary>What greets the player on the map comes one by one, with pauses.</summary>
    private void GetFree()
    {
        for (int calm = 0, tries = 0; calm < 5; calm++)
        {
            for (; _rig.Copes(); tries++)
            {
                if (tries == MostTriesToGetFree)
                {
                    var open = ScreenTypeExtension.Values.Where(_rig.Shows);
                    throw new InvalidOperationException($"There is no way on. Open: {string.Join(", ", open)}.");
                }

                if (_rig.ButtonsInReach().Find(IsWayOn) is { } next)
                    _rig.Clicks(next);
                _rig.Step(10);
            }

            _rig.Rest(TimeSpan.FromSeconds(3));
        }

        _rig.TakeErrors();
    }

    /// <summary>After a lost answer the game may wait until the player has it connect again.</summary>
    private static bool IsWayOn(Button button) =>
        button.Name is "claim_btn" or "next_btn" || button.Transform.Path.Contains("/Connect/");

    private void Did(string deed) => _deeds.Add(deed);
}
