namespace ORV.ResourceLinking;

/// <summary>The icons of a camp building, one for each level.</summary>
public class BuildingResourceLink : Asset
{
    public string Type = "";
    public Sprite? FunctionIcon;
    public Sprite[] Icons = [];
}
