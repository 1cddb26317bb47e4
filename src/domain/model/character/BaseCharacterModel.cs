using System.Xml.Serialization;
using ORV.Helper;

namespace ORV.Models;

/// <summary>A person: the player's character or a co-op partner.</summary>
public abstract class BaseCharacterModel : BuffableEntity
{
    /// <summary>The chosen variant of each part.</summary>
    public SerializableDictionary<BodyPartType, int> BodyParts { get; set; } = new()
    {
        [BodyPartType.Head] = 0,
        [BodyPartType.Hair] = 0,
        [BodyPartType.Torso] = 0,
        [BodyPartType.Pants] = 0,
        [BodyPartType.Boots] = 0,
    };

    public List<InventoryItemModel> Equipment { get; set; } = [];
    public bool IsFemale { get; set; } = true;

    /// <summary>The place of this head among the portraits, where women and men take turns.</summary>
    public int Face => 2 * BodyParts[BodyPartType.Head] + (IsFemale ? 0 : 1);

    public string CharacterName { get; set; } = "";
    public PetModel? EquippedPet { get; set; }

    [XmlIgnore]
    public abstract List<BalancingModel.CombatActionDefinition> CombatActions { get; }

    public bool IsAlive => Health > 0;
}
