/*
 * Ends a battle and lets a fallen player carry on. Setup has to run first, since the other methods
 * reach the fighters and the model through the manager it stores. CheckForBattleEnd then leads to
 * WinCombat or HandlePlayerDeath, while LoseCombat, Revive and CancelCombat can be called
 * directly. Victory and defeat share EndBattle, and the outcome itself is written by Decide, both
 * here and in the combat model. BattleEndInProgress is the latch between these paths: while it is
 * set, further checks return at once, and Revive releases it if the battle is still undecided.
 */
using ORV.SceneStates;

namespace ORV.Combat;

/// <summary>Decides when a battle is over, and carries out victory, defeat, revival and quitting.</summary>
/// <remarks>The screen that closes the battle finishes the job, through the <see cref="CombatPreparationService"/>.</remarks>
public sealed class CombatResultHandler
{
    private const string TrackingCategory = "Combat";

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly CombatPreparationService _preparationService = null!;
    [Inject] private readonly IslandMapState _islandMapState = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly ITrackingService _trackingService = null!;
    [Inject] private readonly StateMachine _stateMachine = null!;
    [Inject] private readonly StageResultState _resultState = null!;

    private CombatManager _manager = null!;

    /// <summary>
    /// Starts as Party and is changed only by Decide, so it says nothing about the outcome until
    /// BattleEnded is set in the model.
    /// </summary>
    public CombatFaction BattleWinner { get; private set; } = CombatFaction.Party;

    /// <summary>While it is set no action starts, and nobody else can win.</summary>
    public bool BattleEndInProgress { get; set; }

    private CombatModel Model => _manager.CombatModel;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    public void Setup(CombatManager manager) => _manager = manager;

    /// <summary>One blow can bring both: the victory comes first. A partner or a pet does not keep a battle going.</summary>
    public void CheckForBattleEnd()
    {
        if (BattleEndInProgress || _manager.IsPaused)
            return;

        // Enemies count only while they are alive and participating, so a list without any such
        // enemy, even an empty one, is a victory.
        if (!Model.Participants.Exists(fighter => fighter is { Faction: CombatFaction.Enemies, IsAliveAndParticipating: true }))
            WinCombat();

        // The latch is not asked again after a victory, so a player who fell to the same blow
        // still gets the death handling. A missing player counts as fallen.
        if (Model.PlayerParticipant is not { IsAliveAndParticipating: true })
            HandlePlayerDeath();
    }

    public void LoseCombat()
    {
        // Read before GiveUpStage resets the current stage, because the choice of screen below
        // still needs its definition.
        var stage = _stageService.GetCurrentStage();
        EndBattle(CombatFaction.Enemies);
        Track("lost");
        GiveUpStage();
        // HandlePlayerDeath sets this before it calls here and then loads the result state itself,
        // so a second screen must not be opened.
        if (Character.DeathTriggered)
            return;

        Character.DeathTriggered = true;
        // Without a current stage the pattern fails, and the game over screen is shown.
        if (stage?.Definition is { CoopOnly: true, ReviveEnabled: false })
            _stateMachine.LoadState(_resultState);
        else
            _uiService.Show(ScreenType.GameOver);
    }

    /// <summary>The battle goes on with the player restored, once the HUD has counted down.</summary>
    public void Revive()
    {
        FinishRunningAction();
        RestorePlayer();
        foreach (var figure in Model.Participants.Where(IsInArena).Select(participant => participant.ParticipantBehaviour))
        {
            figure.AnimationStateHandler.SetTrigger(CharacterAnimationStates.Idle);
            figure.PlayWin(playSound: false);
            figure.ResetToIdle();
        }

        // Whoever has fallen together with the last enemy only gets up: that battle is won, and must not be won again.
        if (Model.BattleEnded)
            return;

        // FinishRunningAction has set the latch; left set, it would keep the revived battle from
        // ever being decided.
        BattleEndInProgress = false;
        _messageBroker.Pub(new TimeManagerStartPause());
        _preparationService.ResetSpeed();
        Model.Pending.Clear();
        Model.EnemyPendingAction = false;
        (Model.DoomTimer, Model.DoomTimerDamageModifier) = (0, 1);
        ResetInitiative();
        _manager.UpdateAi();
        _messageBroker.Pub(Model);
        _messageBroker.Pub(new ReviveCooldownStarted());
    }

    /// <summary>
    /// Revive comes first to finish the running action and restore the player, but it may also
    /// reopen the battle. Decide therefore has to follow, to close it again as a defeat.
    /// </summary>
    public void CancelCombat()
    {
        Revive();
        Decide(CombatFaction.Enemies);
        _messageBroker.Pub(Model);
        GiveUpStage();
        _stageService.CloseCancelledVisit();
    }

    /// <summary>
    /// Health is not asked here, so a fallen fighter who still holds a place is included.
    /// </summary>
    private static bool IsInArena(CombatParticipant participant) =>
        participant.IsCurrentlyParticipating && participant.ParticipantBehaviour.Exists();

