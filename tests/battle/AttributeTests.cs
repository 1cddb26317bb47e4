/*
 * Measures each attribute in play twice, first without gear and then with a modifier that grants
 * just that attribute, and compares both readings with the expected numbers. The theory runs once
 * per enum value, and PromiseOf supplies the gear, a measuring delegate and the two readings. The
 * measuring methods share one table, whose rig holds the game and its models. Since they run twice
 * on that state, those that leave something behind reset it or count from where it stood.
 */
using ORV.Combat;
using ORV.Game.Pathfinding;
using ORV.Models.Embedded;
using ORV.StageGenerator;
using static ORV.Models.BalancingModel;
using static ORV.Tests.Battle.Table;

namespace ORV.Tests.Battle;

/// <summary>What each attribute promises, measured in play without and with something that grants it.</summary>
public sealed class AttributeTests : IDisposable
{
    private readonly Table _table = new();

    public AttributeTests()
    {
        // The base values come first, because Wear works out the current attributes from them.
        // Four of each keeps the factors readable: 4 × 1.25 = 5 for walking and 4 × 1.5 = 6 for
        // sight.
        Me.AttributeBase.WalkingSpeed = Me.AttributeBase.Perception = 4;
        Wear(new());
    }

    /// <summary>
    /// Taken from the enum itself, so a newly added attribute becomes a case at once and fails in
    /// PromiseOf until its promise is stated there.
    /// </summary>
    public static TheoryData<ModifierType> All => new(Enum.GetValues<ModifierType>());

    private CharacterModel Me => Game.Models.Get<CharacterModel>();

    private InventoryModel Backpack => Game.Models.Get<InventoryModel>();

    private CombatParticipant Player => _table.Player;

    private Rig Game => _table.Rig;

    public void Dispose() => _table.Dispose();

    [Theory]
    [MemberData(nameof(All))]
    public void AnAttributeKeepsItsPromise(ModifierType attribute)
    {
        // The expected values are fixed here, before either measurement. For InventorySize,
        // without is the number of stacks held at this moment, the excess when there is no room at
        // all.
        var (gear, measure, without, with) = PromiseOf(attribute);

        Assert.Equal(without, measure(), 0.01f);
        Wear(gear);
        Assert.Equal(with, measure(), 0.01f);
    }

    private void Wear(Modifier gear) => Game.Get<AttributeService>().ApplyModifier(Me, gear, publishUpdate: true);

    /// <summary>
    /// Flat grants add and rates multiply: AttackSpeed 10 lifts 20 to 30, and StarvationRate 1.25
    /// makes 25 × 1.25 = 31.25, which is rounded to 31. Crit doubles 21 to 42 and Dodge brings it
    /// to 0, both because Strike answers the ring with a tap.
    /// </summary>
    private (Modifier Gear, Func<float> Measure, float Without, float With) PromiseOf(ModifierType attribute) => attribute switch
    {
        ModifierType.Attack => (new() { Attack = 10 }, () => Strike(Player, _table.Enemy()), 21, 81),
        ModifierType.AttackSpeed => (new() { AttackSpeed = 10 }, InitiativeInASecond, 20, 30),
        ModifierType.Defense => (new() { Defense = 5 }, () => Strike(_table.Enemy(), Player), 21, 11),
        ModifierType.MaxHitPoints => (new() { MaxHitpoints = 25 }, HealthAfterRest, 100, 125),
        ModifierType.Toughness => (new() { Toughness = 1 }, InjuriesFromABite, 1, 0),
        ModifierType.InventorySize => (new() { InventorySize = 99 }, StacksTooMany, Backpack.Items.Count, 0),
        ModifierType.Crit => (new() { Crit = 50 }, () => Strike(Player, _table.Enemy()), 21, 42),
        ModifierType.Dodge => (new() { Dodge = 50 }, () => Strike(_table.Enemy(), Player), 21, 0),
        ModifierType.StarvationRate => (new() { StarvationRate = 1.25f }, HungerInFiveMinutes, 25, 31),
        ModifierType.ExperienceRate => (new() { ExperienceRate = 1.5f }, ExperienceFromAWolf, 30, 45),
        ModifierType.WalkingSpeed => (new() { WalkingSpeed = 1.25f }, MetresASecond, 4, 5),
        ModifierType.Perception => (new() { Perception = 1.5f }, MetresOfSight, 4, 6),
        _ => throw new ArgumentOutOfRangeException(nameof(attribute), attribute, "What does it do for the player?"),
    };

