using ORV.Controller;
using ORV.Game.NPC;
using ORV.StageGenerator;

namespace ORV.Hazards.Base;

/// <summary>
/// A trap or natural danger: it warns a player who is near, and resolves a strike. Its kinds say when that comes.
/// </summary>
public abstract class BaseHazardBehaviour : Component, IEncounterDefinitionReceiver<HazardModel>
{
    /// <summary>The seconds after a battle in which a player who stands inside is reported anew.</summary>
    private const float SecondsToReport = 0.1f;

    public Sprite? TextIcon;
    public GameObject? DamageParticle;
    public AudioClip? DamageSfx;

    /// <summary>Marks the dangerous area on the ground.</summary>
    public GameObject? AOEWarning;

    /// <summary>Lit one after the other while it charges.</summary>
    public ParticleEffect[] AOEParticles = [];
    public float WarningRange = 3;
    public float MaxWarningRange = 10;

    /// <summary>The warning range that a point of perception adds.</summary>
    public float PerceptionModifier = 0.5f;

    [Inject] protected readonly ModelCache ModelCache = null!;
    [Inject] protected readonly AudioService AudioService = null!;

    [Inject] private readonly Injuries _injuries = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly CombatCalculationService _combatCalculationService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly UpdateManager? _updateManager = null;
    [Inject] private readonly GameObjectLookupService _gameObjectLookupService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private CharacterCustomizationController? _customizationController;
    private int _currentStep;
    private bool _stoodInsideBefore;
    private float _reportEndTime;

    [Transient]
    public virtual HazardModel? EncounterDefinition
    {
        get;
        set
        {
            field = value;
            AttackCooldown = value?.Definition.CoolDown ?? AttackCooldown;
        }
    }

    /// <summary>Known once the player has stepped in.</summary>
    protected GameObject? PlayerGameObject { get; private set; }

    protected bool PlayerInRange { get; private set; }

    /// <summary>She stood there already when the battle began, and has not stepped in again.</summary>
    protected bool IsPlayerBackFromBattle => _stoodInsideBefore && TimeManager.Time <= _reportEndTime;

    protected bool PlayerInWarningRange { get; private set; }

    protected float AttackCooldown { get; set; }

    [Inject]
    public void AfterInject()
    {
        float perception = ModelCache.Get<CharacterModel>().AttributeCurrent.Perception;
        WarningRange = MathF.Min(perception * PerceptionModifier + WarningRange, MaxWarningRange);
        if (IsActiveAndEnabled)
            Subscribe();
    }

    public void DamagePlayer(int hitAnimation, int resistAnimation)
    {
        if (EncounterDefinition is not { } hazard)
        {
            LoggingService.LogError($"No HazardDefinition in poi {Name}");
            return;
        }

        _messageBroker.Pub(new StartModifierBlimpSessionEvent());
        if (ModelCache.Get<CharacterModel>() is { } character)
        {
            if (_combatCalculationService.InjuryCheck(hazard.Definition.InjuryChance, character.AttributeCurrent.Toughness)
                || _characterService.TryTriggerPerk(BalancingModel.PerkType.AvoidHazard))
            {
                Resist(resistAnimation);
            }
            else
            {
                Hit(hazard, hitAnimation);
            }
        }

        var middle = new Vector3((int)World.ScreenSize.X / 2, (int)World.ScreenSize.Y / 2, 0);
        _messageBroker.Pub(new EndModifierBlimpSessionAndShowEvent(middle));
    }

    public void DisplayText(string text, TextBlock.ColorType type, Sprite? icon)
    {
        if (_uiService.IsVisible(ScreenType.SpriteLayer))
            _uiService.GetLoadedBaseView<SpriteLayerView>(ScreenType.SpriteLayer)?.DisplayText(text, type, icon);
    }

    /// <summary>Each time that it is switched on, so also after every battle; the first time it has no services yet.</summary>
    protected virtual void Init()
    {
    }

    /// <summary>Every frame of game time.</summary>
    protected virtual void UpdateAnimation(float timePassed)
    {
    }

