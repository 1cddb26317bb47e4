namespace ORV.StageGenerator.Modules.Water;

/// <summary>The step that lays water over the whole terrain, wherever that is low enough.</summary>
public sealed class WaterModule
{
    [ShaderInput] private const string WashName = "_Wash";
    [ShaderInput] private const string DampName = "_Damp";

    /// <summary>Metres above the waves up to which the sand is dark.</summary>
    private const float Damp = 0.12f;

    /// <summary>So low that no ground is washed.</summary>
    private const float NoWash = -9;

    /// <summary>Metres of sea around the ground: the corners of a wide window see beyond it.</summary>
    private const float Offing = 20;

    public void Generate(SceneHeightMap terrain, WaterModuleConfiguration configuration)
    {
        if (terrain.WaterPlane.OrNull()?.GetComponent<WaterPlaneInitializer>() is not { } plane)
            return;

        terrain.AdjustWaterPlane();
        float side = terrain.GetHeightMap().Size.X + 2 * Offing;
        plane.MaxDepth = configuration.MaxDepth;
        plane.Size = new Rect(-side / 2, -side / 2, side, side);
        if (configuration.Material.Exists())
            plane.RequireComponent<MeshRenderer>().Material = configuration.Material;
        plane.Generate();

        foreach (var patch in terrain.GetComponentsInChildren<EngineHeightMapPatch>())
        {
            var material = patch.RequireComponent<Renderer>().OwnMaterial;
            material.SetFloat(WashName, configuration.Wash > 0 ? configuration.Wash : NoWash);
            material.SetFloat(DampName, configuration.Wash > 0 ? Damp : 0);
        }
    }
}
