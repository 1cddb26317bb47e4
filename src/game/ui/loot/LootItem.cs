using ORV.Msgs.Ui;

namespace ORV.Views;

/// <summary>A pooled icon of loot: it pops out, rests, flies to whoever has claimed it and shrinks away there.</summary>
public sealed class LootItem : Component
{
    private const float TimeUntilDestroy = 3f;

    public Image Image = null!;

    /// <summary>The part that moves and shrinks.</summary>
    public GameObject Root = null!;

    public float DropoutAnimationTime = 0.8f;
    public float MoveAnimationTime = 0.6f;
    public float ScaleDownAnimationTime = 0.4f;

    /// <summary>In hundredths of the screen's width.</summary>
    public float SpreadRadius = 0.5f;

    public Vector3 SpawnOffset;
    public Vector3 ItemIconScale = Vector3.One;
    public Vector3 ExpIconScale = Vector3.One;
    public Vector3 KeyIconScale = Vector3.One;
    public Vector3 PremiumIconScale = Vector3.One;
    public Vector3 WaterIconScale = Vector3.One;
    public Vector3 KnowledgeIconScale = Vector3.One;
    public Vector3 RankingPointsScale = Vector3.One;
    public Vector3 ShellsScale = Vector3.One;
    public Vector3 PetShardScale = Vector3.One;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly UiService _uiService = null!;

    private ObjectPool? _pool;
    private Flight? _flight;
    private float _flightTime;
    private float _age;
    private LootTypeEnum _lootType;
    private bool _isFromWorld;

    /// <summary>What can fly.</summary>
    public enum LootTypeEnum
    {
        None,
        InventoryItem,
        Exp,
        MysteryKey,
        Premium,
        KnowledgeAncient,
        KnowledgeAnimal,
        KnowledgeElemental,
        KnowledgePlant,
        KnowledgeTechnology,
        Water,
        Shells,
        PetShard,
        CoopCoins,
    }

    /// <summary>How much a goal wants an icon.</summary>
    public enum GoalPriority
    {
        None,
        Fallback,
        Normal,
        Important,
    }

    public LootTypeEnum LootType => _lootType;

    public bool IsKnowledgeType => LootType is >= LootTypeEnum.KnowledgeAncient and <= LootTypeEnum.KnowledgeTechnology;

    private Vector3 StartScale => LootType switch
    {
        LootTypeEnum.InventoryItem => ItemIconScale,
        LootTypeEnum.Exp => ExpIconScale,
        LootTypeEnum.MysteryKey => KeyIconScale,
        LootTypeEnum.Premium => PremiumIconScale,
        LootTypeEnum.Water => WaterIconScale,
        LootTypeEnum.Shells => ShellsScale,
        LootTypeEnum.PetShard => PetShardScale,
        _ => IsKnowledgeType ? KnowledgeIconScale : Vector3.One,
    };

    public float GetTotalAnimationTime() => DropoutAnimationTime + MoveAnimationTime + ScaleDownAnimationTime;

    /// <summary>Places the icon and announces it, so that a goal can claim it.</summary>
    /// <param name="source">Where on the screen it pops out; without one, the middle, where the player is.</param>
    public void Init(Sprite? icon, LootTypeEnum lootType, ObjectPool? pool, Vector3? source = null)
    {
        AbandonFlight();
        _pool = pool;
        _lootType = lootType;
        _age = 0;
        _isFromWorld = !_uiService.IsAnyScreenOrPopupOpen();
        Image.Sprite = icon;

        var offset = RandomStream.Shared.InsideUnitSphere() * SpreadRadius * World.ScreenSize.X / 100 + SpawnOffset;
        Root.Transform.LocalPosition = offset with { Z = 0 };
        if (source is { } point)
            Root.Transform.Position += (point - Transform.Position) with { Z = 0 };
        Root.Transform.LocalScale = StartScale;
        _messageBroker.Pub(new LootDroppedInScene(this));
    }

    /// <summary>Claims the icon; false if a goal of the same or a higher priority has it.</summary>
    /// <remarks>Of an accepted claim exactly one callback runs: <paramref name="lost"/> if the icon never arrives.</remarks>
    public bool AnimateToPosition(Vector3 goal, GoalPriority priority, Action? done = null, Action? lost = null)
    {
        if (priority <= (_flight?.Priority ?? GoalPriority.None))
            return false;

        AbandonFlight();
        _flight = new Flight(Root.Transform.Position, Root.Transform.LocalScale, goal, priority, done, lost);
        _flightTime = 0;
        return true;
    }

    protected override void Update()
    {
        _age += World.Clock.DeltaTime;

        // A window that opens over the world lies over what flies there, too.
        Image.IsEnabled = !_isFromWorld || !_uiService.IsAnyScreenOrPopupOpen();
        if (_flight is { } arrived && _flightTime >= GetTotalAnimationTime())
        {
            _flight = null;
            arrived.Done?.Invoke();
            Release();
        }
        else if (_age >= TimeUntilDestroy)
        {
            Release();
        }
        else if (_flight is { } flight)
        {
            Fly(flight);
        }
    }

    protected override void Disabled() => AbandonFlight();

    private void Fly(Flight flight)
    {
        _flightTime += World.Clock.DeltaTime;
        float moving = _flightTime - DropoutAnimationTime;
        if (moving <= 0)
            return;

        Root.Transform.Position = SwingAroundOrigin(flight.Start, flight.Goal, Maths.Clamp01(moving / MoveAnimationTime));
        Root.Transform.LocalScale = Maths.Lerp(flight.Scale, Vector3.Zero, (moving - MoveAnimationTime) / ScaleDownAnimationTime);
    }

    /// <summary>Blends direction and distance as seen from the screen's corner, which bends the way into an arc.</summary>
    private static Vector3 SwingAroundOrigin(Vector3 from, Vector3 to, float share)
    {
        var (sin, cos) = MathF.SinCos(float.Lerp(MathF.Atan2(from.Y, from.X), MathF.Atan2(to.Y, to.X), share));
        return new Vector3(cos, sin, 0) * float.Lerp(from.XY.Length(), to.XY.Length(), share);
    }

    private void Release()
    {
        AbandonFlight();
        _pool.OrNull()?.ReleasePooled(GameObject);
    }

    private void AbandonFlight()
    {
        var lost = _flight?.Lost;
        _flight = null;
        lost?.Invoke();
    }

    private readonly record struct Flight(
        Vector3 Start, Vector3 Scale, Vector3 Goal, GoalPriority Priority, Action? Done, Action? Lost);
}
