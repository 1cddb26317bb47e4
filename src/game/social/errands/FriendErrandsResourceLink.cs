namespace ORV.ResourceLinking;

/// <summary>Who stands in for a friend without picture or name.</summary>
public class FriendErrandsResourceLink : Asset
{
    public Sprite? FallbackProfileSprite;
    public string FallbackProfileName = "";
}
