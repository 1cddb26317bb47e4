using System.Xml.Serialization;
using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>Another player's character, found unconscious in a stage and fighting along once picked up.</summary>
public sealed class CoopPartnerModel : BaseCharacterModel
{
    public const string DefaultRole = "role_dummy";
    public const string DefaultCombatAction = "Default";
    public const string DefaultCoopName = "Coop";

    private const int Faces = 6;

    public CoopPartnerModel() : this([], DefaultRole)
    {
    }

    public CoopPartnerModel(List<CombatActionDefinition> combatActions, string role)
    {
        CombatActions = combatActions;
        Role = role;
        CharacterName = DefaultCoopName;
    }

    public enum CoopStatus { Unconscious, Discovered, Dead }

    public CoopStatus CoopPartnerStatus { get; set; }
    public string Role { get; set; }
    public DateTime LastLogin { get; set; }

    /// <summary>The partner's player id; -1 for the story's immortal companion.</summary>
    /// <remarks>The server tells nobody's looks, so figure and portrait both go by it.</remarks>
    public int Id
    {
        get;
        set
        {
            field = value;
            int face = Math.Max(0, value) % Faces;
            IsFemale = face % 2 == 0;
            BodyParts[BodyPartType.Head] = BodyParts[BodyPartType.Hair] = face / 2;
        }
    }

    [XmlIgnore]
    public override List<CombatActionDefinition> CombatActions { get; }

    public bool HasJoinedPlayer => CoopPartnerStatus == CoopStatus.Discovered;

    public bool IsAliveAndJoined => HasJoinedPlayer && IsAlive;
}
