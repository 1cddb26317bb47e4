using ORV.StageGenerator.Modules.GameDesign;

namespace ORV.StageGenerator;

/// <summary>Marks a template that the generator can place for an encounter. Placing is not built yet.</summary>
public class PointOfInterest : Component
{
    public GameDesignPlaceable Positioning = new();
}
