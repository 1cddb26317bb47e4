/*
 * Joins an enemy's definition, attributes and loot to the group it fights in. Group and monster
 * refer to each other, but the constructor only stores its side and leaves the group's Enemies and
 * Leader untouched.
 */
namespace ORV.Models;

/// <summary>One enemy in a stage.</summary>
public sealed class MonsterModel(
    int id,
    GenericEnemyModel attributeModel,
    BalancingModel.EnemyDefinition definition,
    List<InventoryItemModel> loot,
    EnemyGroupModel group,
    bool isLeader) : AbstractPoiModel
{
    public int Id { get; set; } = id;
    public BalancingModel.EnemyDefinition Definition { get; set; } = definition;
    public List<InventoryItemModel> Loot { get; set; } = loot;
    public GenericEnemyModel AttributeModel { get; set; } = attributeModel;
    public EnemyGroupModel Group { get; set; } = group;
    public bool IsLeader { get; set; } = isLeader;
}
