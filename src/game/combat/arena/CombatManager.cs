namespace ORV.Combat;

/// <summary>Runs one battle from the moment when its object is switched on: fills initiative and starts each action.</summary>
/// <remarks>All its points are siblings. An entry point becomes the holder of its fighter, and is what walks.</remarks>
public class CombatManager : Component
{
    /// <summary>Seconds between two looks of the watchdog, and the age at which it ends an action.</summary>
    public const float ActionWaitTime = 6;

    public GameObject[] EnemyEntrySpawnPoints = [];
    public GameObject[] EnemyCombatPositionPoints = [];
    public GameObject PlayerEntrySpawnPoint = null!;
    public GameObject CoopEntrySpawnPoint = null!;
    public GameObject PetEntrySpawnPoint = null!;
    public GameObject PlayerCombatPositionPoint = null!;
    public GameObject CoopCombatPositionPoint = null!;
    public GameObject PetCombatPositionPoint = null!;
    public Camera CombatCamera = null!;
    public Transform CameraGuide = null!;
    public float CameraShakeMagnitude = 0.03f;
    public float CameraShakeDuration = 0.07f;
    public GameObject ParticipantHudContainer = null!;
    public GameObject ParticipantStatusContainerTemplatePrefab = null!;

    [Inject] private readonly CombatService _combatService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly RandomService _randomService = null!;
    [Inject] private readonly UpdateManager _updateManager = null!;
    [Inject] private readonly UiService _uiService = null!;

    private readonly Subscriptions _subscriptions = new();
    private IEnemyGroupAi? _enemyAi;
    private int _countedEnemies;
    private float _tickModifier;
    private float _actionAge;

    [Transient] public CombatAnimationStateHandler AnimationStateHandler { get; } = new();

    [Transient] public CombatParticipantPreparationHelper PreparationHelper { get; } = new();

    [Transient] public CombatResultHandler ResultHandler { get; } = new();

    [Transient] public CombatConfigurationModel Config { get; private set; } = null!;

    [Transient] public bool IsInitialized { get; private set; }

    /// <summary>Follows the game's clock; a script may hold the battle by itself.</summary>
    [Transient] public bool IsPaused { get; set; }

    /// <summary>A script gives a newcomer time to choose: no enemy gains initiative, and the doom timer rests.</summary>
    [Transient] public bool DoEnemiesWait { get; set; }

    public CombatModel CombatModel => _modelCache.Get<CombatModel>();

    public bool IsQuicktime => Playback.IsQuicktime;

    public bool PendingActions => _combatService.HasPendingActions();

    public bool CombatEnding => ResultHandler.BattleEndInProgress;

    internal ActionPlayback Playback { get; } = new();

    internal Reinforcements Reinforcements { get; } = new();

    internal BattleCameraMoves CameraMoves { get; } = new();

    private HealthBars HealthBars { get; } = new();

    private bool CanUpdate => !IsPaused && CombatModel.ParticipantsEntering == 0;

    [Inject]
    public void AfterInject()
    {
        _lookupService.AddCombatManager(GameObject);
        object[] helpers =
            [AnimationStateHandler, PreparationHelper, ResultHandler, Playback, Reinforcements, CameraMoves, HealthBars];
        Array.ForEach(helpers, _instantiationService.ResolveObjectDependencies);
        GameObject.SetActive(false);
        IsInitialized = true;
    }

    public IEnumerator<Wait> WaitForBattleHud()
    {
        while (!_uiService.IsVisible(ScreenType.BattleHud))
            yield return Wait.NextFrame;
    }

    /// <summary>Each dead enemy that stands before the first living one lowers the count, again after every death.</summary>
    internal void SelectNextEnemy()
    {
        foreach (var enemy in PreparationHelper.ParticipatingEnemies)
        {
            if (!enemy.ParticipantBehaviour.IsDead)
            {
                // Whoever still stands stays the player's choice.
                CombatModel.Select(CombatModel.SelectedTarget is { IsAliveAndParticipating: true } chosen ? chosen : enemy);
                _messageBroker.Pub(CombatModel);
                break;
            }

            enemy.ParticipantBehaviour.MarkDeselected();
            _countedEnemies--;
        }

        UpdateTickModifier();
    }

    internal void UpdateAi() => _enemyAi?.UpdateAi();

    /// <summary>Poison fells without a blow, and the HUD has to hear of that too: the fallen lose their buttons.</summary>
    internal void ReplaceFallenTarget()
    {
        if (CombatModel.SelectedTarget is not { IsAliveAndParticipating: true })
            CombatModel.Select(PreparationHelper.ParticipatingEnemies.Find(enemy => enemy.IsAliveAndParticipating));

        _messageBroker.Pub(CombatModel);
    }

