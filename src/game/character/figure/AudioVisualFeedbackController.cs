using ORV.Combat;
using ORV.Objectives.Events;
using static ORV.Helpers.SfxConstants;
using static ORV.Objectives.Events.AudioVisualFeedbackBaseEvent;

namespace ORV.Controller;

/// <summary>Shows and sounds what happens to the player: a level, a meal, a cure, an item that comes, goes or changes.</summary>
public sealed class AudioVisualFeedbackController : Component
{
    public GameObject? HealParticle;
    public SfxResource HealSfx;
    public float HealEffectDelay;
    public GameObject? LevelupParticle;
    public SfxResource LevelupSfx;
    public float LevelupEffectDelay;
    public GameObject? EatParticle;
    public SfxResource EatSfx;
    public float EatEffectDelay;
    public GameObject? ItemBrokeParticle;
    public SfxResource ItemBrokeSfx;
    public float ItemBrokeEffectDelay;
    public GameObject? ItemEquipParticle;
    public SfxResource ItemEquipSfx;
    public float ItemEquipEffectDelay;
    public GameObject? ItemRepairParticle;
    public SfxResource ItemRepairSfx;
    public float ItemRepairEffectDelay;
    public GameObject? ItemSellParticle;
    public SfxResource ItemSellSfx;
    public float ItemSellEffectDelay;
    public GameObject? ItemReceiveParticle;
    public SfxResource ItemReceiveDefaultSfx;
    public SfxResource ItemReceiveKnowledgeSfx;
    public SfxResource ItemReceiveBlueprintSfx;
    public SfxResource ItemReceivePremiumSfx;
    public SfxResource ItemReceiveXpSfx;
    public float ItemReceiveEffectDelay;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;

    private bool _isListening;

    [Inject]
    public void Init()
    {
        if (_isListening)
            return;
        if (GetComponent<CharacterCustomizationController>() is not { } character)
        {
            LoggingService.LogError("CharacterCustomizationController not found for audio visual feedback controller");
            return;
        }

        _isListening = true;
        On<HealFeedbackEvent>(_ =>
        {
            character.SetTrigger(CharacterAnimationStates.Eat);
            Play(HealParticle, HealSfx, HealEffectDelay);
        });
        On<LevelupFeedbackEvent>(_ => Play(LevelupParticle, LevelupSfx, LevelupEffectDelay));
        On<EatFeedbackEvent>(_ => Play(EatParticle, EatSfx, EatEffectDelay));
        On<ItemBrokeFeedbackEvent>(_ => Play(ItemBrokeParticle, ItemBrokeSfx, ItemBrokeEffectDelay));
        On<ItemEquipFeedbackEvent>(_ => Play(ItemEquipParticle, ItemEquipSfx, ItemEquipEffectDelay));
        On<ItemRepairFeedbackEvent>(_ => Play(ItemRepairParticle, ItemRepairSfx, ItemRepairEffectDelay));
        On<ItemSellFeedbackEvent>(_ => Play(ItemSellParticle, ItemSellSfx, ItemSellEffectDelay));
        On<ItemReceiveFeedbackEvent>(gain => Play(ItemReceiveParticle, SoundOf(gain.ItemType), ItemReceiveEffectDelay));
    }

    private void On<T>(Action<T> handler) => _messageBroker.Listen(this, handler);

    private SfxResource SoundOf(ItemFeedbackType type) => type switch
    {
        ItemFeedbackType.Knowledge => ItemReceiveKnowledgeSfx,
        ItemFeedbackType.Blueprint => ItemReceiveBlueprintSfx,
        ItemFeedbackType.Premium => ItemReceivePremiumSfx,
        ItemFeedbackType.Xp => ItemReceiveXpSfx,
        _ => ItemReceiveDefaultSfx,
    };

    private void Play(GameObject? particle, SfxResource sound, float delay) => _lootFeedbackService.WhenSeen(
        () => _coroutineProvider.StartCoroutine(PlayEffectDelayed(particle, sound, delay)));

    private IEnumerator<Wait> PlayEffectDelayed(GameObject? particle, SfxResource sound, float delay)
    {
        yield return Wait.Seconds(delay);
        if (!this.Exists() || !IsEnabled)
            yield break;

        if (particle.Exists())
            _instantiationService.InstantiatePrefab(particle, Transform.Position);
        _audioService.PlaySfxFromUiResourceLink(sound);
    }
}
