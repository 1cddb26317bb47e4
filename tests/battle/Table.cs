/*
 * Builds a small battle by hand, so that tests can call the combat rules directly and work out the
 * results in their heads. The constructor starts a rig whose random service is the loaded dice,
 * resets the character, publishes an empty combat model and seats the player in it. Tests then add
 * enemies or a pet, and queue or play actions through the rig's combat service. Rig, model and
 * dice are shared by everything at the table, and disposing the table disposes the rig.
 */
using ORV.Combat;
using static ORV.Models.BalancingModel;

namespace ORV.Tests.Battle;

/// <summary>
/// A battle without an arena, with loaded dice. Everybody has attack 10, defence 4 and 100 health: a blow does 21.
/// </summary>
public sealed class Table : IDisposable
{
    public Table()
    {
        // Dice comes from a property initialiser, which runs before this body, so the services and
        // the participants roll the same instance.
        Rig = new Rig(new RigSettings { Bind = container => container.Replace<RandomService>(Dice) }).LogIn();
        var character = Rig.Models.Get<CharacterModel>();
        character.Perks.Clear();
        character.AttributeModifier = new();
        character.AttributeCurrent = character.AttributeBase =
            new() { Attack = 10, Defense = 4, MaxHitpoints = 100, AttackSpeed = 20 };
        character.Health = 100;
        Rig.Models.Set(Model);
        Rig.Broker.Pub(Model);
        Model.PlayerParticipant = Player =
            Seat(new CharacterCombatParticipant(character, Figure(isPlayer: true), Dice) { Initiative = 0 });
    }

    public Rig Rig { get; }

    public LoadedDice Dice { get; } = new();

    public CombatModel Model { get; } = new();

    public CombatParticipant Player { get; }

    public CombatService Rules => Rig.Get<CombatService>();

    /// <summary>
    /// The cost is 30 initiative. The type is the same for each call, so the resource link that
    /// Seat stores for one such move serves them all.
    /// </summary>
    public static CombatActionDefinition Move(CombatTarget target, params CombatEffectDefinition[] effects) =>
        new() { Type = "Move", Initiative = 30, CombatActionTarget = target, CombatEffects = [.. effects] };

    public static CombatEffectDefinition Effect(
        CombatEffectType type, string value, CombatTarget target = CombatTarget.Default) =>
        new() { CombatEffectType = type, Value = value, CombatEffectTarget = target, Trigger = 1 };

    public static void Put(CombatParticipant fighter, int stance, int seconds = 10) =>
        fighter.Stance.Add(new() { Stance = stance, Duration = seconds });

    /// <summary>
    /// The change runs before the monster is built, so Seat also links the actions it adds. The
    /// first enemy becomes the selected target and later ones leave that choice alone.
    /// </summary>
    public MonsterCombatParticipant Enemy(Action<EnemyDefinition>? change = null)
    {
        var definition = new EnemyDefinition
        {
            Type = $"enemy_{Model.AliveEnemies.Count}",
            Attack = 10,
            Defence = 4,
            HitPoints = 100,
            CombatActions = [Move(CombatTarget.Enemy)],
        };
        change?.Invoke(definition);
        var monster = new MonsterModel(1, new(definition), definition, [], new EnemyGroupModel(), isLeader: false);
        var enemy = Seat(new MonsterCombatParticipant(monster, Figure(), Dice, CombatFaction.Enemies, spawned: false));
        Model.AliveEnemies.Add(enemy);
        Model.SelectedTarget ??= enemy;
        return enemy;
    }

    public CombatParticipant Pet() => Model.PetParticipant =
        Seat(new PetCombatParticipant(Rig.Models.Get<CharacterModel>().EquippedPet!, Figure(isPet: true), Dice));

    public bool Queue(CombatParticipant actor, CombatActionDefinition action, CombatParticipant? target)
    {
        // Filled up before each attempt, so a refusal doesn't come from want of initiative, and a
        // refused action leaves exactly 100.
        actor.Initiative = 100;
        return Rules.QueueCombatAction(actor, target, action, link: null, CombatStateActionType.Queued);
    }

    /// <summary>
    /// Expects an empty queue: GetNextAction takes whatever stands first, which may otherwise be an
    /// older action.
    /// </summary>
    public CombatActionResult Play(CombatParticipant actor, CombatActionDefinition action, CombatParticipant target)
    {
        Assert.True(Queue(actor, action, target));
        return Rules.GetNextAction()!;
    }

    public void Dispose() => Rig.Dispose();

    private T Seat<T>(T fighter)
        where T : CombatParticipant
    {
        fighter.IsCurrentlyParticipating = true;
        fighter.ParticipantBehaviour.Participant = fighter;
        // Assigning by key lets actions share a type, where Add would throw on the second.
        foreach (var action in fighter.PossibleActions.Concat(fighter.PossibleStateActions.Values))
            fighter.ResourceLinks[action.Type] = new CombatActionResourceLink();

        Model.Participants.Add(fighter);
        return fighter;
    }

    private ParticipantBehaviour Figure(bool isPlayer = false, bool isPet = false)
    {
        var figure = new GameObject().AddComponent(new ParticipantBehaviour { IsPlayer = isPlayer, IsPet = isPet });
        Rig.Container.Inject(figure);
        return figure;
    }
}

/// <summary>Every float lies in the middle of its range, and a choice takes the first unless another is set.</summary>
public sealed class LoadedDice : RandomService
{
    public Queue<int> Choices { get; } = [];

    public int Twenty { get; set; } = 10;

    public override int Roll20() => Twenty;

    /// <summary>
    /// A queued choice is returned as it is, without a check against min and max.
    /// </summary>
    public override int Range(int min, int max) => Choices.TryDequeue(out int choice) ? choice : min;

    public override float FloatRange(float min, float max) => (min + max) / 2;
}
