using ORV.Notification;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Keeps all that the player can spend, pays with it, and lets water come back with the server's clock.</summary>
public class CurrencyService
{
    private ModelCache _modelCache = null!;
    private ORVMessageBroker _messageBroker = null!;
    private UiService _uiService = null!;
    private NotificationScheduler _notificationScheduler = null!;
    private TimeManager _timeManager = null!;

    /// <summary>When the water will be full according to the reminder that was left with the device; 0 for no reminder.</summary>
    private long? _remindedFullAt;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();
    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();
    private WaterState Water => new(Character.Water, Character.WaterLastUpdate);

    [Inject]
    public void AfterInject(
        ModelCache modelCache,
        ORVMessageBroker messageBroker,
        UiService uiService,
        NotificationScheduler notificationScheduler,
        TimeManager timeManager,
        UpdateManager updateManager)
    {
        _modelCache = modelCache;
        _messageBroker = messageBroker;
        _uiService = uiService;
        _notificationScheduler = notificationScheduler;
        _timeManager = timeManager;
        messageBroker.Sub<CharacterModel>(OnCharacterChanged);
        messageBroker.Sub<SettingsConfigurationModel>(OnSettingsChanged);
        updateManager.Subscribe(_ => RefillWater(), TriggerType.OncePerFrameRealTime);
    }

    public virtual int GetWaterLimit() =>
        WaterRules.GetLimit(Balancing, _modelCache.Get<CurrencyModel>().BuildingWaterLimitIncrease);

    /// <summary>Seconds until the next unit; may be 0 or less.</summary>
    public int GetRemainingWaterRefillTime() =>
        WaterRules.GetSecondsUntilNextUnit(Water, _timeManager.GetCurrentServerTimeLong(), Balancing.WaterRechargeInterval);

    /// <summary>Opens the water popup when there is too little.</summary>
    public virtual bool PayWithWater(int amount)
    {
        if (Character.Water < amount)
        {
            _uiService.Show(ScreenType.WaterPopup);
            return false;
        }

        Character.Water -= amount;
        Publish();
        return true;
    }

    public void AddWater(int amount)
    {
        Character.Water = Math.Max(Character.Water, Math.Min(Character.Water + amount, GetWaterLimit()));
        Publish();
    }

    /// <summary>Undoes a payment; unlike a gift, it may bring the water above the limit again.</summary>
    public void RefundWater(int amount)
    {
        Character.Water += amount;
        Publish();
    }

    public int GetNextWaterRefillCost() => PriceRules.GetWaterRefillCost(Balancing, Character.PremiumWaterRefills);

    /// <summary>Only asks the server, whose answer brings the water; the caller has paid.</summary>
    public void BuyPremiumWater() => _messageBroker.Pub(RequestMapping.characterBuyRefillWater());

    public int GetPremium() => Character.Premium;

    public bool HasSufficientPremium(int amount) => Character.Premium >= amount;

    /// <summary>Opens a popup when there is too little.</summary>
    public bool HasEnoughPremium(int amount)
    {
        if (!HasSufficientPremium(amount))
            _uiService.Show(ScreenType.NotEnoughPremiumPopup);
        return HasSufficientPremium(amount);
    }

    /// <inheritdoc cref="HasEnoughPremium"/>
    public virtual bool PayWithPremium(int amount)
    {
        if (!HasEnoughPremium(amount))
            return false;

        AddPremium(-amount);
        return true;
    }

    public void AddPremium(int amount)
    {
        Character.Premium += amount;
        Publish();
    }

    public bool HasSufficientMysteryKeys(int amount) => Character.MysteryKeys >= amount;

    public virtual bool PayWithMysteryKeys(int amount)
    {
        if (!HasSufficientMysteryKeys(amount))
            return false;

        AddMysteryKeys(-amount);
        return true;
    }

    public void AddMysteryKeys(int amount)
    {
        Character.MysteryKeys += amount;
        Publish();
    }

    /// <summary>The player's balance, which is opened at the first question; null for a type that the data set lacks.</summary>
    public CharacterModel.Currency? GetCurrency(string type)
    {
        foreach (var held in Character.Currencies)
        {
            if (held.Definition.Type == type)
                return held;
        }

        if (!Balancing.Currencies.TryGetValue(type, out var definition))
            return null;

        var opened = new CharacterModel.Currency { Definition = definition };
        Character.Currencies.Add(opened);
        return opened;
    }

