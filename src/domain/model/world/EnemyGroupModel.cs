namespace ORV.Models;

/// <summary>Enemies that are fought together.</summary>
public sealed class EnemyGroupModel
{
    public string CombatPattern { get; set; } = "";
    public string AiType { get; set; } = "";
    public int Level { get; set; }

    /// <summary>One of <see cref="Enemies"/>, if the group has a leader.</summary>
    public MonsterModel? Leader { get; set; }
    public List<MonsterModel> Enemies { get; set; } = [];
}