    /// <summary>The player taps in time whenever there is something to tap.</summary>
    private float Strike(CombatParticipant attacker, CombatParticipant defender)
    {
        int health = defender.Health;
        // The blow may wait for the tap, so health is compared only after the action has been
        // invoked. Without a ring the action is null and the damage is already done.
        _table.Play(attacker, Move(CombatTarget.Enemy), defender).QuicktimeAction?.Invoke(true);
        return health - defender.Health;
    }

    private float InitiativeInASecond()
    {
        // Starting from zero, with one second and a modifier of 1, the reading equals the gain per
        // second.
        Player.Initiative = 0;
        _table.Rules.TickPlayerParty(Player, delta: 1, modifier: 1);
        return Player.Initiative;
    }

    private float HealthAfterRest()
    {
        Game.Get<CharacterService>().RestoreHealth();
        return Me.Health;
    }

    private float InjuriesFromABite()
    {
        // Injuries from the first bite would be counted again. A chance of 11 just lands with
        // these dice and 10 does not, so one point of toughness is enough to prevent the cut.
        Me.StageBuffs.Clear();
        Strike(_table.Enemy(wolf => (wolf.InjuryChance, wolf.InjuryBuff) = (11, "buff_injury_Cut")), Player);
        return Me.StageBuffs.Count;
    }

    private float StacksTooMany() => Math.Max(0, Backpack.Items.Count - Backpack.Size);

    private float HungerInFiveMinutes()
    {
        // Both readings have to start from the same hunger.
        Me.Hunger.HasFoodBuff = false;
        Game.Get<BuffService>().ActivateHunger(reset: true);
        Game.Rest(TimeSpan.FromMinutes(5));
        return MathF.Round(Me.Hunger.Current);
    }

    private float ExperienceFromAWolf()
    {
        // Counts from the present total, since the experience of the first reading is still there.
        int before = Me.CurrentExperience;
        Game.Get<CharacterService>().GainExp(new EnemyDefinition { Experience = 30 });
        return Me.CurrentExperience - before;
    }

    private float MetresASecond()
    {
        Game.Get<PathfindingService>().Init(new Meadow(), new bool[100, 100], Vector2.Zero, 1);
        var legs = new GameObject("Legs").AddComponent(new PathfindingAgent { IsPlayer = true });
        Game.Container.Inject(legs);
        // The goal is far enough away that the walk is still going on after two seconds, when even
        // at 5 metres a second only 10 are covered.
        legs.GotoPosition(90, 90);
        Game.Rest(TimeSpan.FromSeconds(2));
        return legs.CurrentMovementSpeed;
    }

    private float MetresOfSight()
    {
        var find = new GameObject("Find").AddComponent(new POIDetection { EffectTemplate = new GameObject("Gleam") });
        Game.Container.Inject(find);
        var stage = Game.Models.Get<ActiveStageModel>();
        float metres = 20;
        // Comes nearer by an eighth of a metre until the find gets a child. The step is taken off
        // once more before the check, so a find seen at 4 leaves 3.875, and rounding up gives 4
        // again.
        for (; find.Transform.ChildCount == 0; metres -= 0.125f)
        {
            stage.CharacterPosition = new Vector3(metres, 0, 0);
            Game.Broker.Pub(stage);
        }

        return MathF.Ceiling(metres);
    }

    /// <summary>
    /// Level ground at height zero, so that neither slope nor height can alter the walking speed.
    /// </summary>
    private sealed class Meadow : ICustomTerrain
    {
        public Vector3 Size => new(100, 1, 100);

        public float ScaleXz { get; set; } = 1;

        public float GetWorldYForWorldCoordinates(float worldX, float worldZ) => 0;

        public float GetSteepness(float x01, float z01) => 0;

        public float GetRaycastedWorldHeight(float worldX, float worldZ) => 0;
    }
}
