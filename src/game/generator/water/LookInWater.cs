namespace ORV.StageGenerator.Modules.Water;

/// <summary>Gives its object another model where it floats on water.</summary>
public sealed class LookInWater : Component
{
    /// <summary>Metres above the water within which it counts as floating. No dry ground is as low.</summary>
    private const float Tolerance = 0.05f;

    public Model? Model;

    protected override void Started()
    {
        if (Transform.Position.Y < Tolerance)
            RequireComponent<ModelRenderer>().Model = Model;
    }
}
