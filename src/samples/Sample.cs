using System.Reflection;

namespace ORV.Samples;

/// <summary>One state of one screen, named like "Confirmation.Purchase".</summary>
public sealed class Sample
{
    private const BindingFlags States = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    private readonly MethodInfo _state;

    private Sample(MethodInfo state) => _state = state;

    /// <summary>Looked up each time: the workshop may have taken up new code.</summary>
    public static IReadOnlyList<Sample> All =>
    [
        .. from type in typeof(Sample).Assembly.GetTypes()
           where type.IsSubclassOf(typeof(ScreenSample)) && !type.IsAbstract
           from method in type.GetMethods(States)
           orderby type.Name, method.MetadataToken
           select new Sample(method),
    ];

    public string Screen => _state.DeclaringType!.Name[..^nameof(Sample).Length];

    public string Name => $"{Screen}.{_state.Name}";

    /// <summary>The name of a screen alone stands for its first state.</summary>
    public static Sample? Find(string name) => All.FirstOrDefault(sample => sample.Name == name || sample.Screen == name);

    /// <summary>
    /// Runs the start-up of a new container against the master server that has been set, without a start screen.
    /// </summary>
    public static IEnumerator<Wait> LogIn(Container container)
    {
        bool isDone = false;
        container.Resolve<NetworkManager>().Initialize();
        container.Resolve<AuthService>().Initialize();
        container.Resolve<SystemService>().InitializeBaseGameSystems(() => isDone = true);
        yield return Wait.Until(() => isDone);
    }

    /// <summary>Ends when the screen is there.</summary>
    public IEnumerator<Wait> Open(Container container)
    {
        object owner = Activator.CreateInstance(_state.DeclaringType!)!;
        container.Inject(owner);
        if (_state.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, null, null) is IEnumerator<Wait> steps)
            yield return Wait.For(steps);
        yield return Wait.Until(() => !container.Resolve<UiService>().HasLoadingElements());
    }
}
