using UIAutomation.TestModule;

namespace UIAutomation.Engine3d.TestModule.Core;

/// <summary>Holds the driver for code that is no test script of its own.</summary>
public sealed class EngineDriverManager : Component
{
    /// <summary>None until the agent has connected.</summary>
    public static EngineDriver? Driver { get; private set; }

    protected override void Created() => Driver = new EngineDriver(this);

    protected override void Destroyed() => Driver = null;
}
