namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Tells the shaders of tall things where the player is, if anywhere, so that they do not hide them.</summary>
public class SeeThrough : Component
{
    [ShaderInput] private const string FocusName = "_Focus";

    public float Radius = 2.2f;

    /// <summary>Metres above the player's feet.</summary>
    public float Height = 0.8f;

    [Inject] private readonly GameObjectLookupService _lookupService = null!;

    protected override void LateUpdate() => World.Rendering.Globals.SetVector(
        FocusName,
        _lookupService.GetPlayer() is { ActiveInHierarchy: true } player
            ? new Vector4(player.Transform.Position + Vector3.Up * Height, Radius)
            : default);

    protected override void Disabled() => World.Rendering.Globals.SetVector(FocusName, default);
}
