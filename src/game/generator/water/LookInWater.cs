using ORV.StoryStage;

namespace ORV.StageGenerator.Modules.Water;

/// <summary>Gives its object another model where it floats on water.</summary>
public sealed class LookInWater : Component
{
    /// <summary>Metres above the water within which it counts as floating. No dry ground is as low.</summary>
    private const float Tolerance = 0.05f;

    public Model? Model;

    protected override void Started()
    {
        // What a hand-made stage sets down on its ground may not have been lifted there yet.
        if (Transform.Position.Y < Tolerance && !GetComponentInParent<SetDown>().Exists())
            RequireComponent<ModelRenderer>().Model = Model;
    }
}
