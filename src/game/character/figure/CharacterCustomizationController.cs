using ORV.Combat;
using ORV.Objectives.Events;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Controller;

/// <summary>Assembles a person from five parts, dresses and arms it, brings its pet, and animates the parts as one.</summary>
/// <remarks>Each part has an animator; the first one's pose moves the skeleton that all of them share.</remarks>
public class CharacterCustomizationController : Component
{
    public const string Female = "Female";
    public const string Male = "Male";
    public const string AnimatorSyncLayer = "WithKnife";
    public const int CarryWeaponAnimatorLayer = 2;
    public const int HungerAnimatorLayer = 3;

    public Model? MaleAvatar;
    public Model? FemaleAvatar;
    public AnimatorGraph? MaleAnimationController;
    public AnimatorGraph? FemaleAnimationController;

    /// <summary>In the order of the model's body parts; a slot is empty until its part is built.</summary>
    [Transient] public Animator?[] BodyPartAnimators = [];

    public Gradient SkinColorGradient = Gradient.White;
    public float SkinColor;
    public Gradient EyeColorGradient = Gradient.White;
    public float EyeColor;
    public Gradient HairColorGradient = Gradient.White;
    public float HairColor;

    /// <summary>A co-op partner starts asleep.</summary>
    public bool PutToSleepOnLoad = true;

    /// <summary>Looks and dresses like the player without being the player, as for a portrait.</summary>
    public bool MirrorsPlayer;

    /// <summary>Off for the castaway of a time before there were pets.</summary>
    public bool BringsPet = true;

    /// <summary>Off for the castaway of a time before anything was made or found.</summary>
    public bool WearsEquipment = true;

    // A subclass is asked for its model before fields of its own are injected.
    [Inject] protected readonly FriendErrandsService FriendErrandsService = null!;
    [Inject] protected readonly ResourceLinkingService ResourceLinkingService = null!;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;

    private readonly Dictionary<BodyPartType, GameObject> _bodyParts = [];
    private readonly Dictionary<ItemCategory, string> _equipment = [];
    private readonly List<Routine> _routines = [];
    private readonly BodyAnimation _animation;
    private readonly CarriedEquipment _hands;
    private readonly PetSpawner _pet;
    private BaseCharacterModel? _model;
    private Action<int>? _modelBuildComplete;
    private bool _isUpdateWaiting;
    private bool _isCompletionAwaited;

    public CharacterCustomizationController()
    {
        _animation = new BodyAnimation(this);
        _hands = new CarriedEquipment(this);
        _pet = new PetSpawner(this);
    }

    public enum AnimationStateTriggerType { Bool, Trigger, Float }

    internal BaseCharacterModel Model => _model ?? throw new InvalidOperationException($"{this} shows nobody.");

    internal List<InventoryItemModel> Equipment => WearsEquipment ? Model.Equipment : [];

    internal bool IsPlayer { get; private set; }

    internal bool IsCoop { get; private set; }

    internal bool IsUpdateRunning { get; private set; }

    /// <summary>All parts have been built.</summary>
    internal bool IsComplete => !_isUpdateWaiting && _bodyParts.Count > 0 && _animation.AreAnimatorsInitialized();

    /// <summary>The face is never replaced; what is worn on the head replaces the hair.</summary>
    public static ItemCategory? GetCategoryForBodyPart(BodyPartType type) => type switch
    {
        BodyPartType.Boots => ItemCategory.Feet,
        BodyPartType.Hair => ItemCategory.Head,
        BodyPartType.Pants => ItemCategory.Legs,
        BodyPartType.Torso => ItemCategory.Torso,
        _ => null,
    };

    /// <summary>The categories in which something was put on, changed or taken off.</summary>
    public static List<ItemCategory> FindOutdatedBodyParts(
        List<InventoryItemModel> newEquipment, IReadOnlyDictionary<ItemCategory, string> currentEquipment) =>
    [
        .. newEquipment.Select(item => item.ItemDefinition)
            .Where(worn => currentEquipment.GetValueOrDefault(worn.Category) != worn.Type)
            .Select(worn => worn.Category),
        .. currentEquipment.Keys.Except(newEquipment.Select(item => item.ItemDefinition.Category)),
    ];

    public static void SetLayerRecursive(GameObject target, int layer) => target.SetLayerRecursively(layer);

    [Inject]
    public void AfterInject(Container container)
    {
        container.Inject(_hands);
        container.Inject(_pet);
        Init();
    }

