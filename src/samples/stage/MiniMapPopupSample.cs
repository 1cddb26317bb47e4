/*
 * Shows the minimap for several states of a stage. Each sample enters its stage first, since that
 * builds the scene and prepares the map, then changes objectives, enemies or markers, and shows
 * the popup last. Exploring also passes a fog texture, which FogAround paints from the places
 * visited.
 */
using static ORV.Objectives.StageObjective;

namespace ORV.Samples;

/// <summary>The minimap of a stage that is half explored, and of the camp, which has neither fog nor objectives.</summary>
public sealed class MiniMapPopupSample() : StageSample(ScreenType.MiniMapPopup)
{
    /// <summary>
    /// Must match the width of the fog picture, since FogAround turns pixel numbers into columns
    /// and rows with it.
    /// </summary>
    private const int FogSize = 128;
    private const int LongestNamedGate = 27;

    public IEnumerator<Wait> Exploring()
    {
        yield return Wait.For(Enter());
        var objectives = Get<ObjectiveService>().GetAllObjectives();
        objectives[0].Status = ObjectiveStatus.Successful;
        // With a single objective, this line would overwrite the success set just before.
        objectives[^1].Status = ObjectiveStatus.Failed;
        Broker.Pub(new MinimapService.RemoveMarkerEvent(Find("Crab").GameObject));
        yield return Shown(FogAround(new(64, 62), new(72, 82), new(82, 54)));
    }

    public IEnumerator<Wait> Won()
    {
        yield return Wait.For(Enter());
        var stage = Get<StageService>().GetCurrentStage()!;
        stage.Objectives.ForEach(objective => objective.Status = ObjectiveStatus.Successful);
        stage.DefeatedEnemies.AddRange(stage.EnemyGroups.SelectMany(group => group.Enemies));
        yield return Shown();
    }

    public IEnumerator<Wait> Camp()
    {
        yield return Wait.For(Enter(IslandMapService.CampStageId));
        yield return Shown();
    }

    public IEnumerator<Wait> Gate()
    {
        yield return Wait.For(Enter(LongestNamedGate));
        yield return Shown();
    }

    private static Texture FogAround(params Vector2[] visited)
    {
        // Works on a copy, so the loaded picture keeps its own pixels.
        var fog = World.Current.Resources.Load<Texture>("pictures/ground/fog")!.Copy();
        for (int i = 0; i < FogSize * FogSize; i++)
        {
            // Pixel 300 lies in column 44 of row 2. The nearest visited place counts, so
            // overlapping circles merge.
            float distance = visited.Min(place => Vector2.Distance(place, new Vector2(i % FogSize, i / FogSize)));
            // The fog is clear up to 20 pixels from a place and full from 36 on; at 28 the alpha
            // is 127.
            fog.Pixels[i] = fog.Pixels[i] with { A = (byte)(255 * Maths.InverseLerp(20, 36, distance)) };
        }

        return fog;
    }
}
