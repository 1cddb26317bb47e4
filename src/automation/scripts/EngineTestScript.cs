namespace UIAutomation.TestModule;

/// <summary>A test that runs inside the game. Only classes derived from this one can be started from outside.</summary>
public abstract class EngineTestScript : Component
{
    private Routine? _run;

    protected EngineTestScript() => Driver = new EngineDriver(this);

    /// <summary>True once it has quit, and also if its routine has ended or died without.</summary>
    public bool IsOver => !IsEnabled || _run is { IsDone: true };

    protected EngineDriver Driver { get; }

    /// <summary>The script with that namespace and name, if there is one.</summary>
    public static Type? Find(string fullName) => TypeCatalogue.Candidates(fullName.Replace('+', '.'), typeof(EngineTestScript))
        .Find(type => type.FullName == fullName && !type.IsAbstract);

    /// <summary>Drives the game, and ends with <see cref="EngineDriver.Quit"/>.</summary>
    protected abstract IEnumerator<Wait> Run();

    protected override void Started() => _run = StartRoutine(Run());
}
