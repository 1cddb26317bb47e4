using ORV.Controller;
using ORV.Objectives.Events;

namespace ORV.Services;

/// <summary>What hurts the player's character outside battles, its death, and how it gets up again.</summary>
internal sealed class PlayerLife
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly GameObjectLookupService _gameObjectLookupService = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    [Inject]
    public void AfterInject() => _messageBroker.Sub<CharacterModel>(OnCharacterModelUpdate);

    public void ReceiveDamage(int damage)
    {
        Character.Health -= damage;
        _messageBroker.Pub(Character);
        _messageBroker.Pub(new PlayerReceivedDamageEvent());
    }

    public void Die()
    {
        // An injury that is over with the stage goes first, or she would lack what it has cost.
        _buffService.RemoveExpiredStageBuffs();
        _buffService.Refresh(Character);
        RestoreHealth();
        _attributeService.RecalculateCharacterModifiers();
        _messageBroker.Pub(Character);
        _messageBroker.Pub(RequestMapping.mapDie());
    }

    public void Revive()
    {
        RestoreHealth();
        ResetDeathStatus();
        _buffService.Refresh(Character);
        SetSleeping(false);
        _messageBroker.Pub(Character);
        _messageBroker.Pub(RequestMapping.mapRevive());
    }

    public void RestoreHealth() => Character.Health = Character.AttributeCurrent.MaxHitpoints;

    public void ResetDeathStatus() => Character.DeathTriggered = false;

    /// <summary>Notices a death in a stage. In one for two without revival, a battle sees to it itself.</summary>
    private void OnCharacterModelUpdate(CharacterModel character)
    {
        if (character.IsAlive || character.DeathTriggered || !_gameObjectLookupService.GetPlayer().Exists())
            return;

        // Nobody dies of a blow that has not landed; the battle notices when it has.
        if (_modelCache.Get<CombatModel>().IsBlowUnderWay)
            return;

        bool isFarming = _modelCache.Get<FarmingModel>().CurrentState != FarmingModel.FarmingState.Idle;
        if (isFarming || _stageService.GetCurrentStage() is not { } stage)
            return;

        SetSleeping(true);
        if (stage.Definition is { CoopOnly: true, ReviveEnabled: false }
            && _gameObjectLookupService.GetCombatManager() is { ActiveSelf: true })
        {
            return;
        }

        character.DeathTriggered = true;
        _stageService.NoteDeath(stage);
        _uiService.Show(ScreenType.GameOver);
    }

    private void SetSleeping(bool sleeping) =>
        _gameObjectLookupService.GetPlayer()?.GetComponentInChildren<CharacterCustomizationController>(includeInactive: true)
            ?.SetSleepingState(sleeping);
}
