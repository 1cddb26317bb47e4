namespace ORV.StageGenerator;

/// <summary>The ground of a stage, as those ask it who have to stand on it.</summary>
public interface ICustomTerrain
{
    Vector3 Size { get; }

    /// <summary>Metres from one vertex to the next.</summary>
    float ScaleXz { get; set; }

    /// <summary>The height above the water.</summary>
    float GetWorldYForWorldCoordinates(float worldX, float worldZ);

    /// <summary>The slope in degrees, at a place given in shares of the terrain's side.</summary>
    float GetSteepness(float x01, float z01);

    /// <summary>The height of whatever lies there on the terrain layer; 0 over a hole.</summary>
    float GetRaycastedWorldHeight(float worldX, float worldZ);
}
