/*
 * AfterInject takes the partner from the stage model, dresses the figure through PartnerLook and
 * sets it sleeping or following. After a pick-up the wake-up animation plays, and its end sets
 * IsFollowingPlayer, which lets FixedUpdate send the pathfinding agent to a free spot beside the
 * player. A partner with health below 1 no longer moves; when the stage's content is active again,
 * they are laid beside the player and a tooltip speaks for them. Without a partner in the model,
 * the component does nothing after its setup.
 */
using ORV.Combat;
using ORV.Game.Pathfinding;
using ORV.Msgs.Ui;
using static ORV.Models.BalancingModel;

namespace ORV.Controller;

/// <summary>The partner in a stage: lies asleep until picked up, and then follows the player.</summary>
public class CoopPartnerController : Component
{
    public const float ShellySkinColor = 0.7f;
    public const float ShellyEyeColor = 0.33f;
    public const float ShellyHairColor = 0.6f;

    private const int FakeDurability = 10;
    private const float LeastSpeedChange = 0.01f;
    private const float SecondsOfComfort = 3.5f;
    private const float SecondsToNotice = 1;

    /// <summary>Nearer than this, partner and player stand in one another.</summary>
    private const float ElbowRoom = 0.7f;

    /// <summary>East and west come first, since the player's pet keeps to the south and north.</summary>
    private static readonly Vector3[] Sides = [Vector3.UnitX, -Vector3.UnitX, Vector3.Forward, Vector3.Back];

    /// <summary>Seconds between two looks at where the player is.</summary>
    public float PositionUpdateTime = 0.25f;
    /// <summary>
    /// A partner who has arrived to the east or west stands 1 away, which lies between ElbowRoom
    /// and this, and so rests until the player is more than 2.2 away.
    /// </summary>
    public float MovementStartThreshold = 2.2f;

    /// <summary>Circles over a partner who was knocked out.</summary>
    public GameObject Daze = null!;

    [Inject] private readonly GameObjectLookupService _lookupService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly UiService _uiService = null!;

    private CoopPartnerModel? _model;
    private PartnerLook _look = null!;
    private PathfindingAgent _agent = null!;
    private CharacterCustomizationController _figure = null!;
    private AnimationClipCallbackHelper? _clipHelper;
    /// <summary>
    /// Seconds gathered since the last look, not a point in time: FixedUpdate adds to it and sets
    /// it back to 0.
    /// </summary>
    private float _lastPositionUpdateTime;
    private float _currentMovementSpeed;

    public bool IsFollowingPlayer { get; private set; }

    /// <summary>Something to wear that is only for show.</summary>
    public static InventoryItemModel CreateFakeItem(string type, ItemDefinition.ItemCategory category) => new()
    {
        ItemDefinition = new ItemDefinition { Type = type, Category = category },
        Count = 1,
        Durability = FakeDurability,
    };

    [Inject]
    public void AfterInject()
    {
        // Both subscriptions are made even without a partner, so their handlers test _model
        // themselves and do nothing when it is null.
        _messageBroker.Sub<UiEvent<CoopPickUpView>>(OnCoopPartnerCollected);
        _messageBroker.Sub<LevelStateContentActive>(OnStageIsBack);
        _agent = RequireComponent<PathfindingAgent>();
        _figure = RequireComponent<CharacterCustomizationController>();
        _model = _modelCache.Get<StageModel>().CoopPartnerModel;
        if (_model is null)
            return;

        // The two methods below work through _look, so it has to exist before they run.
        _look = new PartnerLook(_model, IsTraderLocked());
        ApplySkinEyeAndHairColors();
        ApplyCoopPartnerEquip();
        IsFollowingPlayer = _model.IsAliveAndJoined;
        _figure.SetSleepingState(!IsFollowingPlayer);
    }

