namespace ORV.ResourceLinking;

/// <summary>The frames of the animated start picture.</summary>
public class AppStartResourceLink : Asset
{
    public int FramesPerSecond;
    public Sprite[] DidaruraFrames = [];
    public Sprite[] FireFrames = [];
    public Sprite[] EmberFrames = [];
    public Sprite? Fireplace;
}