    public virtual int GetCurrencyValue(string type) => GetCurrency(type)?.Amount ?? 0;

    public bool HasSufficientCurrency(string type, int amount) => GetCurrencyValue(type) >= amount;

    public bool HasStackLimit(string type) => GetCurrency(type)?.Definition.HasStackLimit() == true;

    public int GetStackLimit(string type) => GetCurrency(type)?.Definition.MaxStack ?? 0;

    public bool IsCurrencyLimitReached(CharacterModel.Currency currency) => CurrencyRules.IsLimitReached(currency);

    public bool IsCurrencyMaxStackReached(CharacterModel.Currency currency) => CurrencyRules.IsMaxStackReached(currency);

    public virtual bool PayWithCurrency(string type, int amount)
    {
        if (GetCurrency(type) is not { } currency || currency.Amount < amount)
            return false;

        currency.Amount -= amount;
        Publish();
        return true;
    }

    /// <inheritdoc cref="CurrencyRules.Add"/>
    public bool AddCurrency(string type, int amount)
    {
        if (GetCurrency(type) is not { } currency || CurrencyRules.IsLimitReached(currency))
            return false;

        bool hasRoomLeft = CurrencyRules.Add(currency, amount);
        Publish();
        return hasRoomLeft;
    }

    /// <summary>Adds every reward; true when at least one of them met no limit.</summary>
    public bool AddCurrencies(List<ItemDefinition.CurrencyReward> rewards)
    {
        bool didAnyFit = false;
        foreach (var reward in rewards)
            didAnyFit |= AddCurrency(reward.Currency.Type, reward.Amount);
        return didAnyFit;
    }

    /// <inheritdoc cref="AddCurrencies(List{ItemDefinition.CurrencyReward})"/>
    public bool AddCurrencies(List<Proto.Currency>? currencies)
    {
        bool didAnyFit = false;
        foreach (var currency in currencies ?? [])
            didAnyFit |= AddCurrency(currency.type ?? "", currency.amount);
        return didAnyFit;
    }

    public int GetNextItemSlotCost() => PriceRules.GetInventorySlotCost(Balancing, _modelCache.Get<InventoryModel>().SlotsBought);

    public void TryUnlockAdditionalSlot()
    {
        if (!PayWithPremium(GetNextItemSlotCost()))
            return;

        var inventory = _modelCache.Get<InventoryModel>();
        inventory.SlotsBought++;
        inventory.Size++;
        _messageBroker.Pub(inventory);
        _messageBroker.Pub(RequestMapping.inventoryBuySlot());
    }

    /// <summary>A reminder costs a saved file and the character is published often, so only a new time is passed on.</summary>
    public void UpdateLocalNotification()
    {
        long now = _timeManager.GetCurrentServerTimeLong();
        int delay = WaterRules.GetSecondsUntilFull(Water, now, Balancing.WaterRechargeInterval, GetWaterLimit());
        long fullAt = delay < 1 ? 0 : now + delay;
        if (fullAt == _remindedFullAt)
            return;

        _remindedFullAt = fullAt;
        if (delay < 1)
            _notificationScheduler.Cancel(GameNotifications.WaterRefilledId);
        else
            _notificationScheduler.Reschedule(GameNotifications.WaterRefilled(delay));
    }

    private void Publish() => _messageBroker.Pub(Character);

    private void OnCharacterChanged(CharacterModel character)
    {
        RefillWater();
        UpdateLocalNotification();
    }

    /// <summary>Switching reminders off has taken ours back, and switching them on does not bring it again.</summary>
    private void OnSettingsChanged(SettingsConfigurationModel settings)
    {
        _remindedFullAt = null;
        UpdateLocalNotification();
    }

    private void RefillWater()
    {
        var before = Water;
        long now = _timeManager.GetCurrentServerTimeLong();
        var after = WaterRules.Refill(before, now, Balancing.WaterRechargeInterval, GetWaterLimit());
        (Character.Water, Character.WaterLastUpdate) = after;
        if (after.Amount != before.Amount)
            Publish();
    }
}
