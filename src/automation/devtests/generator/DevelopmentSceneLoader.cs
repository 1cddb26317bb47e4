/*
 * Meets the stage loader's contract where there is nothing to load: it counts as loaded from the
 * start, its other steps leave the scene alone, and asking for bounds throws.
 */
using ORV.StoryStage;

namespace ORVTest.Game.MapGeneration;

/// <summary>The loader of a scene that holds its stage already.</summary>
public sealed class DevelopmentSceneLoader : AbstractStageLoader
{
    public override IEnumerator<Wait> LoadMap()
    {
        yield return Wait.NextFrame;
    }

    public override void Deactivate()
    {
    }

    public override Vector3 GetStageBounds() => throw new NotImplementedException("A development scene has no bounds.");

    public override void ApplyCollision()
    {
    }

    public override bool IsLoaded() => true;

    public override void SpawnCoopCharacter()
    {
    }
}
