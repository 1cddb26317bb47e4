/*
 * Gives each builder test its own running game, in which payloads are published on the broker and
 * results are read from models and services. The data set is sent in the constructor, before that
 * of a derived class runs, so later payloads can refer to its definitions. Time passes only when a
 * test calls Play or Skip. Dispose ends the game after the test.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace ORV.Tests.Model;

/// <summary>The real game with the small data set loaded, to which a test sends payloads as the server would.</summary>
public abstract class BuilderTests : IDisposable
{
    private const int ClockSamples = 5;

    /// <summary>
    /// DescribeModels compares just these, so a change to a model missing here goes unnoticed.
    /// </summary>
    private static readonly Type[] ServerFedModels =
    [
        typeof(BalancingModel), typeof(CharacterModel), typeof(CraftingModel), typeof(JourneyModel), typeof(IndicatorsModel),
        typeof(PetStableModel), typeof(InventoryModel), typeof(CampInventoryModel), typeof(CampModel), typeof(CurrencyModel),
        typeof(JobsModel), typeof(TradersModel), typeof(FriendErrandsCollectionModel), typeof(StageModel), typeof(QuestsModel),
        typeof(FarmingModel), typeof(InboxModel), typeof(FriendListModel), typeof(PaymentProductListModel),
        typeof(PlayerAccountListModel), typeof(LevelUpModel),
    ];

    private static readonly JsonSerializerOptions WholeGraph = new() { ReferenceHandler = ReferenceHandler.Preserve };

    /// <summary>
    /// NoScreens must stay bound as the UiService, since Shown casts to it.
    /// </summary>
    private readonly TestGame _game = new TestGame(container => container.Bind<UiService>().To<NoScreens>()).LoadConfiguration();

    protected BuilderTests() => Send(SmallDataSet.Profile());

    protected CharacterModel Player => Get<CharacterModel>();

    /// <summary>The server's time.</summary>
    protected long Now => Resolve<TimeManager>().GetCurrentServerTimeLong();

    /// <summary>The screens that were asked for.</summary>
    protected List<ScreenType> Shown => ((NoScreens)Resolve<UiService>()).Shown;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Changes the payload in place and returns the same object, not a copy.
    /// </summary>
    protected static T With<T>(T payload, Action<T> change)
    {
        change(payload);
        return payload;
    }

    protected void Send<T>(T payload) => _game.Broker.Pub(payload);

    protected T Get<T>() => _game.Models.Get<T>();

    protected T Resolve<T>()
        where T : class => _game.Get<T>();

    protected List<T> Record<T>() => _game.Record<T>();

    protected List<string> TakeErrors() => _game.TakeErrors();

    /// <summary>
    /// The cast drops a fraction of a frame, so slightly less time than asked for may pass.
    /// </summary>
    protected void Play(float seconds) => _game.Step((int)(seconds / TestGame.FrameSeconds));

    /// <summary>Moves the server's clock ahead, and plays until all that looks at it once a second has done so.</summary>
    protected void Skip(int seconds)
    {
        // Worked out once, so that all samples carry the same time.
        long later = Now + seconds;
        for (int sample = 0; sample < ClockSamples; sample++)
            Resolve<TimeManager>().UpdateServerTime(later);
        Play(seconds: 1.1f);
    }

    protected string DescribeModels() => JsonSerializer.Serialize(ServerFedModels.Select(_game.Models.Get).ToList(), WholeGraph);

    private sealed class NoScreens : UiService
    {
        public List<ScreenType> Shown { get; } = [];

        public override void Show(ScreenType screenType, object? viewData = null) => Shown.Add(screenType);
    }
}
