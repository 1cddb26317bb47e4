namespace ORV.ResourceLinking;

/// <summary>The variants that a player can choose for one part of the body.</summary>
public class CharacterBodyPartResourceLink : Asset
{
    public GameObject[] Items = [];

    /// <summary>The number comes from the server; one that this client does not have gets the nearest.</summary>
    public GameObject? GetVariant(int variant) => Items.ElementAtOrDefault(Math.Max(0, Math.Min(variant, Items.Length - 1)));
}
