namespace ORV.Builder;

/// <summary>Keeps what came out of the last chest for the screen that shows it.</summary>
public sealed class LootResultModelBuilder : BaseModelBuilder<LootResultModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.LootResult>(CreateOrUpdate);

    private LootResultModel CreateOrUpdate(Proto.LootResult wire)
    {
        var result = GetOrInit<LootResultModel>();
        result.Items.ReplaceWith(Records.ConvertLootToInventoryItemList(wire.loot));

        // What comes without a level has the player's.
        foreach (var item in result.Items.Where(item => item.Level is { Id: 0 }))
            item.Level = Records.GetItemLevel(GetOrInit<CharacterModel>().Level);
        return result;
    }
}
