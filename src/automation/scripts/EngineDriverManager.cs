using UIAutomation.TestModule;

namespace UIAutomation.Engine3d.TestModule.Core;

/// <summary>Holds the driver for code that is no test script of its own.</summary>
public sealed class EngineDriverManager : Component
{
    private static EngineDriver? _driver;

    /// <summary>None until the agent has connected.</summary>
    public static EngineDriver? GetDriver() => _driver;

    protected override void Created() => _driver = new EngineDriver(this);

    protected override void Destroyed() => _driver = null;
}
