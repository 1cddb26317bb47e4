namespace ORV.Fx;

/// <summary>Lights a figure up for a moment when it is hit.</summary>
public sealed class HitFlash : Component
{
    private const float Seconds = 0.22f;

    /// <summary>Brighter than white, so that dark fur flashes too.</summary>
    private static readonly Vector4 Brightest = new(3.2f, 2.2f, 1.9f, 1);

    private readonly List<Material> _materials = [];
    private float _strength;

    public void Flash()
    {
        _materials.Clear();
        _materials.AddRange(GetComponentsInChildren<SkinnedRenderer>().Select(part => part.OwnMaterial));
        Show(1);
    }

    protected override void Update()
    {
        if (_strength > 0)
            Show(MathF.Max(0, _strength - World.Clock.DeltaTime / Seconds));
    }

    protected override void Disabled() => Show(0);

    private void Show(float strength)
    {
        _strength = strength;
        foreach (var material in _materials)
        {
            material.SetVector(Material.ColorName, Vector4.Lerp(Vector4.One, Brightest, strength));
            material.SetFloat("_Glow", strength);
        }
    }
}
