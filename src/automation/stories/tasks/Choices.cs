namespace UIAutomation.TestModule;

/// <summary>Where a story may begin.</summary>
public enum Scene
{
    IslandMap,
    Stage,
}

/// <summary>The languages that a story may pick.</summary>
public enum Language
{
    Netherlands,
    English,
}
