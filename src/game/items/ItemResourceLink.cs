namespace ORV.ResourceLinking;

/// <summary>How an item looks when it is worn, thrown or placed.</summary>
public class ItemResourceLink : Asset
{
    public string Type = "";
    public GameObject? MaleModel;
    public GameObject? FemaleModel;
    public bool CarriedOnBack;
    public Vector3 TranslationOffset;
    public Vector3 RotationOffset;
    public GameObject? ProjectileModel;
    public PoiResourceLink? UsablePointOfInterest;
}
