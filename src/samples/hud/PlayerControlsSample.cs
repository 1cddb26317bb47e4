namespace ORV.Samples;

/// <summary>The surface under all other UI; there is nothing to see of it.</summary>
public sealed class PlayerControlsSample() : ScreenSample(ScreenType.PlayerControls)
{
    public void Empty() => Show();
}
