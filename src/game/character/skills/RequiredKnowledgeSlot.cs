using ORV.Views.ItemSearch;

namespace ORV.Views;

/// <summary>A price in one kind of knowledge, with the way to find more of it.</summary>
public sealed class RequiredKnowledgeSlot : Component
{
    public Text RequiredAmountText = null!;
    public ItemSearchButton SearchButton = null!;
    public Color SufficientResourcesColor;
    public Color InsufficientResourcesColor;

    public void Init(Proto.KnowledgeType type, int required, int available)
    {
        RequiredAmountText.Value = $"{required}";
        RequiredAmountText.Color = available < required ? InsufficientResourcesColor : SufficientResourcesColor;
        SearchButton.Init(new(ItemSearchItemData.ItemSearchType.Knowledge, type.ToString(), required));
    }
}
