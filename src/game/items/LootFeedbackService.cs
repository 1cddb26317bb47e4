using ORV.Helpers;
using ORV.Msgs.Ui;
using LootType = ORV.Views.LootItem.LootTypeEnum;

namespace ORV.Services;

/// <summary>Shows gains as flying icons: the more was gained, the more icons. The gains are booked elsewhere.</summary>
public class LootFeedbackService : IInitializable
{
    private const int ExpPerSpawnedIcon = 12;
    private const int PremiumPerSpawnedIcon = 8;
    private const int ShellsPerSpawnedIcon = 5;
    private const int WaterPerSpawnedIcon = 5;
    private const int MysteryKeysPerSpawnedIcon = 2;
    private const int MaxSpawnedIcons = 15;
    private const int MaxPurseIcons = 10;

    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly AudioService _audioService = null!;

    /// <summary>Each with the point that the player has clicked for it.</summary>
    private readonly Queue<Vector3?> _announcedLoots = [];

    private PlaceResponse? _source;
    private float _maxLootItemAnimationTime;

    private AttributeResourceLink? Icons => _links.GetAttributeResourceLink();

    /// <summary>Asked anew each time: it comes and goes with the game states.</summary>
    private SpriteLayerView? Layer => _uiService.IsLoaded(ScreenType.SpriteLayer)
        ? _uiService.GetLoadedBaseView<SpriteLayerView>(ScreenType.SpriteLayer)
        : null;

    private ObjectPool? Pool => Layer?.LootItemPool;

    private static Vector3? ClickedPoint =>
        World.Current.Input is { TouchCount: > 0 } input ? new Vector3(input.GetTouch(0).Position, 0) : null;

    public virtual void Initialize()
    {
        _messageBroker.Sub<LootReceivedMessage>(OnLootReceived);

        // The loot of a refused claim never comes, and the next to come was not announced.
        _messageBroker.Sub<RequestRefused>(_ => _announcedLoots.Clear());
    }

    /// <summary>What is gained during the call is seen to come from there, as soon as the place lets go of it.</summary>
    public void ShowGainsFrom(PlaceResponse place, Action gain)
    {
        _source = place;
        try
        {
            gain();
        }
        finally
        {
            _source = null;
        }
    }

    /// <summary>At once, unless it is gained at a place that has yet to let go of it.</summary>
    public void WhenSeen(Action show)
    {
        if (_source.OrNull() is { } place)
            place.WhenLetGo(show);
        else
            show();
    }

    public virtual void SpawnExp(int experience) => Spawn(Experience(experience));

    public virtual void SpawnPremium(int premium) => Spawn(Premium(premium));

    /// <summary>For the first link to the friends network.</summary>
    public void SpawnConnectionGift(int premium)
    {
        SpawnPremium(premium);
        Tell(Premium(premium) with { Told = premium });
    }

    public virtual void SpawnShells(int shells) => Spawn(Shells(shells));

    public virtual void SpawnCoopCoins(int coins) => Spawn(CoopCoins(coins));

    public virtual void SpawnKnowledge(Proto.KnowledgeType type, int amount) => Spawn(Knowledge(type, amount));

    public virtual void SpawnPetShards(int amount, string currencyType) =>
        Spawn(new(_links.Get<CurrencyResourceLink>(currencyType)?.CurrencyIcon, amount, LootType.PetShard));

    public virtual void SpawnLootFeedback(InventoryItemModel item, Action? done = null) => SpawnLootFeedback([item], done);

    /// <summary>Item after item; <paramref name="done"/> runs when the last icon has arrived.</summary>
    public virtual void SpawnLootFeedback(List<InventoryItemModel> items, Action? done = null) =>
        Spawn(items, FindSource(), done);

    /// <summary>
    /// What the player claims or buys with a click pops out there. It also sounds: often no figure is there to receive it.
    /// </summary>
    public void ShowClaimed(List<InventoryItemModel> items) => ShowClaimed(items, ClickedPoint);

