/*
 * Looks over a finished stage and yields a sentence for each defect, so a test can assert that the
 * sequence is empty and see in the failure what is wrong. Missing compares the models that were
 * sent with those the placed things carry, Misplaced checks height, reach and spacing, and
 * Uprooted holds plants against the ground. All three sequences are lazy, so the stage and its
 * collision must still be in place when they are enumerated.
 */
using ORV.Common;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.Water;

namespace ORV.Tests.Generator;

/// <summary>What a tester would report of a stage that has just been built.</summary>
internal sealed class StageAudit(Rig rig, Vector3 start)
{
    /// <summary>Metres from which a thing can be used or met.</summary>
    private const float Reach = 2.2f;

    /// <summary>Metres from one enemy to another of its group: a battle should fetch nobody from out of sight.</summary>
    private const float FarthestCompanion = 10;

    /// <summary>Metres from an enemy to whatever else has been placed, or they stand in each other.</summary>
    private const float Elbow = 1.5f;

    private readonly PathfindingService _ways = rig.Get<PathfindingService>();

    public static IEnumerable<string> Missing(StageModel stage, List<PointOfInterest> placed)
    {
        // Points of interest without loot are not expected, since their things may be removed when
        // the definitions are applied. The partner is left out for stages that are CoopOnly.
        object?[] sent =
        [
            .. stage.PointsOfInterest.Where(place => place.Loot.Count > 0), .. stage.Hazards,
            .. stage.EnemyGroups.SelectMany(group => group.Enemies), stage.KnowledgePoint, stage.StageLoot,
            stage.Definition.CoopOnly ? null : stage.CoopPartnerModel,
        ];
        var standing = placed.SelectMany(poi => (object?[])
        [
            poi.GetPoiModel(), poi.GetHazardModel(), poi.GetEnemyModel(), poi.GetKnowledgePointModel(), poi.GetStageLootModel(),
            poi.GetCoopPartnerModel(),
        ]);
        // OfType drops the nulls of optional models, so an absent knowledge point is not reported.
        return sent.OfType<object>().Except(standing).Select(model => $"a {model!.GetType().Name} was not placed");
    }

    public IEnumerable<string> Misplaced(IEnumerable<PointOfInterest> placed)
    {
        foreach (var thing in placed)
        {
            var place = thing.Transform.Position;
            // The water surface is at height 0. A thing at or below it is accepted only with a
            // LookInWater, even an inactive one, and is then spared the comparison with the
            // terrain.
            bool isAtSea = place.Y <= 0 && thing.GetComponentInChildren<LookInWater>(includeInactive: true).Exists();
            if (!isAtSea && MathF.Abs(place.Y - _ways.GetTerrainHeight(place.X, place.Z)) > 0.15f)
                yield return $"{thing.Name} floats or sinks at {place}";
            if (place.Y <= 0 && !isAtSea)
                yield return $"{thing.Name} stands in the water at {place}";
            // The walk aims at the interaction point if there is one, but the remaining distance
            // is measured to the thing itself.
            var front = thing.GetComponentInChildren<CustomInteractionPoint>()?.InteractionPoint?.Position ?? place;
            if (Vector2.Distance(EndOfWalkTo(front), place.XZ) > Reach)
                yield return $"{thing.Name} cannot be reached at {place}";
            if (thing.GetEnemyModel() is not { } enemy)
                continue;
            // The things are gone through again for each enemy, so the argument should be a list
            // and not a sequence that can be read only once.
            if (placed.Any(other => other != thing && Vector3.Distance(other.Transform.Position, place) < Elbow))
                yield return $"{thing.Name} stands in something at {place}";
            // One companion too far away is enough, and both sides are reported: two enemies 12
            // metres apart give two sentences.
            if (placed.Any(other => other.GetEnemyModel()?.Group == enemy.Group
                && Vector3.Distance(other.Transform.Position, place) > FarthestCompanion))
            {
                yield return $"{thing.Name} stands far from its group at {place}";
            }
        }
    }

    /// <summary>
    /// The &amp;&amp; binds before the ||, so reeds and rocks are excused only for deep water:
    /// reeds 0.1 above the ground are still reported.
    /// </summary>
    public IEnumerable<string> Uprooted(IEnumerable<ModelRenderer> plants, ICustomTerrain ground) =>
        from plant in plants
        let place = plant.Transform.Position
        let height = ground.GetWorldYForWorldCoordinates(place.X, place.Z)
        let mayBeWet = plant.Name.StartsWith("reeds") || plant.Model!.Source.File!.Contains("rocks/")
        where place.Y > height + 0.08f || height < -0.45f && !mayBeWet
        select $"{plant.Name} floats or drowns at {place}, over ground at {height}";

    /// <summary>
    /// Without a path of at least two points she is taken to stay at the start, so a thing within
    /// reach of it still passes. The path is read right after the call and must be filled by then.
    /// </summary>
    private Vector2 EndOfWalkTo(Vector3 goal)
    {
        List<Vector3> path = [];
        _ways.FindPathAsync(start.XZ, goal.XZ, path, _ => { });
        return path.Count > 1 ? path[^1].XZ : start.XZ;
    }
}
