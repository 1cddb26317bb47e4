namespace ORV.StageGenerator.Modules.Water;

/// <summary>Sinks a place that lies in the water to a fixed depth, whatever the ground below it.</summary>
public class WaterPoiHeightAdjuster : Component
{
    public float WaterDepth = -0.5f;

    /// <summary>Once more after whatever holds it has been lifted.</summary>
    public void Adjust() => Transform.Position = Transform.Position with { Y = WaterDepth };

    protected override void Started() => Adjust();
}
