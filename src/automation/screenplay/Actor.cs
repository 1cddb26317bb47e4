namespace UIAutomation.Screenplay;

/// <summary>Who a story is about: has abilities, attempts tasks and expects consequences.</summary>
public sealed class Actor(string name)
{
    private readonly Dictionary<Type, IAbility> _abilities = [];

    /// <summary>In the order of their registration, for as long as the world runs.</summary>
    public static List<Actor> ExistingActors => World.Current.Lasting<List<Actor>>();

    public string Name { get; set; } = name;

    /// <summary>The registered actor of that name, or a new one who is registered now.</summary>
    public static Actor Named(string name)
    {
        if (GetActorNamed(name) is not { } actor)
            ExistingActors.Add(actor = new Actor(name));
        return actor;
    }

    public static bool ActorNamedExists(string name) => GetActorNamed(name) is not null;

    public static Actor? GetActorNamed(string name) => ExistingActors.Find(actor => actor.Name == name);

    /// <summary>A second ability of one kind is dropped.</summary>
    public Actor Can(IAbility ability)
    {
        if (!_abilities.ContainsKey(ability.GetType()))
            _abilities[ability.GetType()] = ability.AsActor(this);
        return this;
    }

    public IAbility? AbilityTo(Type kind) => _abilities.GetValueOrDefault(kind);

    public TAbility? AbilityTo<TAbility>() where TAbility : class, IAbility => (TAbility?)AbilityTo(typeof(TAbility));

    public Steps AttemptsTo(params IReadOnlyList<IPerformable> performables)
    {
        for (int i = 0, count = performables.Count; i < count; i++)
            yield return Step.For(performables[i].PerformAs(this));
    }

    /// <summary>The same as <see cref="AttemptsTo"/>, in the words of a Given.</summary>
    public Steps WasAbleTo(params IReadOnlyList<IPerformable> performables) => AttemptsTo(performables);

    public void Should<T>(params IConsequence<T>[] consequences) =>
        Array.ForEach(consequences, consequence => consequence.EvaluateFor(this));
}
