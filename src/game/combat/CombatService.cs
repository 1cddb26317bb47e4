namespace ORV.Services;

/// <summary>The rules of a battle. They are not built yet.</summary>
public class CombatService
{
    /// <summary>The script that is to run in the next battle.</summary>
    public GameObject? NextCombatFlow { get; set; }
}