    protected override void Enabled()
    {
        if (!IsInitialized)
            return;

        Config = _modelCache.Get<CombatConfigurationModel>();
        AnimationStateHandler.Setup(this);
        PreparationHelper.Setup(this);
        ResultHandler.Setup(this);
        Playback.Setup(this);
        Reinforcements.Setup(this);
        CameraMoves.Setup(this);
        HealthBars.Follow();
        StartRoutine(PreparationHelper.WatchEntering());
        StartRoutine(WatchActions());
        Subscribe();
        PlaceFighters();
        ShowHud();
        AnimationStateHandler.SetupCamera(CombatCamera, CameraGuide);
        _enemyAi = new EncounterGroupAi(_messageBroker, _modelCache, _randomService, FindDominantGroup());
        CombatModel.InProgress = true;
        _updateManager.Subscribe(ManagedUpdate, TriggerType.OncePerFrameGameTime);
    }

    protected override void Disabled()
    {
        if (!IsInitialized)
            return;

        _subscriptions.End();
        _updateManager.Unsubscribe(ManagedUpdate, TriggerType.OncePerFrameGameTime);
        HealthBars.Rest();
        PreparationHelper.EndBuffsOfEnemiesAndPet();
        AnimationStateHandler.ResetCamera();
        ResultHandler.BattleEndInProgress = false;
        _enemyAi?.Dispose();
        _uiService.Unload(ScreenType.BattleHud);
        CombatModel.CurrentAction = null;
        CombatModel.ParticipantsEntering = 0;
        CombatModel.InProgress = CombatModel.IsBlowUnderWay = false;
    }

    protected override void Destroyed()
    {
        if (IsInitialized)
            _lookupService.AddCombatManager(null);
    }

    /// <summary>All that the arena answers. Much of it the arena says itself, so that others hear how the battle goes.</summary>
    private void Subscribe()
    {
        Hear<CombatConfigurationModel>(config => Config = config);
        Hear<TimeManagerPaused>(_ => IsPaused = true);
        Hear<TimeManagerUnpaused>(OnUnpause);
        Hear<QuicktimeDodgeStartEvent>(_ => AnimationStateHandler.OnQuicktimeStart());
        Hear<QuicktimeCritStartEvent>(_ => AnimationStateHandler.OnQuicktimeStart());
        Hear<QuicktimeDodgeEvent>(OnDodge);
        Hear<QuicktimeCritEvent>(OnCrit);
        Hear<UpdateDeadParticipants>(_ => Playback.UpdateDeadParticipants());
        Hear<UpdateAi>(_ => UpdateAi());
        Hear<CheckForBattleEnd>(_ => ResultHandler.CheckForBattleEnd());
        Hear<EndCurrentAction>(_ => Playback.EndCurrentAction());
        Hear<KillEnemiesInCombat>(_ => PreparationHelper.KillEnemies());
        Hear<GiveAngryLooksEvent>(_ => PreparationHelper.GiveAngryLooks());
        Hear<ResetCamera>(_ => AnimationStateHandler.ResetCamera());
        Hear<CombatManagerCameraShake>(_ => CameraMoves.Shake());
        Hear<CombatManagerSpawn>(Reinforcements.SpawnParticipant);
        Hear<CombatManagerParticipantSpeak>(ParticipantSpeech);

        void Hear<T>(Action<T> callback) => _subscriptions.Add(_messageBroker.Listen(this, callback));
    }

    private void PlaceFighters()
    {
        PreparationHelper.SetupPlayer(_lookupService.GetPlayer() ?? throw new InvalidOperationException("There is no player."));
        PreparationHelper.SetupEnemies();
        _countedEnemies = PreparationHelper.ParticipatingEnemies.Count;
        UpdateTickModifier();
        if (_modelCache.Get<StageModel>().CoopPartnerModel is { IsAliveAndJoined: true } partner
            && _lookupService.GetCoop() is { } coop)
        {
            PreparationHelper.SetupCoop(coop);
            if (partner.EquippedPet is not null)
                PreparationHelper.SetupCoopPet(_lookupService.GetCoopPet());
        }

        PreparationHelper.SetupPet(_lookupService.GetPet());
    }

    private void ShowHud()
    {
        _uiService.Hide(ScreenType.BattleStart);
        _uiService.Show(ScreenType.BattleHud);
        var hud = _uiService.GetLoadedBaseView<BattleHudView>(ScreenType.BattleHud)!;
        hud.CombatCamera = CombatCamera;
        hud.SetupBattleHud(CombatModel);
        ParticipantHudContainer.Transform.SetParent(hud.StatusWidgets, keepWorldPlacement: false);
    }

