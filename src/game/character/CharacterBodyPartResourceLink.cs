namespace ORV.ResourceLinking;

/// <summary>The variants that a player can choose for one part of the body.</summary>
public class CharacterBodyPartResourceLink : Asset
{
    public GameObject[] Items = [];
}
