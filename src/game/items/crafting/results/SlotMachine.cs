using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>A reel with a slot for each rarity, which spins until it is told where to stop.</summary>
/// <remarks>Its children are the slots, in the order of the rarities; they hang from its top edge by their lower one.</remarks>
public sealed class SlotMachine : Component
{
    private const float StayFocusedDuration = 0.75f;
    private const float StopTolerance = 0.66f;

    /// <summary>Canvas units a second.</summary>
    public float StandardScrollDistance = 1000;
    public float MinimumScrollDistance = 100;
    public GameObject EffectsContainer = null!;
    public Image Glow = null!;
    public ParticleEffect Sparkles = null!;
    public ItemRarityColorsResourceLink ColorScheme = null!;

    private List<RectTransform> _slots = [];
    private RectTransform? _lockedSlot;
    private ItemRarity _lockedRarity;
    private Action? _onFinish;
    private float _randomOffset;
    private bool _isSpinning;
    private bool _hasTurnCompleted;

    private float Height => ((RectTransform)Transform).Height;

    /// <summary>How far the point at which the reel stops is above its middle line.</summary>
    private float DistanceToGo => _lockedSlot!.Offset.Y + _randomOffset + Height / 2;

    public void Init(Sprite? sprite)
    {
        Reset();
        _slots = [.. Transform.Children.ToArray().OfType<RectTransform>().Where(child => child != EffectsContainer.Transform)];
        GetComponentsInChildren<InventoryItemSlot>(includeInactive: true).ForEach(item => item.SetSprite(sprite));
        _isSpinning = true;
    }

    /// <summary>The reel goes round once more before it brakes. A rarity that it has no slot for ends it at once.</summary>
    public void LockAt(ItemRarity rarity, Action onFinish)
    {
        if (!_isSpinning)
            return;

        (_lockedRarity, _onFinish, _hasTurnCompleted) = (rarity, onFinish, false);
        _lockedSlot = _slots.ElementAtOrDefault((int)rarity);
        if (_lockedSlot.Exists())
        {
            _randomOffset = RandomStream.Shared.Range(1, _slots.Max(slot => slot.Height) - 1);
            return;
        }

        _isSpinning = false;
        onFinish();
    }

    public void Reset()
    {
        _lockedSlot = null;
        _isSpinning = _hasTurnCompleted = false;
        EffectsContainer.SetActive(false);
        EffectsContainer.Transform.SetParent(Transform, keepWorldPlacement: false);
    }

    protected override void Update()
    {
        if (!_isSpinning)
            return;

        float seconds = World.Clock.DeltaTime;
        Move(_hasTurnCompleted
            ? Math.Min(DistanceToGo, Math.Clamp(DistanceToGo, MinimumScrollDistance, StandardScrollDistance) * seconds)
            : StandardScrollDistance * seconds);
        if (_hasTurnCompleted && MathF.Abs(DistanceToGo) < StopTolerance)
            StartRoutine(Finish());
    }

    private void Move(float distance)
    {
        foreach (var slot in _slots)
        {
            float y = slot.Offset.Y - distance;
            if (y < -Height)
            {
                y += Height;
                _hasTurnCompleted |= slot == _lockedSlot;
            }

            slot.Offset = new Vector2(0, y);
        }
    }

    private IEnumerator<Wait> Finish()
    {
        _isSpinning = false;
        Glow.Color = Sparkles.StartColor = ColorScheme.GetColor(_lockedRarity);
        EffectsContainer.Transform.SetParent(_lockedSlot, keepWorldPlacement: false);
        EffectsContainer.Transform.SetSiblingIndex(0);
        EffectsContainer.SetActive(true);
        Sparkles.Clear();
        Sparkles.Play();
        yield return Wait.Seconds(StayFocusedDuration);

        Reset();
        _onFinish?.Invoke();
    }
}
