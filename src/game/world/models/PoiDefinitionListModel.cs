using ORV.StageGenerator.Modules.Vegetation;

namespace ORV.Models;

/// <summary>Points of interest that are defined on the client; the game plays with those of the server's data set.</summary>
public sealed class PoiDefinitionListModel : IModel
{
    private readonly List<PoiDefinition> _definitions = [];

    public void Add(PoiDefinition definition) => _definitions.Add(definition);

    public PoiDefinition? GetByIdentifier(string type) => _definitions.Find(definition => definition.Type == type);

    /// <summary>One of them, and the ground that it may stand on.</summary>
    public sealed record PoiDefinition(
        string Type, int Load, TerrainType TerrainType, string RequiredItem, bool ConsumeItem, string RequiredSkill,
        int InjuryChance, string InjuryBuff, int Radius, int Experience);
}
