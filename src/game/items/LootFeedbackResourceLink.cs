namespace ORV.ResourceLinking;

/// <summary>The canvas over which loot flies.</summary>
public class LootFeedbackResourceLink : Asset
{
    public string Type = "";
    public GameObject? LootItemCanvasPrefab;
}