    public virtual BaseCharacterModel? GetBaseCharacterModel() =>
        IsPlayer || MirrorsPlayer ? _modelCache.Get<CharacterModel>()
        : IsCoop ? _modelCache.Get<StageModel>()?.CoopPartnerModel
        : null;

    public virtual void SetupInitialAnimationState()
    {
        if (IsCoop && PutToSleepOnLoad)
            SetSleepingState(true);
        SetTrigger(CharacterAnimationStates.Idle);
    }

    /// <summary>Rebuilds what has changed. An update that waits already will read the newest equipment.</summary>
    public void UpdateBodyParts(ItemBaseEvent? message = null)
    {
        if (_isUpdateWaiting || _model is null)
            return;

        _isUpdateWaiting = true;
        Run(UpdateModelAsync());
        if (!_isCompletionAwaited)
            Run(TriggerModelCompleteCallback());
    }

    /// <summary>It gets the object's instance id after each build, and at once if the figure stands complete.</summary>
    public void SetModelBuildCompleteCallback(Action<int>? callback)
    {
        _modelBuildComplete = callback;
        if (!_isCompletionAwaited && IsComplete)
            callback?.Invoke(GameObject.InstanceId);
    }

    public void UpdateBodyColors()
    {
        foreach (var type in _bodyParts.Keys)
            ApplyBodyColors(type);
    }

    public void UpdateCharacterPet(PetStableModel? stable = null)
    {
        if (BringsPet)
            _pet.Update();
    }

    public PetMovementController? GetPet() => _pet.Pet;

    public void ShowRightHandCombatEquip(ItemResourceLink itemResourceLink) => _hands.ShowWeapon(itemResourceLink);

    public void DestroyRightHandEquip() => _hands.DestroyWeapon();

    /// <summary>Has the right hand hold that in place of the weapon, or nothing.</summary>
    public void TakeTool(GameObject? template) => _hands.TakeTool(template);

    public void PutToolAway() => _hands.PutToolAway();

    public void EquipLeftHand(GameObject? template) => _hands.EquipLeftHand(template);

    /// <summary>Like the other requests it waits while the parts are being built. Gives the first part's relay.</summary>
    public AnimationClipCallbackHelper? SetBool(int parameterHash, bool value, Action<int>? stateEndedCallback = null) =>
        _animation.ApplyOrEnqueue(new(AnimationStateTriggerType.Bool, parameterHash, value, 0, stateEndedCallback));

    public virtual AnimationClipCallbackHelper? SetTrigger(int parameterHash, Action<int>? stateEndedCallback = null) =>
        _animation.ApplyOrEnqueue(new(AnimationStateTriggerType.Trigger, parameterHash, false, 0, stateEndedCallback));

    public AnimationClipCallbackHelper? SetFloat(int parameterHash, float value) =>
        _animation.ApplyOrEnqueue(new(AnimationStateTriggerType.Float, parameterHash, false, value, null));

    public void SetSleepingState(bool sleeping) => SetBool(CharacterAnimationStates.SleepingState, sleeping);

    public void EnterCombatStance()
    {
        _animation.SetCombatStance(true);
        _hands.PlaceWeapon(inCombat: true);
    }

    public void ExitCombatStance()
    {
        _animation.SetCombatStance(false);
        if (IsPlayer)
            _hands.PlaceWeapon(inCombat: false);
    }

    /// <summary>Runs on while the figure is switched off, and ends with it.</summary>
    internal Routine Run(IEnumerator<Wait> steps)
    {
        var routine = _coroutineProvider.StartCoroutine(steps);
        _routines.RemoveAll(static known => known.IsDone);
        _routines.Add(routine);
        return routine;
    }

    protected override void Enabled() => _animation.RestoreBools();

    protected override void Destroyed()
    {
        if (_model is null)
            return;

        _model = null;
        _routines.ForEach(static routine => routine.Stop());
        foreach (var part in _bodyParts.Values)
            part.Destroy();
        _bodyParts.Clear();
        _pet.Dismiss();
    }

    private void Init()
    {
        var fighter = GetComponent<ParticipantBehaviour>();
        (IsPlayer, IsCoop) = (fighter?.IsPlayer ?? false, fighter?.IsCoop ?? false);
        if (_model is not null || (_model = GetBaseCharacterModel()) is null)
            return;

        BodyPartAnimators = new Animator?[_model.BodyParts.Count];
        GetComponent<Skeleton>()?.Model = _model.IsFemale ? FemaleAvatar : MaleAvatar;
        UpdateBodyParts();
        if (IsPlayer || MirrorsPlayer)
        {
            _messageBroker.Sub<ItemEquipEvent>(UpdateBodyParts);
            _messageBroker.Sub<ItemUnequipEvent>(UpdateBodyParts);
        }
        if (IsPlayer)
            _messageBroker.Sub<PetStableModel>(UpdateCharacterPet);
        if (IsPlayer || IsCoop)
            UpdateCharacterPet();
        SetupInitialAnimationState();
    }

