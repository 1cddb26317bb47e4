namespace ORV.StoryStage;

/// <summary>Sits on the root of each stage and arena scene, and builds, activates and unloads it for the game states.</summary>
public abstract class AbstractStageLoader : Component
{
    public abstract IEnumerator<Wait> LoadMap();

    public abstract void Activate(bool applyCollision);

    public abstract void Deactivate();

    public abstract void Unload();

    public abstract void SpawnCoopCharacter();
}
