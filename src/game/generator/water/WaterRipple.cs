namespace ORV.StageGenerator.Modules.Water;

/// <summary>Lets the swell of its renderer's water drift.</summary>
public class WaterRipple : Component
{
    public int materialIndex;
    public float speed = 0.2f;
    public float leftScroll = 0.1f;
    [ShaderInput] public string textureName = "_Tex";

    private Renderer _renderer = null!;
    private Material _material = null!;
    private float _left;

    protected override void Started()
    {
        _renderer = RequireComponent<Renderer>();
        _material = _renderer.GetOwnMaterial(materialIndex);
    }

    protected override void LateUpdate()
    {
        _left += World.Clock.DeltaTime * speed * leftScroll;
        if (!_renderer.IsEnabled)
            return;

        // The water step may have swapped the material since the start.
        if (_renderer.GetMaterial(materialIndex) != _material)
            _material = _renderer.GetOwnMaterial(materialIndex);
        _material.SetTextureOffset(textureName, new Vector2(0, _left));
    }
}