    private IEnumerator<Wait> UpdateModelAsync()
    {
        while (IsUpdateRunning)
            yield return Wait.NextFrame;

        (IsUpdateRunning, _isUpdateWaiting) = (true, false);
        try
        {
            var outdated = FindOutdatedBodyParts(Equipment, _equipment);
            _equipment.Clear();
            foreach (var item in Equipment)
                _equipment[item.ItemDefinition.Category] = item.ItemDefinition.Type;

            foreach (var (slot, type) in Model.BodyParts.Keys.Index().ToList())
            {
                if (!BodyPartAnimators[slot].Exists() || outdated.Exists(category => category == GetCategoryForBodyPart(type)))
                    yield return Wait.For(BuildPart(type, slot));
            }
            yield return Wait.For(_hands.Arm(_equipment.GetValueOrDefault(ItemCategory.Hands)));

            _animation.SyncronizeAnimatorControllers();
            if (IsPlayer || IsCoop)
                SetLayerRecursive(GameObject, Layers.IndexOf(IsPlayer ? "Player" : "Coop"));
        }
        finally
        {
            IsUpdateRunning = false;
        }
    }

    /// <summary>The old part stays until the new one is at hand, so that the figure never shows a gap.</summary>
    private IEnumerator<Wait> BuildPart(BodyPartType type, int slot)
    {
        GameObject? template = null;
        bool isFemale = Model.IsFemale;
        if (FindEquipmentBodyPartTemplate(type) is { } item)
        {
            yield return Wait.For(ResourceLinkingService.GetAsync<ItemResourceLink>(
                item, link => template = isFemale ? link?.FemaleModel : link?.MaleModel));
        }
        if (!template.Exists())
        {
            yield return Wait.For(ResourceLinkingService.GetAsync<CharacterBodyPartResourceLink>(
                (isFemale ? Female : Male) + type, link => template = link?.GetVariant(Model.BodyParts[type])));
        }

        _instantiationService.DestroyInstance(_bodyParts.GetValueOrDefault(type));
        var part = _bodyParts[type] = _instantiationService.InstantiatePrefabAsChild(template, GameObject)
            ?? throw new InvalidOperationException($"There is no model for the {type} of {this}.");
        part.Layer = GameObject.Layer;
        ApplyBodyColors(type);

        var animator = BodyPartAnimators[slot] = part.GetComponent<Animator>() ?? part.AddComponent<Animator>();
        animator.Clips = (isFemale ? FemaleAvatar : MaleAvatar)?.Clips;
        animator.Graph = isFemale ? FemaleAnimationController : MaleAnimationController;
        if (!part.GetComponent<AnimationClipCallbackHelper>().Exists())
            part.AddComponent<AnimationClipCallbackHelper>();
        GetComponent<Skeleton>()?.PosedBy = BodyPartAnimators[0];
    }

    private string? FindEquipmentBodyPartTemplate(BodyPartType type) =>
        Equipment.Find(item => item.ItemDefinition.Category == GetCategoryForBodyPart(type))?.ItemDefinition.Type;

    private void ApplyBodyColors(BodyPartType type)
    {
        if (_bodyParts[type].GetComponentInChildren<SkinnedRenderer>(includeInactive: true)?.OwnMaterial is not { } material)
            return;

        if (type == BodyPartType.Head)
            material.SetColor("_Color1", EyeColorGradient.Evaluate(EyeColor));
        material.SetColor(
            "_Color2", type == BodyPartType.Hair ? HairColorGradient.Evaluate(HairColor) : SkinColorGradient.Evaluate(SkinColor));
    }

    private IEnumerator<Wait> TriggerModelCompleteCallback()
    {
        _isCompletionAwaited = true;
        while (!IsComplete)
            yield return Wait.NextFrame;
        _isCompletionAwaited = false;
        _modelBuildComplete?.Invoke(GameObject.InstanceId);
    }

    /// <summary>One request to the animators of all parts.</summary>
    public readonly record struct AnimationStateChangeDescriptor(
        AnimationStateTriggerType Type,
        int TargetState,
        bool BoolValue,
        float FloatValue,
        Action<int>? AnimationStateEndedCallback);
}
