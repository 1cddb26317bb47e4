using ORV.Combat;
using ORV.SceneStates;

namespace ORV.Views;

/// <summary>The player has fallen, in the stage or in a battle: they get up again for water, or end the journey.</summary>
public sealed class GameOverView : BaseView
{
    public Button ReviveButton = null!;
    public Button DieButton = null!;
    public Text DeathText = null!;
    public Text WatervalueText = null!;

    /// <summary>Gone while getting up is free: nobody knows water yet who falls in the first stage.</summary>
    public GameObject Cost = null!;
    public HeavyBlowAdvice Advice = null!;

    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly CombatPreparationService _combatPreparationService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly IslandMapState _islandMapState = null!;
    [Inject] private readonly StateMachine _stateMachine = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;

    private CombatResultHandler? Battle => _lookupService.GetCombatManager()?.RequireComponent<CombatManager>().ResultHandler;

    public override void OnScreenShow()
    {
        bool canRevive = _stageService.GetCurrentStageDefinition() is { ReviveEnabled: true };
        I10n("GameOver").Translate(ReviveButton, "Revive").Translate(DeathText, "DeathText").Translate(DieButton, "EndJourney");
        Subscribe<UiService>().BindButton(ReviveButton, Revive).BindButton(DieButton, EndJourney).Finish();

        // There is always one way on, also from a stage that may not be given up.
        ReviveButton.GameObject.SetActive(canRevive);
        DieButton.GameObject.SetActive(_stageService.IsCurrentStageCancelable() || !canRevive);
        int cost = GetReviveCosts();
        WatervalueText.Value = cost.ToString();
        Cost.SetActive(cost > 0);
        Advice.Show(Battle is null ? null : ModelCache.Get<CombatModel>());
    }

    private int GetReviveCosts() => _stageService.GetCurrentStage() is { } stage
        ? _balancingService.GetReviveCosts(ModelCache.Get<CharacterModel>(), stage)
        : 0;

    private void Revive()
    {
        if (!_currencyService.PayWithWater(GetReviveCosts()))
            return;

        UiService.Hide(ScreenType.GameOver);
        var battle = Battle;
        battle?.Revive();
        _characterService.Revive(inCombat: battle is not null);
    }

    private void EndJourney() => _stageService.WhenBackpackFits(Close);

    private void Close()
    {
        UiService.Hide(ScreenType.GameOver);
        if (Battle is { } battle)
        {
            battle.LoseCombat();
            _characterService.Die();
            _combatPreparationService.CleanUpAfterBattle(false);
            return;
        }

        // Or the map would offer the same visit again, which the server has closed.
        _stageService.CleanupAfterStageEnd();
        _stageService.ResetCurrentStage();
        _petService.FullHealEquippedPet();
        _stateMachine.LoadState(_islandMapState, clearStack: true);
        _characterService.Die();
    }
}
