namespace ORV.StageGenerator.Modules.Water;

/// <summary>Gives its object another model where it floats on water.</summary>
public sealed class LookInWater : Component
{
    public Model? Model;

    protected override void Started()
    {
        if (Transform.Position.Y <= 0)
            RequireComponent<ModelRenderer>().Model = Model;
    }
}
