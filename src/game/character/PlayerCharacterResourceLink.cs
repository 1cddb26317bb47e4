namespace ORV.ResourceLinking;

/// <summary>How the player, or a co-op partner, looks and sounds.</summary>
public class PlayerCharacterResourceLink : ParticipantResourceLink
{
    public GameObject? StomachGrowlPrefab;
    public bool IsFemale = true;
    public List<string> RandomCoopHeadEquip = [];
    public List<string> RandomCoopChestEquip = [];
}
