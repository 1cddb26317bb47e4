namespace ORV.Models;

/// <summary>Hazards that are defined on the client; the game plays with those of the server's data set.</summary>
public sealed class HazardDefinitionListModel : IModel
{
    private readonly List<HazardDefinition> _definitions = [];

    public void Add(HazardDefinition definition) => _definitions.Add(definition);

    public HazardDefinition? GetByIdentifier(string type) => _definitions.Find(definition => definition.Type == type);

    /// <summary>One of them.</summary>
    public sealed record HazardDefinition(
        string Type, int Load, int Radius, int CoolDown, bool InitialTrigger, string InjuryBuff, int InjuryChance);
}
