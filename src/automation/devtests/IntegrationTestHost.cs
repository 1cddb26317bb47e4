using ORV.Game;

namespace ORVTest;

/// <summary>
/// Runs the developer tests below it one after the other, by switching their objects on, and logs each verdict.
/// </summary>
public sealed class IntegrationTestHost : Component
{
    public const string Passed = "Developer test passed: ";

    /// <summary>Real seconds after which a test that has not reported has failed.</summary>
    public float Timeout = 60;

    private GameObject? _running;

    public bool IsDone { get; private set; }

    public static void Pass(Component test) => test.GetComponentInParent<IntegrationTestHost>()?.Report(test.GameObject, null);

    public static void Fail(Component test, string reason) =>
        test.GetComponentInParent<IntegrationTestHost>()?.Report(test.GameObject, reason);

    /// <summary>A pass if the condition holds, else a failure for that reason.</summary>
    public static void Judge(Component test, bool holds, string reason) =>
        test.GetComponentInParent<IntegrationTestHost>()?.Report(test.GameObject, holds ? null : reason);

    protected override void Started() => StartRoutine(RunAll());

    private IEnumerator<Wait> RunAll()
    {
        foreach (var test in Transform.Children.ToArray().Select(child => child.GameObject))
        {
            float deadline = World.Clock.RealTime + Timeout;
            (_running = test).SetActive(true);
            yield return Wait.Until(() => _running != test || World.Clock.RealTime > deadline);
            Report(test, $"No report within {Timeout} seconds.");
            test.SetActive(false);
            yield return Wait.Until(() => !World.Scenes.IsBusy);
        }
        IsDone = true;
    }

    private void Report(GameObject test, string? failure)
    {
        if (test != _running)
            return;

        _running = null;
        if (failure is null)
            Log.Info(Passed + test.Name);
        else
            Log.Error($"Developer test failed: {test.Name}: {failure}");
    }
}

/// <summary>Passes the verdict on the game's start to the host.</summary>
public sealed class StartCheckReport : Component, IStartCheckReporter
{
    public void Pass() => IntegrationTestHost.Pass(this);

    public void Fail() => IntegrationTestHost.Fail(this, "The island map did not come in time.");
}
