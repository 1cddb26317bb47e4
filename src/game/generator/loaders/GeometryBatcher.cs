namespace ORV.StoryStage;

/// <summary>Merges the static scenery below it into chunks.</summary>
public class GeometryBatcher : Component
{
    public IEnumerator<Wait> BatchGeometry()
    {
        Unbuilt.Reached("Batching scenery");
        yield break;
    }
}
