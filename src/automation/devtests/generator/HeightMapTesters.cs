using ORV.StageGenerator;

namespace ORVTest;

/// <summary>Draws a line from its object down to the terrain.</summary>
public sealed class HeightMapHeightTester : Component
{
    public SceneHeightMap? heightMap;

    protected override void Update()
    {
        if (heightMap is not { IsDestroyed: false, HasHeightMap: true })
            return;

        var place = Transform.Position;
        DebugLines.Draw(this, place, place with { Y = heightMap.GetWorldYForWorldCoordinates(place.X, place.Z) }, Color.White);
    }
}

/// <summary>Has a terrain build its meshes anew.</summary>
public sealed class PoiSpawnLocationTester : Component
{
    public SceneHeightMap heightMap = null!;

    public void PlaceOnTerrain() => heightMap.CreateVisualRepresentation();
}
