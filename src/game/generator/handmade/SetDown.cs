using ORV.StageGenerator;
using ORV.StageGenerator.Modules.Water;

namespace ORV.StoryStage;

/// <summary>A group in a hand-made stage whose children count their height from the ground below them.</summary>
public class SetDown : Component
{
    public void On(ICustomTerrain ground)
    {
        foreach (var child in Transform.Children)
            child.Position += Vector3.Up * ground.GetWorldYForWorldCoordinates(child.Position.X, child.Position.Z);
        GetComponentsInChildren<WaterPoiHeightAdjuster>().ForEach(swimmer => swimmer.Adjust());
    }
}