    /// <summary>The group with the most members; of several, the first to reach that number.</summary>
    private EnemyGroupModel? FindDominantGroup()
    {
        Dictionary<EnemyGroupModel, int> members = [];
        (EnemyGroupModel? Group, int Count) best = default;
        foreach (var group in CombatModel.AliveEnemies.Select(enemy => enemy.MonsterModel.Group))
        {
            int count = members[group] = members.GetValueOrDefault(group) + 1;
            if (count > best.Count)
                best = (group, count);
        }

        return best.Group;
    }

    private void UpdateTickModifier() => _tickModifier = _countedEnemies switch
    {
        >= 3 => Config.TickModifier3Enemies,
        2 => Config.TickModifier2Enemies,
        _ => Config.TickModifier1Enemy,
    };

    private void ManagedUpdate(float delta)
    {
        if (!CanUpdate)
            return;

        if (!DoEnemiesWait)
            _combatService.TickDoomTimer(delta);
        if (CombatModel.CurrentAction is not null)
            TickDuringAction(delta);
        else if (!CombatEnding && !Playback.IsActorBusy)
            TickBetweenActions(delta);
    }

    private void TickBetweenActions(float delta)
    {
        if (CombatModel.Participants.Exists(static participant => !participant.IsAlive))
        {
            Playback.SettleTheDead();
        }
        else if (PendingActions)
        {
            _actionAge = 0;
            Playback.RunNextAction();
        }
        else
        {
            _combatService.TickPlayerParty(CombatModel.PlayerParticipant!, delta, 1);
            TickEnemies(delta, _tickModifier);
        }
    }

    /// <summary>The acting side fills more slowly, and the enemies not at all while one of their moves waits.</summary>
    private void TickDuringAction(float delta)
    {
        _actionAge += World.Clock.DeltaTime;
        KeepStancesInStep(delta);
        if (!Config.TickInitiativeDuringAction)
            return;

        bool partyActs = Playback.CurrentActor is { IsPlayerParty: true };
        _combatService.TickPlayerParty(CombatModel.PlayerParticipant!, delta, partyActs ? Config.TickModifierDuringAction : 1);
        if (!CombatModel.EnemyPendingAction)
            TickEnemies(delta, _tickModifier * (partyActs ? 1 : Config.TickModifierDuringAction));
    }

    /// <summary>
    /// At double speed the game's clock runs ahead of the figures, and a guard would be over before the blow that it is for.
    /// </summary>
    private void KeepStancesInStep(float delta)
    {
        foreach (var participant in CombatModel.Participants)
            participant.Stance.Prolong(delta - delta / CombatModel.Speed);
    }

    private void TickEnemies(float delta, float modifier)
    {
        if (!DoEnemiesWait)
            _combatService.TickEnemyParty(delta, modifier);
    }

    /// <summary>Only the time in which an action could play counts: neither its wait in the queue nor a pause.</summary>
    private IEnumerator<Wait> WatchActions()
    {
        while (true)
        {
            yield return Wait.Seconds(ActionWaitTime);
            if (CanUpdate && CombatModel.CurrentAction?.Action is { } stuck && _actionAge > ActionWaitTime)
            {
                LoggingService.LogError($"{stuck.Actor.ParticipantBehaviour.Name} has not finished {stuck.Definition.Type}.");
                _messageBroker.Pub(new EndCurrentAction());
            }
        }
    }

    private void OnUnpause(TimeManagerUnpaused signal)
    {
        // The rules know the outcome of a blow before it lands, and whoever struck walks back first. The action's end will ask.
        IsPaused = CombatModel.CurrentAction is not null;
        _messageBroker.Pub(new CheckForBattleEnd());

        // The screen that closes a battle pauses the game again.
        IsPaused = TimeManager.IsPaused;
    }

    private void OnDodge(QuicktimeDodgeEvent signal)
    {
        Playback.ExitQuicktime(success: true);
        AnimationStateHandler.OnDodge();
    }

    private void OnCrit(QuicktimeCritEvent signal)
    {
        Playback.ExitQuicktime(success: true);
        AnimationStateHandler.OnCrit();
    }

    private void ParticipantSpeech(CombatManagerParticipantSpeak speech) =>
        _uiService.Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Description = speech.Value,
            Target = speech.Target,
            FollowTargetHeightOffset = Vector3.UnitY,
            CloseDelay = 1,
            TargetCamera = CombatCamera,
        });
}
