using ORV.Persistence;
using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>
/// Lists the buildings of the cached data set for design tools, reading the file again whenever it has changed.
/// </summary>
public sealed class BuildingDefinitionsReader(string dataDirectory)
{
    private List<BuildingDefinition> _buildings = [];
    private DateTime _readVersion;

    public string BalancingModelPath { get; } = Path.Combine(dataDirectory, $"{typeof(BalancingModel).FullName}.xml.bin");

    /// <summary>Sorted by type. When the file cannot be read, that is logged and the last list stays.</summary>
    public List<BuildingDefinition> GetBuildingDefinitions()
    {
        try
        {
            var written = File.GetLastWriteTimeUtc(BalancingModelPath);
            if (written > _readVersion)
                (_buildings, _readVersion) = (ReadBuildingDefinitions(), written);
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Trace.TraceError($"Failed to get building defnition: {exception}");
        }

        return _buildings;
    }

    public string[] GetBuildingStringArray() => [.. GetBuildingDefinitions().Select(building => building.Type)];

    private List<BuildingDefinition> ReadBuildingDefinitions()
    {
        using var file = File.OpenRead(BalancingModelPath);
        return [.. BinaryStore.Read<BalancingModel>(file).Buildings.Values.OrderBy(building =>
            building.Type, StringComparer.Ordinal)];
    }
}
