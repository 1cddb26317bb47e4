namespace ORV.ResourceLinking;

/// <summary>The row that shows one source of an item.</summary>
public class ItemSearchResourceLink : Asset
{
    public string Type = "";
    public GameObject? ListItemPrefab;
}
