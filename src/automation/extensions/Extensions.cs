namespace UIAutomation.Engine3d;

/// <summary>Adds elements to those of the world.</summary>
public interface IInteractiveObjectsCollector
{
    IEnumerable<IInteractiveObjectGame> GetInteractiveObjects();
}

/// <summary>Adds attributes to the objects of the world.</summary>
public interface ICustomPropertiesListGame
{
    IReadOnlyDictionary<string, string> GetPropertiesForGameObject(GameObject go);
}

/// <summary>Adds attributes to widgets.</summary>
public interface ICustomPropertiesListUI
{
    IReadOnlyDictionary<string, string> GetPropertiesForUiObject(GameObject go);
}

/// <summary>Offers settings of the game's own.</summary>
public interface IGameCustomSettings
{
    IReadOnlyDictionary<string, string> GetGameCustomSettings();
}

/// <summary>Knows metrics that are not built in.</summary>
public interface IProfiler
{
    string? GetMetricValue(string metricName);
}

/// <summary>Answers the sub-commands of "GetCustomData" that are not built in.</summary>
public interface ICustomDataProvider
{
    string GetCustomData(string[] settings);
}
