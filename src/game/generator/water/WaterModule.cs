namespace ORV.StageGenerator.Modules.Water;

/// <summary>The step that lays water over the whole terrain, wherever that is low enough.</summary>
public sealed class WaterModule
{
    public void Generate(SceneHeightMap terrain, WaterModuleConfiguration configuration)
    {
        if (terrain.WaterPlane.OrNull()?.GetComponent<WaterPlaneInitializer>() is not { } plane)
            return;

        terrain.AdjustWaterPlane();
        float side = terrain.GetHeightMap().Size.X;
        plane.MaxDepth = configuration.MaxDepth;
        plane.Size = new Rect(-side / 2, -side / 2, side, side);
        if (configuration.Material.Exists())
            plane.RequireComponent<MeshRenderer>().Material = configuration.Material;
        plane.Generate();
    }
}