    private void HandlePlayerDeath()
    {
        // Set ahead of the guard, so the battle halts even if the death is already being handled
        // or there is no stage. Decide is not called here: outside coop-only stages BattleEnded
        // stays as it was, which is what allows Revive to resume the fight.
        BattleEndInProgress = true;
        if (Character.DeathTriggered || _stageService.GetCurrentStage() is not { } stage)
            return;

        Character.DeathTriggered = true;
        _stageService.NoteDeath(stage);
        if (stage.Definition.CoopOnly)
        {
            LoseCombat();
            _stateMachine.LoadState(_resultState);
        }
        else
        {
            _uiService.Show(ScreenType.GameOver);
        }
    }

    /// <summary>
    /// Unlike GiveUpStage, this leaves the current stage in place, and the defeated enemies are
    /// recorded on it.
    /// </summary>
    private void WinCombat()
    {
        EndBattle(CombatFaction.Party);
        _characterService.RemoveTemporaryDebuffs();
        if (Model.CoopParticipant is { } partner)
            _buffService.RemoveTemporaryBuffs(partner.Model, BalancingModel.BuffCategory.Debuff);
        _messageBroker.Pub(new KillEnemiesInCombat());
        _manager.CameraGuide.Position = _manager.PlayerCombatPositionPoint.Transform.Position;
        _preparationService.EndBattle(_manager.PreparationHelper.CleanUpAfterBattle, islandMapState: null);
        Track("won");
        _stageService.GetCurrentStage()?.DefeatedEnemies.AddRange(Model.FallenEnemies.Select(enemy => enemy.MonsterModel));
        _uiService.Hide(ScreenType.BattleHud);
        _uiService.Show(ScreenType.BattleEnd);
    }

    /// <summary>
    /// The figures in the arena get the same closing treatment whichever side has won.
    /// </summary>
    private void EndBattle(CombatFaction winner)
    {
        Decide(winner);
        _manager.AnimationStateHandler.AnimateCamera(CharacterAnimationStates.CameraEndAnimation);
        foreach (var figure in Model.Participants.Where(IsInArena).Select(participant => participant.ParticipantBehaviour))
        {
            figure.PlayWin(playSound: true);
            figure.ShedEffects();
            figure.ActiveBuffs = [];
        }

        _messageBroker.Pub(_modelCache.Get<PetStableModel>());
        _messageBroker.Pub(Model);
    }

    /// <summary>
    /// Sets state only; callers publish the model afterwards. For Enemies, Victory becomes false,
    /// BattleEnded true and InProgress false.
    /// </summary>
    private void Decide(CombatFaction winner)
    {
        (BattleWinner, BattleEndInProgress) = (winner, true);
        _preparationService.ResetSpeed();
        (Model.Victory, Model.BattleEnded, Model.InProgress) = (winner == CombatFaction.Party, true, false);
    }

    private void GiveUpStage()
    {
        _preparationService.EndBattle(_manager.PreparationHelper.CleanUpAfterBattle, _islandMapState);
        _stageService.CleanupAfterStageEnd();
        _stageService.ResetCurrentStage();
        _uiService.Hide(ScreenType.BattleHud);
    }

    /// <summary>Everybody is sent back to their place, so an attack that is under way would never report its end.</summary>
    private void FinishRunningAction()
    {
        // Set before the outstanding effects are applied, so that a check for the battle's end
        // made meanwhile does nothing.
        BattleEndInProgress = true;
        _manager.Playback.ApplyEffects();
        _manager.Playback.EndCurrentAction();
        _manager.AnimationStateHandler.ForgetAction();
    }

    private void RestorePlayer()
    {
        // Needs a player participant; without one the next line throws.
        var player = Model.PlayerParticipant!;
        _buffService.RemoveTemporaryBuffs(player.Model, BalancingModel.BuffCategory.All);
        // The maximum is read after the temporary buffs are removed, and health is set before
        // UpdateHp is called on the figure below.
        player.Health = player.Model.AttributeCurrent.MaxHitpoints;
        player.Stance.Clear(BalancingModel.BuffCategory.All);
        if (!Model.Participants.Contains(player))
            Model.Participants.Add(player);

        var figure = player.ParticipantBehaviour;
        figure.IsDead = false;
        figure.UpdateHp();
        figure.PlayClearBuffs();
        figure.PlayClearStances();
    }

    private void ResetInitiative()
    {
        // Zeroing everybody has to come first, or it would wipe the party's head start. If
        // perception times the multiplier gives 12, player, partner and pet each start at 12 and
        // the enemies at 0. Partner and pet use the player character's perception too, and absent
        // ones are skipped.
        Model.Participants.ForEach(participant => participant.Initiative = 0);
        float start = Character.AttributeCurrent.Perception * CharacterCombatParticipant.InitiativePerceptionMultiplier;
        foreach (var member in new[] { Model.CoopParticipant, Model.PetParticipant, Model.PlayerParticipant })
            member?.Initiative = start;

        Model.EnemyPartyInitiative = 0;
    }

    /// <summary>
    /// The event carries the name of the first participating enemy, or an empty text if there is
    /// none.
    /// </summary>
    private void Track(string outcome) => _trackingService.SendCustomEvent(
        TrackingCategory,
        outcome,
        _manager.PreparationHelper.ParticipatingEnemies.FirstOrDefault()?.ParticipantBehaviour.Name ?? "");
}