    /// <summary>Loot from the server flies only when a click has announced it.</summary>
    public void SpawnLootFeedbackForNextRecievedLoot() => _announcedLoots.Enqueue(ClickedPoint);

    public void ReleasePool() => Pool.OrNull()?.ReleaseChildren();

    public static Proto.KnowledgeType GetKnowledgeType(LootType kind)
    {
        foreach (var knowledge in Enum.GetValues<Proto.KnowledgeType>())
        {
            if (GetLootType(knowledge) == kind)
                return knowledge;
        }

        LoggingService.LogError($"Failed LootTypeEnum to KnowledgeType conversion: No respective knowledge type for {kind}");
        return Proto.KnowledgeType.ANCIENT;
    }

    private void OnLootReceived(LootReceivedMessage message)
    {
        if (_announcedLoots.TryDequeue(out var clicked))
            ShowClaimed(message.Loot, clicked);
    }

    private void ShowClaimed(List<InventoryItemModel> items, Vector3? clicked)
    {
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.XPIndicator);
        Spawn(items, () => clicked, done: null);
    }

    /// <summary>On the screen, where the camera shows it when an icon pops out.</summary>
    private Func<Vector3?> FindSource()
    {
        var place = _source.OrNull()?.Transform;
        return () => place.Exists() ? place.World.Rendering.MainCamera?.WorldToScreenPoint(place.Position) : null;
    }

    private void Spawn(Batch batch)
    {
        var source = FindSource();
        WhenSeen(() => _coroutineProvider.StartCoroutine(SpawnIcons(batch, source)));
    }

    private void Spawn(List<InventoryItemModel> items, Func<Vector3?> source, Action? done)
    {
        var batches = items.SelectMany(BatchesOf).ToList();
        WhenSeen(() => _coroutineProvider.StartCoroutine(SpawnInTurn(batches, source, done)));
    }

    private IEnumerator<Wait> SpawnInTurn(List<Batch> batches, Func<Vector3?> source, Action? done)
    {
        foreach (var batch in batches)
        {
            Tell(batch);
            yield return Wait.For(SpawnIcons(batch, source));
        }

        yield return Wait.RealSeconds(_maxLootItemAnimationTime);
        var lastKind = batches.FindLast(batch => batch.Kind != LootType.InventoryItem).Kind;
        _messageBroker.Pub(new LootItemsReachedTargetEvent(lastKind));
        done?.Invoke();
    }

    /// <summary>Says where that is kept which no one finds in the backpack.</summary>
    private void Tell(Batch batch)
    {
        if (batch.Told > 0)
            Layer?.TellOfLoot(batch.Icon, batch.Told, _localizationService.GetTranslation($"LootNote.{batch.Kind}"));
    }

    private IEnumerator<Wait> SpawnIcons(Batch batch, Func<Vector3?> source)
    {
        _maxLootItemAnimationTime = 0;
        for (int left = Math.Clamp(batch.Count, 1, MaxSpawnedIcons); left > 0; left--)
        {
            yield return Wait.EndOfFrame;
            if (Pool is not { GameObject.ActiveInHierarchy: true } pool)
                yield break;

            var icon = pool.AcquirePooled().RequireComponent<LootItem>();
            icon.Init(batch.Icon, batch.Kind, pool, source());
            _maxLootItemAnimationTime = MathF.Max(_maxLootItemAnimationTime, icon.GetTotalAnimationTime());
        }
    }

    private IEnumerable<Batch> BatchesOf(InventoryItemModel item) => item.ItemDefinition switch
    {
        { AutoConsume: false } => [new(SpriteOf(item), item.Count, LootType.InventoryItem)],
        { Premium: > 0 and var premium } => [Premium(premium)],
        { Experience: > 0 and var experience } => [Experience(_characterService.GetModifiedExperience(experience))],
        { MysteryKeys: > 0 and var keys } =>
            [new(SpriteOf(item), keys / MysteryKeysPerSpawnedIcon, LootType.MysteryKey, keys * Math.Max(1, item.Count))],
        { Knowledge: var known } when known.HasValue() => [Knowledge(known.GetKnowledgeType(), known.GetAmount())],
        { Water: > 0 and var water } => [Water(SpriteOf(item), water)],
        _ => PurseBatchesOf(item),
    };

    private IEnumerable<Batch> PurseBatchesOf(InventoryItemModel item)
    {
        foreach (var reward in item.ItemDefinition.PurseReward)
        {
            var link = _links.Get<CurrencyResourceLink>(reward.type ?? "");
            int won = reward.amount * Math.Max(1, item.Count);
            int kept = CountKept(won, reward, item.AutoConsumedCount);
            if (link?.Currency == CurrencyResourceLink.CurrencyType.CoopCoins && item.Count > 0)
                yield return CoopCoins(Math.Min(MaxPurseIcons, item.Count)) with { Told = kept };
            else if (link?.Currency == CurrencyResourceLink.CurrencyType.PetShard)
                yield return new(link.CurrencyIcon, Math.Min(MaxPurseIcons, reward.amount), LootType.PetShard, kept);
            else if (link?.Currency == CurrencyResourceLink.CurrencyType.Shells)
                yield return Shells(won) with { Told = kept };
        }
    }

    /// <summary>What does not fit is sold at once, and no note may say that it is kept.</summary>
    /// <param name="booked">Units that are in the purse already: some loot is shown before it is booked, some after.</param>
    private int CountKept(int won, Proto.Currency reward, int booked)
    {
        if (_currencyService.GetCurrency(reward.type ?? "") is not { Definition: var limit } held || !limit.HasStackLimit())
            return won;

        int room = limit.MaxStack - (limit.Limited ? held.Collected : held.Amount);
        return Math.Clamp(room + reward.amount * booked, 0, won);
    }

    private Sprite? SpriteOf(InventoryItemModel item) => _inventoryService.GetSpriteForItemDefinition(item.ItemDefinition);

    private Batch Experience(int amount) => new(Icons?.ExpIcon, amount / ExpPerSpawnedIcon, LootType.Exp);

    private Batch Premium(int amount) => new(Icons?.GemsIcon, amount / PremiumPerSpawnedIcon, LootType.Premium);

    private Batch Shells(int amount) => new(Icons?.ShellsIcon, amount / ShellsPerSpawnedIcon, LootType.Shells);

    private Batch CoopCoins(int amount) => new(Icons?.CoopCoinsIcon, amount, LootType.CoopCoins);

    private static Batch Water(Sprite? icon, int amount) => new(icon, amount / WaterPerSpawnedIcon, LootType.Water);

    private Batch Knowledge(Proto.KnowledgeType type, int amount) =>
        new(_links.Get<KnowledgeResourceLink>(type.ToString())?.Icon, amount, GetLootType(type));

    private static LootType GetLootType(Proto.KnowledgeType knowledge) => knowledge switch
    {
        Proto.KnowledgeType.ANIMAL => LootType.KnowledgeAnimal,
        Proto.KnowledgeType.PLANT => LootType.KnowledgePlant,
        Proto.KnowledgeType.ANCIENT => LootType.KnowledgeAncient,
        Proto.KnowledgeType.TECHNOLOGY => LootType.KnowledgeTechnology,
        Proto.KnowledgeType.ELEMENTAL => LootType.KnowledgeElemental,
        _ => throw new ArgumentOutOfRangeException(nameof(knowledge), knowledge, null),
    };

    /// <param name="Count">Icons.</param>
    /// <param name="Told">The amount of which a note tells; 0 if there is none.</param>
    private readonly record struct Batch(Sprite? Icon, int Count, LootType Kind, int Told = 0);
}
