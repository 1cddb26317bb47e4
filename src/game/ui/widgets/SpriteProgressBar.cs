namespace ORV.Views;

/// <summary>A bar in the world, drawn by stretching a sprite.</summary>
public sealed class SpriteProgressBar : Component
{
    public GameObject FillRoot = null!;

    public void SetProgress(float progress) =>
        FillRoot.Transform.LocalScale = FillRoot.Transform.LocalScale with { X = Math.Clamp(progress, 0, 1) };
}
