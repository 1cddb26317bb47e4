/*
 * Turns the state of a running battle into widgets and the player's clicks into orders.
 * SetupBattleHud has to come first: it stores the model and the player and builds a slot for each
 * action on offer, and until then FixedUpdate does nothing. From there two paths run side by side:
 * FixedUpdate polls what drifts steadily (initiative, doom, the threat of a heavy blow), while
 * messages drive what changes in jumps (queue, current action, removed slots, revive countdown). A
 * click on a fighter only sets the model's target; a click on a slot reaches UseAction, which
 * queues the action against that target.
 */
using ORV.Combat;
using ORV.Constants;
using ORV.Msgs.Ui;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The HUD of a running battle. It shows the party's initiative and the queue, and hands picks to the rules.</summary>
public sealed class BattleHudView : BaseView
{
    private const string MaxInitiativeConst = "MAX: 100";
    /// <summary>
    /// At most this many pending actions are drawn; the rest wait unseen until they move up.
    /// </summary>
    private const int ActionQueueSize = 4;
    private const float DoomWarningSeconds = 25;

    public Button PauseButton = null!;
    public Button SpeedButton = null!;
    public Text SpeedButtonText = null!;
    public Text MaxInitiative = null!;
    public CombatActionSlot CombatActionTemplate = null!;
    public GameObject CombatActionContainer = null!;
    public Text CurrentInitiative = null!;

    /// <summary>Shows the initiative exactly; the one in front moves in tenths.</summary>
    public Slider BackSlider = null!;
    public Slider FrontSlider = null!;
    public GameObject DoomTimer = null!;
    public Text DoomTimerDamage = null!;

    /// <summary>Says what is coming before the doom timer makes blows grow.</summary>
    public GameObject DoomWarning = null!;
    [Animates("Combat_Win")] public Animator CombatQueueContainer = null!;
    public GameObject CombatQueueElementPrefab = null!;
    public CombatActionQueueElement CombatQueueCurrentAction = null!;
    public AnimationClipCallbackHelper ReviveCooldownContainer = null!;
    public GameObject StateActionIndicatorContainer = null!;
    public Text StateActionIndicatorType = null!;

    /// <summary>Where the fighters' widgets go: over the surface that picks targets, under the buttons.</summary>
    public RectTransform StatusWidgets = null!;
    public Camera? CombatCamera;

    [Inject] private readonly CombatService _combatService = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;

    private readonly List<CombatActionQueueElement> _queueElements = [];
    private readonly List<CombatActionSlot> _slots = [];
    private readonly LayerMask _units = LayerMask.Of(LayerConstants.Units);
    private CombatModel _model = null!;
    /// <summary>
    /// Null until SetupBattleHud has run, which is how FixedUpdate knows that there is nothing to
    /// draw yet.
    /// </summary>
    private CombatParticipant? _player;
    /// <summary>
    /// Starts at a value that no initiative from zero up truncates to, so the first call of
    /// ShowInitiative writes the text even at 0.
    /// </summary>
    private int _shownInitiative = -1;
    private int _shownDoom;
    private HeavyBlowAnswers _answers = null!;

    public override void OnScreenShow()
    {
        StateActionIndicatorContainer.SetActive(false);
        PauseButton.GameObject.SetActive(true);
        SpeedButton.GameObject.SetActive(ModelCache.Get<CharacterModel>().StoryProgress >= StoryPoints.AfterCamp);
        Listen<CombatModel>(OnModelChange);
        Listen<CombatActionStarted>(OnActionStarted);
        Listen<CombatActionCompleted>(OnActionCompleted);
        Listen<ReviveCooldownStarted>(StartReviveCountdown);
        Listen<UiPointerEvent>(PickTarget);
    }

    /// <summary>
    /// Model and player are stored first because GetActions and the slots' callback read them.
    /// Slots are added and none cleared, so a call expects an empty row.
    /// </summary>
    public void SetupBattleHud(CombatModel model)
    {
        (_model, _player) = (model, model.PlayerParticipant);
        _answers = new HeavyBlowAnswers(model, ModelCache, _configurationService);
        Subscribe<CombatModel>()
            .BindButton(PauseButton, () => UiService.Show(ScreenType.Pause, new PausePopupView.PausePopupData(IsInCombat: true)))
            .BindButton(SpeedButton, _combatService.ToggleSpeed)
            .Bind(SpeedButtonText, nameof(CombatModel.Speed))
            .Finish();
        MaxInitiative.Value = MaxInitiativeConst;
        // The sort is stable: actions of equal cost stay in the order of GetActions, the player's
        // before the companion's before the pet's. Costs of 35 and 20 for her and 20 for the pet
        // give her 20, the pet's 20, then 35.
        foreach (var action in GetActions().OrderBy(action => action.Definition, new ActionComparer()))
        {
            var slot = _instantiationService.InstantiatePrefabAsChild(CombatActionTemplate.GameObject, CombatActionContainer);
            _slots.Add(slot.RequireComponent<CombatActionSlot>());
            _slots[^1].Init(action, UseAction);
        }

        BackSlider.Value = FrontSlider.Value = 0;
    }

