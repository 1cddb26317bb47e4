namespace UIAutomation.TestModule.Core.Annotations;

/// <summary>Marks the public static method whose commands are played before all tests.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EngineBeforeTestRun : Attribute;

/// <summary>Marks the public static method whose commands are played after all tests.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EngineAfterTestRun : Attribute;
