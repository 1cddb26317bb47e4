namespace UIAutomation.TestModule.Core;

/// <summary>A run, a suite or a test: something with steps before and after it.</summary>
public abstract class AbstractAutomationTest
{
    public List<EngineTestStep> Befores { get; } = [];

    public List<EngineTestStep> Afters { get; } = [];

    public void AddBeforeStep(IEnumerator<Wait> action) => Befores.Add(new EngineTestStep(action));

    public void AddAfterStep(IEnumerator<Wait> action) => Afters.Add(new EngineTestStep(action));

    private protected IEnumerator<Wait> PlayAround(IEnumerable<Wait> body) =>
        Befores.Select(step => step.Play()).Concat(body).Concat(Afters.Select(step => step.Play())).GetEnumerator();
}
