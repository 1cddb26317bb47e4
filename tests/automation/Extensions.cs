namespace UIAutomation.Engine3d.ext.Tests
{
    /// <summary>An extension of four kinds; in the world it shows itself only where a test has made an object named "Palm".</summary>
    public sealed class Coconuts : IProfiler, ICustomDataProvider, ICustomPropertiesListGame, IInteractiveObjectsCollector
    {
        public string? GetMetricValue(string metricName) => metricName == "COCONUTS" ? "7" : null;

        public string GetCustomData(string[] settings) => settings is ["crack", var nut] ? $"{nut} is open" : "";

        public IReadOnlyDictionary<string, string> GetPropertiesForGameObject(GameObject go) =>
            go.Name == "Palm" ? new Dictionary<string, string> { ["ripe nuts"] = "3" } : [];

        public IEnumerable<IInteractiveObjectGame> GetInteractiveObjects() => GameObject.Find("Palm").Exists() ? [new Nut()] : [];

        private sealed class Nut : IInteractiveObjectGame
        {
            public bool IncludeToXml { get; set; }
            public string GetId() => "Nut";
            public string GetName() => "Nut";
            public string GetInstanceEngineId() => "";
            public string GetParentObjectInstanceEngineId() => "";
            public Vector2 GetScreenCoordinatesForCenterPosition() => new(300, 80);
            public float GetScreenRadius() => 20;
            public bool IsEnabled() => false;
            public bool IsDisplayed() => true;
            public IReadOnlyDictionary<string, string> GetAllAttributes() => new Dictionary<string, string>();
        }
    }
}

namespace UIAutomation.Tests
{
    /// <summary>Stands outside the extensions' namespace. Were it found, there would be two profilers and so none.</summary>
    public sealed class Bystander : IProfiler
    {
        public string GetMetricValue(string metricName) => "0";
    }
}