    protected override void FixedUpdate()
    {
        if (_player is null)
            return;

        ShowInitiative();
        // Looked up once and shared by all slots. It stays null once the answers are known, while
        // UseAction still looks for the threat itself.
        var threat = _answers.AreKnown ? null : _answers.FindThreat();
        foreach (var slot in _slots)
        {
            slot.OnViewUpdate(_model, _player.Initiative);
            slot.MarkAsAnswer(_answers.Include(slot.ViewModel, threat));
        }

        ShowDoom(_model.DoomTimerDamageModifier);
        // At an initiative of 47.5 the back slider stands at 0.475 and the front one at 0.4, since
        // 47 / 10 is an integer division. ShowInitiative has to run before this, as it refreshes
        // the number that the front slider uses.
        BackSlider.Value = _player.Initiative * 0.01f;
        FrontSlider.Value = _shownInitiative / 10 * 0.1f;
    }

    /// <summary>
    /// Asks FighterAt just as PickTarget does, so the attack cursor appears only over a fighter
    /// whom a click would select.
    /// </summary>
    protected override void LateUpdate()
    {
        if (UiViewPlayerControls.CursorOver(World) is { } pixel && FighterAt(pixel) is not null)
            World.Events.Cursor = CursorShape.Attack;
    }

    /// <summary>Whose action it is follows from where it was found: two fighters may share a definition.</summary>
    private IEnumerable<CombatActionViewModel> GetActions()
    {
        // Two pieces of gear may teach the same.
        foreach (var action in _player?.PossibleActions.Distinct() ?? [])
            yield return Describe(action);

        // Read only while the row is being built: a companion who is dead or has no chosen action
        // at that moment gets no slot.
        if (_model is { CoopParticipant.IsAlive: true, SelectedCoopAction: { } chosen })
            yield return Describe(chosen, isCoop: true);

        foreach (var action in _model.PetParticipant?.PossibleActions ?? [])
            yield return Describe(action, isPet: true);
    }

    private CombatActionViewModel Describe(CombatActionDefinition action, bool isCoop = false, bool isPet = false) => new()
    {
        Definition = action,
        ResourceLink = _links.Get<CombatActionResourceLink>(action.Type),
        ChargeResourceLink = action.ChargeCombatAction is { } release
            ? _links.Get<CombatActionResourceLink>(release.Type, fallback: ResourceLinkingService.PlayerCharacterKey)
            : null,
        IsCoopAction = isCoop,
        IsPetAction = isPet,
        AnswersHeavyBlow = HeavyBlow.IsAnsweredBy(action, ModelCache.Get<BalancingModel>()),
    };

    /// <summary>
    /// Returns whether the action was queued, which the slot learns as the result of its callback.
    /// </summary>
    private bool UseAction(CombatActionViewModel action)
    {
        var actor = action.IsPetAction ? _model.PetParticipant : action.IsCoopAction ? _model.CoopParticipant : _player;
        var type = action.IsCharged ? CombatStateActionType.Charged : CombatStateActionType.Queued;
        // Asked before queueing, so the verdict rests on the battle as it stood at the click. It
        // counts only if the action is then accepted.
        bool isAnswer = _answers.Include(action, _answers.FindThreat());
        bool isQueued =
            _combatService.QueueCombatAction(actor, _model.SelectedTarget, action.Definition, action.ResourceLink, type);
        if (isQueued && isAnswer)
            _answers.CountOne();
        ShowInitiative();
        return isQueued;
    }

    /// <summary>
    /// Needs a player. The text is rewritten only when the whole number changes: going from 47.2 to
    /// 47.9 leaves it alone, 48 replaces it.
    /// </summary>
    private void ShowInitiative()
    {
        if (_shownInitiative != (int)_player!.Initiative)
            CurrentInitiative.Value = (_shownInitiative = (int)_player.Initiative).ToString();
    }

