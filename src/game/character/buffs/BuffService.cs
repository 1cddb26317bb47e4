using ORV.Managers;
using ORV.Messaging;
using ORV.Models;
using ORV.Objectives.Events;
using ORV.Rules;
using ORV.UI;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Runs the buffs and injuries of everybody, and the player's hunger.</summary>
/// <remarks>
/// Timed buffs count game time and live on the client only; persistent ones count stages and come from the server.
/// </remarks>
public partial class BuffService
{
    private readonly ActiveBuffModel _model = new();

    private ORVMessageBroker _messageBroker = null!;
    private ModelCache _modelCache = null!;
    private AttributeService _attributeService = null!;
    private CharacterService _characterService = null!;
    private TutorialService _tutorialService = null!;
    private UiService _uiService = null!;

    private CharacterModel Player => _modelCache.Get<CharacterModel>();
    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    [Inject]
    public void AfterInject(
        ORVMessageBroker messageBroker,
        ModelCache modelCache,
        UpdateManager updateManager,
        AttributeService attributeService,
        CharacterService characterService,
        TutorialService tutorialService,
        UiService uiService)
    {
        _messageBroker = messageBroker;
        _modelCache = modelCache;
        _attributeService = attributeService;
        _characterService = characterService;
        _tutorialService = tutorialService;
        _uiService = uiService;

        modelCache.Set(_model);
        updateManager.Subscribe(UpdateBuffs, TriggerType.OncePer200MsGameTime);
        messageBroker.Sub<BalancingModel>(_ => InitHunger(Player));
        messageBroker.Sub<ItemUsedEvent>(CureWithUsedItem);
    }

    /// <summary>Takes the player's buffs over after the server has sent the character anew.</summary>
    public void InitBuffInfo(CharacterModel character)
    {
        // The server's sum of modifiers holds the persistent buffs, but it knows nothing of the timed ones.
        foreach (var buff in character.CombatBuffs.Values)
            AttributeRules.SetModifier(character, character.AttributeModifier.Add(buff.BuffDef.Modifier));
        InitHunger(character);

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

    /// <summary>A buff that is running already is only refreshed; a food buff drives out the one before.</summary>
    public virtual void AddOrReplaceBuff(
        IBuffableEntity entity, BuffDefinition definition, bool publishUpdate, BuffModel? existing, bool updateModifier)
    {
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

    public virtual void RemoveTemporaryBuffs(IBuffableEntity entity, BuffCategory category)
    {
        foreach (var buff in entity.CombatBuffs.Values.ToList())
        {
            if (category == BuffCategory.All || buff.BuffDef.Category == category)
                RemoveBuff(entity, buff, publishUpdate: true);
        }

        Publish(entity);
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
            Expire(Player, buff);
        Publish(Player);
    }

    /// <summary>A player who was well fed comes back from a stage at full health.</summary>
    public virtual void ProcessBuffsAfterStage()
    {
        if (HasFoodBuff(Player))
            _characterService.RestoreHealth();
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
            SetFoodStatus(player, buff.BuffDef);
    }

    private void RemoveBuff(IBuffableEntity entity, BuffModel buff, bool publishUpdate)
    {
        var definition = buff.BuffDef;
        entity.StageBuffs.Remove(definition.Type);
        entity.CombatBuffs.Remove(definition.Type);
        _attributeService.RemoveModifier(entity, definition.Modifier, publishUpdate);
        if (GetBuffs(entity).Remove(buff))
            _messageBroker.Pub(_model);

        if (entity is not CharacterModel player)
            return;
        if (definition.IsFoodBuff)
            SetFoodStatus(player, null);
        if (definition.Type == CharacterModel.HungerData.SufferingBuffType)
            player.Hunger.IsSuffering = false;
    }

    private void Expire(IBuffableEntity entity, BuffModel buff)
    {
        RemoveBuff(entity, buff, publishUpdate: true);
        if (buff.BuffDef.FollowUp.Length == 0)
            Publish(entity);
        else
            AddOrReplaceBuff(entity, Balancing.GetBuff(buff.BuffDef.FollowUp), publishUpdate: true, null, updateModifier: true);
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
