namespace ORV.ResourceLinking;

/// <summary>One sound of the user interface.</summary>
public class SfxResourceLink : Asset
{
    public string Type = "";
    public AudioClip? AudioClip;
}
