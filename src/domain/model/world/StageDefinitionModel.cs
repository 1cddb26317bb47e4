using System.Xml.Serialization;

namespace ORV.Models;

/// <summary>One node of the island map.</summary>
public sealed class StageDefinitionModel
{
    public int StageId { get; set; }
    public string LocaId { get; set; } = "";
    public Proto.Biome Biome { get; set; }
    public Proto.StageDefinition.Type Type { get; set; }
    public int XPosition { get; set; }
    public int YPosition { get; set; }
    public string Region { get; set; } = "";

    [XmlArray("Connections"), XmlArrayItem("Node")]
    public List<int> ConnectedNodes { get; set; } = [];
    public Proto.KnowledgeType KnowledgeType { get; set; }
    public List<string> PossibleLoot { get; set; } = [];
    public bool IsCancelable { get; set; }
    public int AllowedPlayThroughs { get; set; }
    public string UnlockFeature { get; set; } = "";

    /// <summary>The flag that must be on for the node to show; may be empty.</summary>
    public string FeatureFlag { get; set; } = "";
    public int StarsRequired { get; set; }
    public bool CoopOnly { get; set; }
    public bool ReviveEnabled { get; set; }
    public BalancingModel.CurrencyDefinition? Currency { get; set; }

    /// <summary>The version of the game that the node needs; may be empty.</summary>
    public string ClientVersion { get; set; } = "";

    public bool HasCurrency => Currency is not null;
}
