using ORV.Objectives.Events;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Runs the buffs and injuries of everybody, and the player's hunger.</summary>
/// <remarks>
/// Timed buffs count game time and live on the client only; persistent ones count stages and come from the server.
/// </remarks>
public class BuffService
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly PlayerHunger _hunger = null!;
    [Inject] private readonly HealthOverTime _healthOverTime = null!;

    private readonly ActiveBuffModel _model = new();

    /// <summary>What a meal has mended when the last stage ended.</summary>
    public int HealedByMeal { get; private set; }

    private CharacterModel Player => _modelCache.Get<CharacterModel>();

    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    [Inject]
    public void AfterInject(UpdateManager updateManager)
    {
        _modelCache.Set(_model);
        updateManager.Subscribe(UpdateBuffs, TriggerType.OncePer200MsGameTime);
        _messageBroker.Sub<BalancingModel>(_ => _hunger.InitHunger(Player));
        _messageBroker.Sub<ItemUsedEvent>(CureWithUsedItem);
    }

    /// <summary>Takes the player's buffs over after the server has sent the character anew.</summary>
    public void InitBuffInfo(CharacterModel character)
    {
        // The server's sum of modifiers holds the persistent buffs, but it knows nothing of the timed ones.
        foreach (var buff in character.CombatBuffs.Values)
            AttributeRules.SetModifier(character, character.AttributeModifier.Add(buff.BuffDef.Modifier));
        _hunger.InitHunger(character);

        var persistent = character.StageBuffs;
        character.StageBuffs = [];
        GetBuffs(character).RemoveAll(buff => buff is StageBuffModel);
        foreach (var buff in persistent.Values)
            AddOrReplaceBuff(character, buff.BuffDef, publishUpdate: false, buff, updateModifier: false);

        _model.IsInitialized = true;
        ActivateNonPersistentBuffs();
        UpdateBuffs(0);
    }

    /// <summary>The live list, or an empty one.</summary>
    public virtual List<BuffModel> GetBuffs(IBuffableEntity entity) => _model.ActiveBuffEntityMap.GetValueOrDefault(entity) ?? [];

    public virtual bool IsBuffActive(IBuffableEntity entity, BuffDefinition definition) =>
        entity.StageBuffs.ContainsKey(definition.Type) || entity.CombatBuffs.ContainsKey(definition.Type);

    /// <summary>For what befalls somebody in a stage: the server is told of a persistent buff of the player.</summary>
    public virtual void ObtainBuff(IBuffableEntity entity, BuffDefinition? definition)
    {
        AddOrReplaceBuff(entity, definition);
        if (entity is CharacterModel && definition is { Persistent: true })
            _messageBroker.Pub(RequestMapping.buffReceive(new() { type = definition.Type }));
    }

    /// <summary>A buff that is running already is only refreshed; a food buff drives out the one before.</summary>
    public virtual void AddOrReplaceBuff(
        IBuffableEntity entity,
        BuffDefinition? definition,
        bool publishUpdate = true,
        BuffModel? existing = null,
        bool updateModifier = true)
    {
        if (definition is null)
            return;

        var buff = existing ?? CreateBuff(definition);
        if (definition.IsFoodBuff)
            MakeRoomForFood(entity, publishUpdate);

        if (TryRefresh(entity, buff))
        {
            if (publishUpdate && entity is BaseCharacterModel)
                Publish(entity);
            return;
        }

        Store(entity, buff);
        if (updateModifier)
            _attributeService.ApplyModifier(entity, definition.Modifier, publishUpdate);
    }

    public void RemoveBuffAndPublish(IBuffableEntity entity, BuffModel buff)
    {
        RemoveBuff(entity, buff, publishUpdate: true);
        Publish(entity);
    }

    /// <summary>Uses up the item that cures the buff, if the inventory has one.</summary>
    public virtual void RemoveBuffWithItem(IBuffableEntity entity, BuffModel buff, InventoryModel inventory)
    {
        if (_inventoryService.GetItem(buff.BuffDef.RemoveItem, inventory) is not { } cure)
            return;

        RemoveBuffAndPublish(entity, buff);
        _characterService.UseItem(cure, inventory);
    }

    public virtual void RemoveBuffWithPremium(BuffModel buff)
    {
        if (!buff.BuffDef.IsDebuff())
        {
            LoggingService.LogError("Cannot remove buffs, only debuffs");
        }
        else if (IsBuffActive(Player, buff.BuffDef) && _currencyService.PayWithPremium(buff.BuffDef.PremiumCosts))
        {
            RemoveBuffAndPublish(Player, buff);
            _messageBroker.Pub(RequestMapping.buffBuyRemove(new() { type = buff.BuffDef.Type }));
        }
    }

    public virtual void RemoveTemporaryBuffs(IBuffableEntity entity, BuffCategory category)
    {
        foreach (var buff in entity.CombatBuffs.Values.ToList())
        {
            if (category == BuffCategory.All || buff.BuffDef.Category == category)
                RemoveBuff(entity, buff, publishUpdate: true);
        }

        Publish(entity);
    }

    /// <summary>A fresh start: no hunger, and no passing ailments.</summary>
    public void Refresh(CharacterModel character)
    {
        ResetHunger(character);
        RemoveTemporaryBuffs(character, BuffCategory.Debuff);
    }

    /// <summary>Counts the stage that the player enters against each persistent buff.</summary>
    public virtual void DecreaseStageBuffCounters()
    {
        foreach (var buff in Player.StageBuffs.Values)
        {
            buff.RemainingStages--;
            if (buff.BuffDef.IsDebuff())
                buff.RemainingStages = _characterService.TryApplyPerk(PerkType.InjuryRecovery, buff.RemainingStages);
            else if (buff.BuffDef.IsFoodBuff)
                buff.RemainingStages = _characterService.TryApplyPerk(PerkType.FoodBuffDuration, buff.RemainingStages);
        }

        Publish(Player);
    }

    public virtual void RemoveExpiredStageBuffs()
    {
        foreach (var buff in Player.StageBuffs.Values.Where(buff => buff.RemainingStages < 1).ToList())
        {
            // Meanwhile it may have been renewed as the follow-up of another.
            if (buff.RemainingStages < 1)
                Expire(Player, buff);
        }

        Publish(Player);
    }

    /// <summary>A player who was well fed comes back from a stage at full health.</summary>
    public virtual void ProcessBuffsAfterStage()
    {
        // Whoever falls while the screen fades has got away, if only just.
        int health = Player.Health = Math.Max(1, Player.Health);
        if (HasFoodBuff(Player))
            _characterService.RestoreHealth();
        HealedByMeal = Player.Health - health;
        RemoveExpiredStageBuffs();
    }

    public virtual bool IsNonPersisBuffCounterActive() => _model.NonPersistentBuffsRunning;

    public virtual void ActivateNonPersistentBuffs() => SetTimedBuffsRunning(true);

    public virtual void DeactivateNonPersistentBuffs() => SetTimedBuffsRunning(false);

    public bool BuffsBlinking() => _model.IsBlinking;

    public virtual void SetBuffsBlinking(bool isBlinking)
    {
        _model.IsBlinking = isBlinking;
        _messageBroker.Pub(_model);
    }

    public virtual void ActivateHunger(bool reset)
    {
        _model.IsHungerActive = true;
        _messageBroker.Pub(_model);
        if (reset)
            ResetHunger();
    }

    public virtual void DeactivateHunger()
    {
        _model.IsHungerActive = false;
        _messageBroker.Pub(_model);
    }

    /// <summary>The player suffers if it is full, and otherwise stops suffering.</summary>
    public void SetHunger(float hunger) => _hunger.SetHunger(Player, hunger);

    public void ResetHunger() => ResetHunger(Player);

    public virtual void ResetHunger(CharacterModel character) => _hunger.ResetHunger(character);

    public void StartSuffering(CharacterModel character) => _hunger.StartSuffering(character);

    public void StopSuffering(CharacterModel character) => _hunger.StopSuffering(character);

    public bool HasFoodBuff(CharacterModel character) => FindFoodBuff(character) is not null;

    public CombatBuffModel? FindSufferingBuff(CharacterModel character) =>
        character.CombatBuffs.GetValueOrDefault(CharacterModel.HungerData.SufferingBuffType);

    internal static StageBuffModel? FindFoodBuff(IBuffableEntity entity) =>
        entity.StageBuffs.Values.FirstOrDefault(buff => buff.BuffDef.IsFoodBuff);

    /// <summary>Goes by the buff's type: the caller's object may be from before the last payload.</summary>
    internal void RemoveBuff(IBuffableEntity entity, BuffModel buff, bool publishUpdate)
    {
        var definition = buff.BuffDef;
        if (!entity.StageBuffs.Remove(definition.Type) && !entity.CombatBuffs.Remove(definition.Type))
            return;

        _attributeService.RemoveModifier(entity, definition.Modifier, publishUpdate);
        if (GetBuffs(entity).RemoveAll(running => running.BuffDef.Type == definition.Type) > 0)
            _messageBroker.Pub(_model);

        if (entity is not CharacterModel player)
            return;
        if (definition.IsFoodBuff)
            _hunger.RemoveFoodStatus(player);
        if (definition.Type == CharacterModel.HungerData.SufferingBuffType)
            _hunger.StopSuffering(player);
    }

    private void UpdateBuffs(float seconds)
    {
        if (!_model.IsInitialized)
            return;

        var map = _model.ActiveBuffEntityMap;
        for (int i = 0; i < map.Count; i++)
        {
            var (entity, buffs) = map.GetAt(i);
            if (_model.NonPersistentBuffsRunning)
                CountDown(entity, buffs, seconds);
            if (buffs.Count > 0)
            {
                _healthOverTime.UpdateHotValues(entity, buffs, _model, seconds);
                continue;
            }

            map.RemoveAt(i--);
            _messageBroker.Pub(_model);
        }

        if (_model is { IsHungerActive: true, NonPersistentBuffsRunning: true })
            _hunger.UpdateHunger(Player, seconds);
    }

    /// <summary>Walks from the end: buffs leave the list meanwhile, and a follow-up that joins it is not counted yet.</summary>
    private void CountDown(IBuffableEntity entity, List<BuffModel> buffs, float seconds)
    {
        for (int i = buffs.Count - 1; i >= 0; i = Math.Min(i, buffs.Count) - 1)
        {
            if (buffs[i] is not CombatBuffModel buff)
                continue;

            buff.RemainingMiliseconds -= seconds * 1000.0;
            if (buff.RemainingMiliseconds <= 0)
                Expire(entity, buff);
        }
    }

    private void MakeRoomForFood(IBuffableEntity entity, bool publishUpdate)
    {
        if (FindFoodBuff(entity) is { } previous)
            RemoveBuff(entity, previous, publishUpdate);
        if (entity is CharacterModel player)
            ResetHunger(player);
    }

    private void SetTimedBuffsRunning(bool areRunning)
    {
        _model.NonPersistentBuffsRunning = areRunning;
        _messageBroker.Pub(_model);
    }

    private static BuffModel CreateBuff(BuffDefinition definition) => definition.Persistent
        ? new StageBuffModel { BuffDef = definition, RemainingStages = definition.Duration }
        : new CombatBuffModel { BuffDef = definition, RemainingMiliseconds = definition.Duration * 1000.0 };

    private static bool TryRefresh(IBuffableEntity entity, BuffModel buff)
    {
        if (buff is StageBuffModel persistent && entity.StageBuffs.TryGetValue(buff.BuffDef.Type, out var counted))
            counted.RemainingStages = persistent.RemainingStages;
        else if (buff is CombatBuffModel timed && entity.CombatBuffs.TryGetValue(buff.BuffDef.Type, out var running))
            running.RemainingMiliseconds = timed.RemainingMiliseconds;
        else
            return false;
        return true;
    }

    private void Store(IBuffableEntity entity, BuffModel buff)
    {
        if (buff is StageBuffModel persistent)
            entity.StageBuffs[buff.BuffDef.Type] = persistent;
        else
            entity.CombatBuffs[buff.BuffDef.Type] = (CombatBuffModel)buff;

        _model.ActiveBuffEntityMap.TryAdd(entity, []);
        _model.ActiveBuffEntityMap[entity].Add(buff);
        _messageBroker.Pub(_model);
        if (buff is StageBuffModel { BuffDef.IsFoodBuff: true } && entity is CharacterModel player)
            _hunger.SetFoodStatus(player, buff.BuffDef);
    }

    private void Expire(IBuffableEntity entity, BuffModel buff)
    {
        RemoveBuff(entity, buff, publishUpdate: true);
        if (buff.BuffDef.FollowUp.Length == 0)
            Publish(entity);
        else
            AddOrReplaceBuff(entity, Balancing.GetBuff(buff.BuffDef.FollowUp));
    }

    private void CureWithUsedItem(ItemUsedEvent used)
    {
        string cure = used.Item.ItemDefinition.Type;
        foreach (var buff in Player.StageBuffs.Values.Where(buff => buff.BuffDef.RemoveItem == cure).ToList())
            RemoveBuffAndPublish(Player, buff);
    }

    /// <summary>Subscribers ask for an exact type, so each kind of entity goes out under its own.</summary>
    private void Publish(IBuffableEntity entity)
    {
        if (entity is CharacterModel player)
            _messageBroker.Pub(player);
        else if (entity is CoopPartnerModel partner)
            _messageBroker.Pub(partner);
        else
            _messageBroker.Pub(entity);
    }

    /// <summary>Who has which buffs running, and which of the clocks behind them run.</summary>
    public sealed class ActiveBuffModel : IModel
    {
        public OrderedDictionary<IBuffableEntity, List<BuffModel>> ActiveBuffEntityMap { get; } = [];
        public IReadOnlyList<IBuffableEntity> EntitiesWithActiveBuffs => ActiveBuffEntityMap.Keys;
        public bool NonPersistentBuffsRunning { get; set; }

        /// <summary>The player's buffs have come from the server; nothing counts before.</summary>
        public bool IsInitialized { get; set; }
        public bool IsHungerActive { get; set; } = true;
        public bool IsBlinking { get; set; }
    }
}
