namespace ORV.Models;

/// <summary>An account as the account choice shows it.</summary>
public sealed class PlayerAccountDetailsModel
{
    public PlayerData Data { get; set; } = new();
    public string CharacterName { get; set; } = "";
    public int Level { get; set; }
    public int StagesExplored { get; set; }
}
