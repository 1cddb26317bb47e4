namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>
/// Keeps copies of one plant from looking alike and from standing in rows. It goes by place, and draws nothing.
/// </summary>
[Inline]
public sealed class PlantVariation
{
    private const float PatchesPerMetre = 0.23f;

    [ShaderInput] private const string SwayName = "_Sway";

    /// <summary>The metres by which a plant may stand off its place.</summary>
    public float Shift;

    /// <summary>The share by which it may be larger or smaller.</summary>
    public float Growth;

    /// <summary>For what sways, not for stone or wood. Neighbours get tints that lie near each other.</summary>
    public Gradient Tints = Gradient.White;

    public void Apply(Transform plant)
    {
        var place = plant.Position.XZ;
        var dice = new RandomStream((int)(place.X * 64) * 7919 + (int)(place.Y * 64));
        plant.Position += new Vector3(dice.Range(-Shift, Shift), 0, dice.Range(-Shift, Shift));
        plant.LocalScale *= 1 + dice.Range(-Growth, Growth);
        float shade = Noise.Perlin(place.X * PatchesPerMetre, place.Y * PatchesPerMetre) + dice.Range(-0.25f, 0.25f);
        if (plant.GetComponent<MeshRenderer>() is { } renderer && renderer.GetMaterial(0).GetFloat(SwayName) > 0)
            renderer.Tint *= Tints.Evaluate(shade);
    }
}
