using ORV.StoryStage;

namespace ORV.Flow;

/// <summary>Starts a script when its stage has loaded. Scripts are not built yet.</summary>
public class Flow_StageLoadedEvent : Component
{
    public AbstractStageLoader? StageLoader;
}
