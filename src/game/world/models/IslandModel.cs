using System.Xml.Serialization;

namespace ORV.Models;

/// <summary>The island map, and the stages whose content has arrived in this run.</summary>
public sealed class IslandModel : IModel
{
    private readonly Dictionary<int, StageModel> _loadedStages = [];

    /// <summary>0 until an island has been accepted.</summary>
    public int Version { get; set; }
    public string? Server { get; set; }
    public string? ClientVersion { get; set; }

    /// <summary>What the answer that brings an island says of it.</summary>
    [XmlIgnore]
    public (int Version, string? Server) Announced { get; set; }

    /// <summary>The camp.</summary>
    public StageDefinitionModel StartingStageDefinition { get; set; } = new();

    [XmlArray("AllStages"), XmlArrayItem("Stage")]
    public List<StageDefinitionModel> AllStages { get; set; } = [];

    public StageDefinitionModel? GetStageDefinition(int stageId)
    {
        foreach (var stage in AllStages)
        {
            if (stage.StageId == stageId)
                return stage;
        }

        return null;
    }

    public StageModel? GetStageModel(int stageId) => _loadedStages.GetValueOrDefault(stageId);

    public bool HasStageModel(int stageId) => _loadedStages.ContainsKey(stageId);

    public void SetStageModel(StageModel stage) => _loadedStages[stage.Id] = stage;

    public bool RemoveLoadedStage(int stageId)
    {
        GetStageModel(stageId)?.Dispose();
        return _loadedStages.Remove(stageId);
    }
}
