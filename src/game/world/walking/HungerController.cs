/*
 * Turns reported hunger and suffering into slower walking, animation flags, a growl and a tooltip.
 * The message handlers only store the latest values; a tick of the game clock compares them with
 * the stances already on show and acts on the differences. When suffering begins, the walker is
 * stopped and a coroutine gives the legs back about three seconds later. Switching the component
 * on clears the stances, so the next tick shows again whatever still holds.
 */
using ORV.Combat;
using ORV.Controller;
using ORV.Game.Pathfinding;
using static ORV.Models.CharacterModel;

namespace ORV.Common.Controller;

/// <summary>Shows the player's hunger in the stage: they slow down and stoop, and starving brings them to a halt.</summary>
public sealed class HungerController : Component
{
    private const string Hungry = "HungerIndicator.Hungry";
    private const string Starving = "HungerIndicator.Starving";
    private const float IndicatorDuration = 2.5f;
    private const float SecondsDoubledUp = 1;
    private const float SecondsToRecover = 2;

    public PathfindingAgent PathfindingAgent = null!;
    public CharacterCustomizationController CharController = null!;
    public float SlowDownThreshold = 80;
    public float HungerSpeedModifier = 0.75f;
    public float StarvingSpeedModifier = 0.5f;

    [Inject] private readonly GameObjectLookupService _gameObjectLookupService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;

    private float _hunger;
    private bool _isSuffering;
    private bool _inHungerStance;
    private bool _inSufferingStance;

    /// <summary>What is yet to be said about it.</summary>
    private TooltipView.TooltipViewData? _complaint;

    [Inject]
    public void AfterInject(UpdateManager updateManager, ORVMessageBroker messageBroker, ModelCache modelCache)
    {
        updateManager.Subscribe(UpdateBehaviour, TriggerType.OncePer200MsGameTime);
        messageBroker.Sub<HungerData>(UpdateHunger);
        messageBroker.Sub<CharacterModel>(UpdateSuffering);
        // Without these two calls the fields would stand at zero and false until the next message.
        UpdateHunger(modelCache.Get<HungerData>());
        UpdateSuffering(modelCache.Get<CharacterModel>());
    }

    /// <summary>Hunger that lasts is shown anew. One that has ended meanwhile, as with a revival in battle, goes now.</summary>
    protected override void Enabled()
    {
        // Has to come before the stances are cleared: with them gone, no later tick would see that
        // the speed and the stoop still need undoing.
        if ((_inHungerStance || _inSufferingStance) && _hunger < SlowDownThreshold && !_isSuffering)
            ResetHunger();

        _inHungerStance = _inSufferingStance = false;
    }

    private void UpdateHunger(HungerData hunger) => _hunger = hunger.Current;

    private void UpdateSuffering(CharacterModel character) => _isSuffering = character.Hunger.IsSuffering;

    private void UpdateBehaviour(float seconds)
    {
        // The subscription goes on while the component is switched off. Messages still update the
        // fields, but nothing is shown.
        if (!IsActiveAndEnabled)
            return;

        // More is hungrier: at a threshold of 80, 79.9 changes nothing and 80 slows the walk. As
        // this precedes the check for suffering, the starving speed and text win when both begin
        // in one tick.
        if (_hunger >= SlowDownThreshold && !_inHungerStance)
            StartHunger();
        else if (_hunger < SlowDownThreshold && _inHungerStance)
            ResetHunger();

        if (_isSuffering != _inSufferingStance)
        {
            _inSufferingStance = _isSuffering;
            if (_isSuffering)
                StartSuffering();
            else
                ResetHunger();
        }

        // A complaint that would interrupt another tooltip is kept and tried again at the next
        // tick.
        if (_complaint is null || TooltipView.WouldInterrupt(_uiService, _complaint))
            return;

        _uiService.Show(ScreenType.Tooltip, _complaint);
        _complaint = null;
    }

    private void StartHunger()
    {
        _inHungerStance = true;
        // Scales the agent's top speed: at a factor of 0.75, a walking speed of 4 becomes 3.
        PathfindingAgent.HungerSpeedModificator = HungerSpeedModifier;
        CharController.SetBool(CharacterAnimationStates.Hungry, true);
        TriggerHungerIndicators(Hungry);
    }

    /// <summary>
    /// Also runs when suffering ends while hunger is still over the threshold. The cleared stance
    /// then makes the next tick start hunger anew, with its own speed, growl and text. An unsaid
    /// complaint is dropped, as it no longer holds.
    /// </summary>
    private void ResetHunger()
    {
        _inHungerStance = false;
        _complaint = null;
        PathfindingAgent.HungerSpeedModificator = 1;
        CharController.SetBool(CharacterAnimationStates.Hungry, false);
    }

    private void StartSuffering()
    {
        TriggerHungerIndicators(Starving);
        PathfindingAgent.StopMovement();
        PathfindingAgent.HungerSpeedModificator = StarvingSpeedModifier;
        PathfindingAgent.IsEnabled = false;
        CharController.SetBool(CharacterAnimationStates.Hungry, false);
        CharController.SetBool(CharacterAnimationStates.Starving, true);
        // Runs on the provider, not on this component, hence the checks after each wait.
        _coroutineProvider.StartCoroutine(EnablePathfinder());
    }

    /// <summary>The stage may end meanwhile, or a battle begin, which gives the legs back itself when it is over.</summary>
    private IEnumerator<Wait> EnablePathfinder()
    {
        yield return Wait.Seconds(SecondsDoubledUp);
        if (!this.Exists())
            yield break;

        // Done even if the component is switched off by now, so that the starving pose does not
        // stay on.
        CharController.SetBool(CharacterAnimationStates.Starving, false);
        yield return Wait.Seconds(SecondsToRecover);
        if (!IsActiveAndEnabled)
            yield break;

        // Hunger may have ended during the waits; the stances tell whether to stoop or stand
        // upright.
        CharController.SetBool(CharacterAnimationStates.Hungry, _inSufferingStance || _inHungerStance);
        PathfindingAgent.IsEnabled = true;
        // The agent accepts a target even while switched off. One that came in meanwhile is
        // dropped here, so the figure stands until it is sent anew.
        PathfindingAgent.StopMovement();
    }

    private void TriggerHungerIndicators(string textKey)
    {
        var player = _gameObjectLookupService.GetPlayer() ?? GameObject;
        if (_resourceLinkingService.GetCharacterResourceLink()?.StomachGrowlPrefab.OrNull() is { } growl)
            _instantiationService.InstantiatePrefabAsChild(growl, player).Transform.LocalPosition = Vector3.Up;

        // Only one complaint waits at a time; a newer one replaces it.
        _complaint = new TooltipView.TooltipViewData
        {
            Description = _localizationService.GetTranslation(textKey),
            CloseDelay = IndicatorDuration,
            Position = Transform.Position.XY,
            Target = player.Transform,
        };
    }
}
