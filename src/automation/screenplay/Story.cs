using UIAutomation.TestModule;

namespace UIAutomation.Screenplay;

/// <summary>A test script told as Given, When and Then, with a part before and a part after.</summary>
public abstract class Story : EngineTestScript
{
    public static readonly IAction DoNothing = Wait.For(0f);

    private Actor _actor = null!;

    /// <summary>For each kind of story that runs, the driver by which it ends itself while its actor uses another.</summary>
    public static Dictionary<Type, EngineDriver> TempEngineDrivers => World.Current.Lasting<Dictionary<Type, EngineDriver>>();

    public static BooleanQuestionConsequence SeeThat(IQuestion<bool> question) => new(question);

    public static QuestionConsequence<T> SeeThat<T>(IQuestion<T> question, Matcher<T> matcher) => new(question, matcher);

    /// <summary>Each consequence asks the question anew.</summary>
    public static IConsequence<T>[] SeeThat<T>(IQuestion<T> question, Matcher<T>[] matchers) =>
        [.. matchers.Select(matcher => SeeThat(question, matcher))];

    public static Actor GivenThat(Actor actor) => actor;

    public static Actor AndThat(Actor actor) => actor;

    public static Actor When(Actor actor) => actor;

    public static Actor Then(Actor actor) => actor;

    public static Actor And(Actor actor) => actor;

    public static Actor But(Actor actor) => actor;

    public static void Then<T>(T actual, Matcher<T> matcher) => matcher.Check(actual);

    public abstract Actor GetActor();

    public abstract Steps StartTestScenario();

    public virtual Steps Before() => OneFrame();

    public virtual Steps After() => OneFrame();

    public Steps StartChildTestScenario<T>() where T : Story => RequireComponent<TestRunner>().StartChildTest(typeof(T));

    protected static Steps OneFrame()
    {
        yield return Step.NextFrame;
    }

    /// <summary>The entry of an earlier run that died is replaced.</summary>
    protected override void Created()
    {
        _actor = GetActor();
        if (_actor.AbilityTo<PlayTheGame>() is null)
            _actor.Can(PlayTheGame.With(Driver));
        else
            TempEngineDrivers[GetType()] = Driver;
    }

    protected sealed override Steps Run()
    {
        yield return Step.For(Before());
        yield return Step.For(StartTestScenario());
        yield return Step.For(After());
        (TempEngineDrivers.Remove(GetType(), out var own) ? own : PlayTheGame.As(_actor).Driver).Quit();
    }
}