    /// <summary>
    /// Timer and warning exclude each other: above a factor of 1 the timer shows, otherwise the
    /// warning does once the doom timer has come within 25 seconds of its start. The number is
    /// rounded, so going from 1.6 to 2.3 keeps the text at 2.
    /// </summary>
    private void ShowDoom(float factor)
    {
        DoomTimer.SetActive(factor > 1);
        DoomWarning.SetActive(factor <= 1 && _model.DoomTimer > CombatService.DoomTimerStart - DoomWarningSeconds);
        if (factor > 1 && _shownDoom != Maths.RoundToInt(factor))
            DoomTimerDamage.Value = (_shownDoom = Maths.RoundToInt(factor)).ToString();
    }

    private void OnModelChange(CombatModel model)
    {
        _model = model;
        // An empty list hides all queue elements once the battle is over.
        ShowQueue(model.BattleEnded ? [] : model.Pending);
        if (model.BattleEnded)
        {
            PauseButton.GameObject.SetActive(false);
            SpeedButton.GameObject.SetActive(false);
        }

        // The row keeps its places, or the next click would hit the neighbour.
        foreach (var slot in _slots.FindAll(slot => slot.CheckRemoveAction(model)))
        {
            // FindAll has returned a list of its own, so removing from _slots here does not
            // disturb the loop. A removed slot is no longer updated by FixedUpdate.
            _slots.Remove(slot);
            slot.Retire();
        }
    }

    private void ShowQueue(List<CombatAction> pending)
    {
        // Elements are created on demand and then reused. Six pending actions create four; if two
        // remain, the last two elements are switched off, not destroyed.
        while (_queueElements.Count < Math.Min(pending.Count, ActionQueueSize))
        {
            var element =
                _instantiationService.InstantiatePrefabAsChild(CombatQueueElementPrefab, CombatQueueContainer.GameObject);
            _queueElements.Add(element.RequireComponent<CombatActionQueueElement>());
        }

        foreach (var (index, element) in _queueElements.Index())
        {
            if (index < pending.Count)
                Fill(element, pending[index], isCurrent: false);
            else
                element.GameObject.SetActive(false);
        }
    }

    private void Fill(CombatActionQueueElement element, CombatAction action, bool isCurrent) => element.Init(
        _links.Get<CombatActionResourceLink>(action.Definition.Type)?.ActiveIcon,
        action.Actor.ParticipantBehaviour.IsPlayerParty,
        isCurrent);

    private void OnActionStarted(CombatActionStarted started)
    {
        StateActionIndicatorContainer.SetActive(started.Action.IsStateAction);
        if (started.Action.IsStateAction)
            StateActionIndicatorType.Value = Translate($"Combat.State_{started.Action.StateType}");

        // This element is not among _queueElements, so ShowQueue never touches it;
        // OnActionCompleted hides it.
        Fill(CombatQueueCurrentAction, started.Action, isCurrent: true);
        CombatQueueContainer.SetTrigger(CharacterAnimationStates.Win);
    }

    private void OnActionCompleted(CombatActionCompleted completed)
    {
        CombatQueueCurrentAction.GameObject.SetActive(false);
        StateActionIndicatorContainer.SetActive(false);
        _answers.Review();
    }

    private void PickTarget(UiPointerEvent pointer)
    {
        // A click that meets no living fighter leaves the earlier target selected.
        if (FighterAt(pointer.Position.XY) is { } picked)
            _model.Select(picked);
    }

    /// <summary>
    /// Null without a camera, after the battle, or when the ray meets no living fighter on the
    /// units layer. The behaviour must sit on the same object as the collider. Only one hit is
    /// examined, so a fallen fighter who is hit does not let the ray through to another.
    /// </summary>
    private CombatParticipant? FighterAt(Vector2 pixel) =>
        CombatCamera.Exists() && !_model.BattleEnded
        && World.Physics.Raycast(CombatCamera.ScreenPointToRay(pixel), out var hit, layers: _units)
        && hit.Collider.GetComponent<ParticipantBehaviour>() is { IsDead: false, Participant: { IsAlive: true } fighter }
            ? fighter
            : null;

    private void StartReviveCountdown(ReviveCooldownStarted signal)
    {
        ShowCountdown(true);
        ReviveCooldownContainer.AnimationStateEndedCallback = _ =>
        {
            // Cleared first, so that a later end of an animation state does not unpause and cheer
            // again.
            ReviveCooldownContainer.AnimationStateEndedCallback = null;
            ShowCountdown(false);
            MessageBroker.Pub(new TimeManagerStartUnpause());
            _player?.ParticipantBehaviour.PlayWin(playSound: true);
        };
    }

    private void ShowCountdown(bool isRunning)
    {
        ReviveCooldownContainer.GameObject.SetActive(isRunning);
        // Pause and speed stay locked until the countdown's callback, which is also what asks for
        // time to resume.
        PauseButton.Interactable = SpeedButton.Interactable = !isRunning;
    }
}
