namespace ORV.Views;

/// <summary>Lets the player pick among a stage's chests. Only its data exists so far.</summary>
public sealed class LootMinigameView : BaseDataView<LootMinigameView.LootMiniGameWindowData>
{
    public sealed record LootMiniGameWindowData(StageLootModel LootModel, UiDataActionbutton? ActionButton);
}