    /// <summary>Until then the partner is the story's companion.</summary>
    public bool IsTraderLocked() => !_featureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.trader);

    public void ApplySkinEyeAndHairColors()
    {
        _look.Colour(_figure, _resourceLinkingService.GetPortraitsResourceLink());
        _figure.UpdateBodyColors();
    }

    public void ApplyCoopPartnerEquip()
    {
        _look.Dress(_resourceLinkingService.GetCoopResourceLink()!);
        _figure.UpdateBodyParts();
    }

    public int GetRandomCoopHead(PlayerCharacterResourceLink link) => _look.Pick(link.RandomCoopHeadEquip);

    public int GetRandomCoopChest(PlayerCharacterResourceLink link) => _look.Pick(link.RandomCoopChestEquip);

    public void Sleep()
    {
        // An inactive figure is left alone; Enabled comes back here for a partner who is not yet
        // following.
        if (GameObject.ActiveInHierarchy)
            _figure.SetSleepingState(true);
    }

    /// <summary>
    /// Following waits for the end of the animation. The helper is kept so that the callback can be
    /// taken off it again.
    /// </summary>
    public void StartWakeupAnimation() =>
        _clipHelper = _figure.SetBool(CharacterAnimationStates.SleepingState, false, AnimationStateEndedCallback);

    public void AnimationStateEndedCallback(int state)
    {
        IsFollowingPlayer = true;
        // Taken off after the first call, so that later animations that end do not set the partner
        // following again.
        _clipHelper.OrNull()?.AnimationStateEndedCallback = null;
    }

    public void OnCoopPartnerCollected(UiEvent<CoopPickUpView> pickUp)
    {
        // The model must already say that the partner has joined when this message arrives, so the
        // sender has to update it before publishing.
        if (_model is { HasJoinedPlayer: true })
            StartWakeupAnimation();
    }

    /// <summary>Also after each battle.</summary>
    protected override void Enabled()
    {
        if (_model is null)
            return;

        // This can switch following on but not off. A partner whom the model counts as joined
        // follows from here even if the wake-up animation was cut short before its callback.
        IsFollowingPlayer |= _model.IsAliveAndJoined;
        // Tested before sleep, so that a partner without health plays the fall even if they were
        // not following.
        if (_model.Health < 1)
            _figure.SetTrigger(CharacterAnimationStates.Die);
        else if (!IsFollowingPlayer)
            Sleep();
    }

    protected override void FixedUpdate()
    {
        // A null model also covers the time before AfterInject has run, when _agent is not set
        // yet.
        if (_model is not { Health: >= 1 } || _lookupService.GetPlayer() is not { } player)
            return;

        _lastPositionUpdateTime += TimeManager.FixedDeltaTime;
        if (IsFollowingPlayer && _lastPositionUpdateTime > PositionUpdateTime)
        {
            _lastPositionUpdateTime = 0;
            float distance = Vector3.Distance(Transform.Position, player.Transform.Position);
            // Two reasons to move: too far away, or standing in the player. At a distance of 1.5
            // neither holds and the partner stays. If no side is free, nothing happens until the
            // next look.
            if ((distance > MovementStartThreshold || distance < ElbowRoom)
                && FindSpotBeside(player.Transform.Position) is { } spot)
            {
                _agent.GotoPosition(spot.X, spot.Z);
            }
        }

        // Compared with the speed last sent, not that of the last frame, so a slow drift adds up
        // until it passes the threshold and is reported. The assignment in the argument remembers
        // what was sent.
        if (MathF.Abs(_agent.CurrentMovementSpeed - _currentMovementSpeed) > LeastSpeedChange)
            _figure.SetFloat(CharacterAnimationStates.SpeedFloat, _currentMovementSpeed = _agent.CurrentMovementSpeed);
    }

    /// <summary>Whoever fell in the battle lies beside the player, and can be seen and heard to live.</summary>
    private void OnStageIsBack(LevelStateContentActive signal)
    {
        // Daze doubles as the mark that this has been done: while it is lit, further signals
        // neither move the partner nor repeat the words.
        if (_model is not { Health: < 1 } || Daze.ActiveSelf || _lookupService.GetPlayer() is not { } figure)
            return;

        var player = figure.Transform.Position;
        // With all sides blocked the partner stays where they are, but still gets the circles and
        // the words.
        if (FindSpotBeside(player) is { } spot)
        {
            Transform.Position = spot;
            Transform.Rotation = Quaternion.LookRotation(player - spot);
        }

        Daze.SetActive(true);
        StartRoutine(Say(new TooltipView.TooltipViewData
        {
            Description = _localizationService.GetTranslation("CoopPickUp.KnockedOut"),
            InputDelay = SecondsToNotice,
            CloseDelay = SecondsOfComfort,
            Target = Transform,
        }));
    }

    /// <summary>Words that the battle has cut off come back first.</summary>
    private IEnumerator<Wait> Say(TooltipView.TooltipViewData words)
    {
        while (TooltipView.WouldInterrupt(_uiService, words))
            yield return Wait.NextFrame;
        _uiService.Show(ScreenType.Tooltip, words);
    }

    /// <summary>The first free one of <see cref="Sides"/>: a way to a blocked spot would end inside the player.</summary>
    private Vector3? FindSpotBeside(Vector3 player)
    {
        foreach (var side in Sides)
        {
            var spot = player + side;
            if (!_agent.IsCollision(spot.X, spot.Z))
                return spot;
        }
        return null;
    }
}