    /// <summary>Five times in a second of game time.</summary>
    protected virtual void UpdateBehaviour(float distance) => AOEWarning?.SetActive(distance < WarningRange);

    protected virtual void OnPlayerDamage(int hitAnimation) => _customizationController?.SetTrigger(hitAnimation);

    protected virtual void OnPlayerResist(int resistAnimation) => _customizationController?.SetTrigger(resistAnimation);

    protected virtual void OnPlayerEnter(Collider player)
    {
    }

    protected void InitParticles()
    {
        ResetParticles();
        LightOnly(-1);
    }

    /// <summary>Of n warning particles the i-th takes over once the charge is above i / n; one at most in each call.</summary>
    protected void UpdateParticles(float charge)
    {
        if (AOEParticles.Length == 0 || !(charge > (float)_currentStep / AOEParticles.Length))
            return;

        LightOnly(_currentStep);
        _currentStep = Math.Min(_currentStep + 1, AOEParticles.Length - 1);
    }

    protected void ResetParticles() => _currentStep = 0;

    /// <summary>From 0 to 1 over the cool-down that ends at this game time.</summary>
    protected float ChargeUntil(float time) => AttackCooldown > 0 ? 1 - (time - TimeManager.Time) / AttackCooldown : 1;

    protected void PlayUnlessMuted(AudioSource? source)
    {
        if (!AudioService.IsSfxMuted())
            source?.Play();
    }

    protected override void Enabled()
    {
        _reportEndTime = TimeManager.Time + SecondsToReport;
        Subscribe();
        Init();
    }

    /// <summary>
    /// Nothing reports that the player has left a hazard that is off; one that is still inside is reported anew.
    /// </summary>
    protected override void Disabled()
    {
        _updateManager?.Unsubscribe(CheckRange, TriggerType.OncePer200MsGameTime);
        _updateManager?.Unsubscribe(UpdateAnimation, TriggerType.OncePerFrameGameTime);
        _stoodInsideBefore = PlayerInRange;
        (PlayerInRange, PlayerInWarningRange, _customizationController) = (false, false, null);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (!other.IsPlayer())
            return;

        (PlayerInRange, PlayerGameObject) = (true, other.GameObject);
        _customizationController = other.GetComponent<CharacterCustomizationController>();
        OnPlayerEnter(other);
    }

    protected override void TriggerExited(Collider other)
    {
        if (other.IsPlayer())
            (PlayerInRange, _customizationController) = (false, null);
    }

    private void Subscribe()
    {
        _updateManager?.Subscribe(CheckRange, TriggerType.OncePer200MsGameTime);
        _updateManager?.Subscribe(UpdateAnimation, TriggerType.OncePerFrameGameTime);
    }

    /// <summary>The player is looked up each time, since a hazard may be placed before them.</summary>
    private void CheckRange(float timePassed)
    {
        if (_gameObjectLookupService.GetPlayer() is not { } player)
            return;

        float distance = Vector3.Distance(Transform.Position, player.Transform.Position);
        PlayerInWarningRange = distance < WarningRange;
        UpdateBehaviour(distance);
    }

    private void Resist(int animation)
    {
        if (_customizationController.Exists())
            OnPlayerResist(animation);
        DisplayText(_localizationService.GetTranslation("Combat.Resisted"), TextBlock.ColorType.Neutral, TextIcon);
    }

    private void Hit(HazardModel hazard, int animation)
    {
        if (_customizationController is { } figure && figure.Exists())
        {
            OnPlayerDamage(animation);
            AudioService.PlaySfx(DamageSfx);
            if (DamageParticle.Exists())
                _instantiationService.InstantiatePrefabAsChild(DamageParticle, figure.GameObject).Transform.Translate(Vector3.Up);
        }

        _characterService.ReceiveDamage(hazard.Definition.Damage);
        _injuries.Inflict(hazard);
        DisplayText(hazard.Definition.Damage.ToString(), TextBlock.ColorType.Negative, TextIcon);
    }

    private void LightOnly(int step)
    {
        for (int i = 0; i < AOEParticles.Length; i++)
            AOEParticles[i].GameObject.SetActive(i == step);
    }
}
