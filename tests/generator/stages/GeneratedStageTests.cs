/*
 * Builds whole stages through a workshop and checks where things, plants, set pieces, guiding
 * lines and guards have come to stand. A test calls Build with a stage id, a seed and sometimes a
 * setting. It then reads the result from the workshop's Placed, Plants, PartsOfPieces and Loader,
 * and asks the PathfindingService about collisions, heights and ways. Loops fetch these again
 * after each Build, since they describe the stage built last. Several tests sum over a grid of
 * cells or over many stages and compare with a share, so a few odd spots do not fail them.
 */
using ORV.ActionButton.Implementation;
using ORV.Game.NPC;
using ORV.Game.Pathfinding;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.SetPieces;
using ORV.StageGenerator.Modules.Vegetation;

namespace ORV.Tests.Generator;

/// <summary>Whole generated stages, with the shipped settings and what the server puts into them.</summary>
public sealed class GeneratedStageTests : IDisposable
{
    /// <summary>
    /// Beach and Bunker have to be constants, because InlineData accepts only constant expressions.
    /// </summary>
    private const int Beach = 3;
    private const int Bunker = 18;
    private const int SideEntrance = 35;

    /// <summary>
    /// Stage ids for the loops that go through the open-air stages. Those loops look for things
    /// beside ways, tableaux and exactly one exit, so an id added here has to provide them.
    /// </summary>
    private static readonly int[] Outdoors = [Beach, 6, 11, 10, 19, 17, 23, 25, 28, 29];

    /// <summary>
    /// Each of these has to place exactly one thing with a coop partner model, since the test that
    /// uses them looks it up with Single.
    /// </summary>
    private static readonly int[] Partnered = [10, 17, 23, 29];

    /// <summary>
    /// xUnit creates a new instance of this class for each test case and disposes it afterwards, so
    /// no case sees another's stage or changed settings. Within a case, each Build works on this
    /// same workshop.
    /// </summary>
    private readonly StageWorkshop _shop = new();

    public void Dispose() => _shop.Dispose();

    /// <summary>One stage for each region and biome, with each of its settings.</summary>
    [Theory]
    [InlineData(8), InlineData(6), InlineData(11), InlineData(10), InlineData(19), InlineData(17), InlineData(Bunker)]
    [InlineData(23), InlineData(25), InlineData(28), InlineData(29)]
    public void AllThatTheServerSentStandsOnDryGroundAndCanBeWalkedTo(int stageId)
    {
        // The number of seeds tried with each setting, 1 unless the variable is set. Text that is
        // not a whole number throws here.
        int seeds = int.Parse(Environment.GetEnvironmentVariable("STAGE_SEEDS") ?? "1");
        List<string> complaints = [];
        var settings = _shop.SettingsOf(stageId);
        for (int stage = 0; stage < seeds * settings.Count; stage++)
        {
            // The remainder walks through the settings and the quotient raises the seed. With 3
            // settings and 2 seeds, stages 0 to 2 take settings 0 to 2 with seed 1, and stages 3
            // to 5 take them again with seed 2.
            var (setting, seed) = (settings[stage % settings.Count], 1 + stage / settings.Count);
            _shop.Build(stageId, seed, setting);
            var audit = new StageAudit(_shop.Rig, _shop.Rig.Castaway().Transform.Position);
            // Null where the stage has no SceneHeightMap. The check for uprooted plants is then
            // left out.
            var ground = _shop.Loader.GetComponentInChildren<SceneHeightMap>()?.GetHeightMap();
            // The chain is lazy, but AddRange runs it at once. That matters, because the next
            // round's Build replaces the stage that these audits look at.
            complaints.AddRange(StageAudit.Missing(_shop.Stage, _shop.Placed).Concat(audit.Misplaced(_shop.Placed))
                .Concat(ground is null ? [] : audit.Uprooted(_shop.Plants, ground))
                .Concat(new Solids(_shop.Rig.Get<PathfindingService>()).WalkedThrough([.. _shop.Plants, .. _shop.PartsOfPieces]))
                .Select(complaint => $"stage {stageId}, {setting.Name}, seed {seed}: {complaint}"));
        }

        // Complaints are collected over all builds, so one run shows every setting that fails.
        // Only the first twelve are printed.
        Assert.True(complaints.Count == 0, $"{complaints.Count} complaints:\n{string.Join('\n', complaints.Take(12))}");
    }

    /// <summary>But for an exit's guards, who wait on the shortest way around what has grown: with this seed it stays the same.</summary>
    [Fact]
    public void ASeedGivesOneStageAndOtherPlantsChangeNothingElse()
    {
        // Both parts are text listing names and world matrices in order, so even the same things
        // in another order count as a difference.
        var (things, plants) = Describe(seed: 4);

        Assert.Equal((things, plants), Describe(seed: 4));
        // Shows that the seed matters at all. Without this, a generator that ignored its seed
        // would pass the comparison above.
        Assert.NotEqual(things, Describe(seed: 6).Things);

        ((StageGeneratorSetting)_shop.SettingsOf(Beach)[0]).VegetationModuleConfiguration =
            _shop.Rig.World.Resources.Require<VegetationModuleConfiguration>("generator/flora/dunes");
        // The plants were exchanged on the setting object itself, so this build with the same seed
        // differs from the first in its vegetation only.
        var replanted = Describe(seed: 4);
        Assert.Equal(things, replanted.Things);
        // Proves that the exchange reached the build. Otherwise the equality of the things above
        // would say nothing.
        Assert.NotEqual(plants, replanted.Plants);
    }

    [Fact]
    public void WhereAWayEndsOnLevelDryGroundSomethingStandsThere()
    {
        // Summed over all twelve builds, four stages with three seeds each, and judged once at the
        // end.
        var (edges, unseen) = (0, 0);
        int[] stages = [Beach, 11, 23, 28];
        foreach (var (stageId, seed) in Enumerable.Range(1, 3).SelectMany(seed => stages.Select(id => (id, seed))))
        {
            _shop.Build(stageId, seed);
            var ways = _shop.Rig.Get<PathfindingService>();
            // Plants are kept apart from the other things. A thing or piece takes an edge out of
            // the count, while a plant only makes a counted edge a visible one.
            var plants = _shop.Plants.ConvertAll(plant => plant.Transform.Position.XZ);
            var things = _shop.Placed.Concat<Component>(_shop.PartsOfPieces)
                .Concat(_shop.Loader.PoiRoot.GetComponentsInChildren<PathfindingCollider>())
                .Select(thing => thing.Transform.Position.XZ).ToList();
            var pieces = _shop.Loader.PoiRoot.GetComponentsInChildren<SetPiece>();
            // Only X is read and used for both axes, so the grid relies on the stage being square.
            int side = (int)_shop.Loader.GetStageBounds().X;
            foreach (var place in ArrayMaskTool.Positions(side, side).Select(cell => new Vector2(cell.X + 0.25f, cell.Y + 0.25f)))
            {
                // Each free cell looks one metre in four directions. A blocked cell with free ones
                // on two sides is therefore counted once from each side.
                foreach (var step in (Vector2[])[Vector2.UnitX, Vector2.UnitY, -Vector2.UnitX, -Vector2.UnitY])
                {
                    // Goes on only if one can stand here, the next metre is blocked, and neither a
                    // thing within 1.1 m nor a set piece accounts for that. What remains is an
                    // edge of the way itself.
                    if (ways.IsCollision(place) || !ways.IsCollision(place + step) || IsNear(things, place + step)
                        || pieces.Exists(piece => IsPartOf(piece, place + step)))
                    {
                        continue;
                    }

                    edges++;
                    // An edge is unseen if the ground stays dry and level for two metres beyond it
                    // and no plant grows there: the walker is stopped with nothing to show why. A
                    // slope, water or a plant within 1.1 m is reason enough.
                    unseen += IsLevel(place, place + step) && IsLevel(place, place + 2 * step) && !IsNear(plants, place + step)
                        ? 1 : 0;
                }
            }

            // A collider blocks each cell that it touches.
            static bool IsPartOf(SetPiece piece, Vector2 cell) =>
                Vector2.Distance(piece.Transform.Position.XZ, cell) < piece.Radius + 0.5f
                || piece.GetComponent<Wonder>()?.Covers(cell) == true;

            // The pattern also binds the height, so ground at 0 or below is never level. From a
            // way at 1.0 m, ground at 1.2 m is level, while ground at 1.4 m is a slope.
            bool IsLevel(Vector2 way, Vector2 beyond) => ways.GetTerrainHeight(beyond.X, beyond.Y) is > 0 and var height
                && MathF.Abs(height - ways.GetTerrainHeight(way.X, way.Y)) < 0.3f;
        }

        // Fewer than one in a hundred may be unseen. The division is one of integers, so with
        // fewer than 100 edges the limit is 0 and the test fails, which also catches stages with
        // hardly any edges.
        Assert.True(unseen < edges / 100, $"{unseen} of {edges} metres of edge cannot be seen.");

        static bool IsNear(List<Vector2> places, Vector2 place) => places.Exists(other => Vector2.Distance(other, place) < 1.1f);
    }

    [Theory]
    [InlineData(Beach), InlineData(11), InlineData(Bunker)]
    public void FromEachPlaceOnAWaySomethingToSeeIsNear(int stageId)
    {
        _shop.Build(stageId, seed: 3);

        var pieces = _shop.Loader.PoiRoot.GetComponentsInChildren<SetPiece>();
        var things = _shop.Placed.Concat<Component>(pieces).Select(thing => thing.Transform.Position.XZ).ToList();
        var ways = _shop.Rig.Get<PathfindingService>();
        int side = (int)_shop.Loader.GetStageBounds().X;
        // Samples the middle of each cell and keeps those where one can walk.
        var places = ArrayMaskTool.Positions(side, side).Select(cell => new Vector2(cell.X + 0.5f, cell.Y + 0.5f))
            .Where(place => !ways.IsCollision(place)).ToList();
        // A place is lonely if no placed thing or set piece lies within 13 m, measured in plan,
        // without regard to what stands between.
        int lonely = places.Count(place => !things.Exists(thing => Vector2.Distance(thing, place) < 13));

        // Counts only the pieces that stand alone. Those belonging to a tableau have it as a
        // parent and would blur the number.
        Assert.InRange(pieces.Count(piece => piece.GetComponentInParent<Tableau>() is null), 3, 30);
        Assert.True(lonely < places.Count / 50, $"From {lonely} of {places.Count} places one sees nothing.");
    }

    [Theory]
    [InlineData(Beach), InlineData(10), InlineData(19), InlineData(29)]
    public void LittleOfTheGroundIsBare(int stageId)
    {
        _shop.Build(stageId, seed: 3);

        // Sorts plants and parts into squares of 2 m by 2 m. One at (5.7, 3.2) is cut to (5, 3)
        // and lands in square (2, 1). The lookup makes the nine questions per square below cheap.
        var things = _shop.Plants.Concat(_shop.PartsOfPieces).Select(thing => thing.Transform.Position.XZ)
            .ToLookup(place => ((int)place.X / 2, (int)place.Y / 2));
        var ways = _shop.Rig.Get<PathfindingService>();
        // The number of squares along a side, not metres, hence the factor 2 wherever a square is
        // turned back into a place.
        int side = (int)_shop.Loader.GetStageBounds().X / 2;
        // A square counts as walkable if its middle is free: square (2, 1) is tested at (5, 3).
        var squares = ArrayMaskTool.Positions(side, side)
            .Where(square => !ways.IsCollision(new Vector2(2 * square.X + 1, 2 * square.Y + 1))).ToList();
        // Positions(3, 3) less 1 gives the steps from -1 to 1, so a square is bare only if it and
        // all eight squares around it are empty.
        int bare = squares.Count(square => ArrayMaskTool.Positions(3, 3)
            .All(step => !things.Contains((square.X + step.X - 1, square.Y + step.Y - 1))));

        Assert.True(bare < squares.Count / 5, $"{bare} of {squares.Count} squares have nothing on them or beside them.");
    }

    /// <summary>There is something to do soon, and neither mushrooms nor turf grow in the surf beside it.</summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(0, 11)]
    [InlineData(1, 3)]
    [InlineData(1, 12)]
    [InlineData(1, 13)]
    public void WhoGoesThroughTheArchOfTheSideEntranceIsOnTheWayToItsExit(int setting, int seed)
    {
        // The setting comes in as an index into the stage's list, so reordering that list changes
        // what these cases test.
        _shop.Build(SideEntrance, seed, _shop.SettingsOf(SideEntrance)[setting]);

        var start = _shop.Rig.Castaway().Transform.Position;
        // The lower bound of 1 m keeps whatever stands at the very start from counting as
        // something to do.
        Assert.Contains(_shop.Placed, thing => Vector3.Distance(start, thing.Transform.Position) is > 1 and < 30);
        var arch = _shop.Loader.PoiRoot.GetComponentInChildren<Wonder>()!.Transform.Position;
        // Four metres along both axes, which is north-east, the way the camera looks. Added to the
        // arch it gives a spot beyond it, subtracted one before it.
        var through = new Vector3(4, 0, 4);
        // Whoever has gone through has less of the way left than whoever has not. If the arch
        // stood beside the way or across a detour, the order would turn around.
        Assert.True(MeasureWayToExit(arch + through) < MeasureWayToExit(arch - through));
        Assert.All(
            _shop.Plants.Where(plant => plant.Model!.Name.StartsWith("toadstools") || plant.Model.Name.StartsWith("turf")),
            plant => Assert.True(plant.Transform.Position.Y > 0.05f));

        // Has the pathfinder lead from the given place to the exit and adds up the legs in plan:
        // points (0, 0), (3, 4) and (3, 10) give 5 + 6 = 11.
        float MeasureWayToExit(Vector3 from)
        {
            var exit = _shop.Placed.Single(poi => poi.GetComponentInChildren<QuitStageActionButtonLocation>().Exists());
            // The list begins with the starting place, so that the first leg is measured too. It
            // is read right after the call, which relies on the search having finished when the
            // call returns.
            List<Vector3> way = [from];
            _shop.Rig.Get<PathfindingService>().FindPathAsync(from.XZ, exit.Transform.Position.XZ, way, _ => { });
            // Without this, a search that found nothing would leave only the starting place, and
            // its length of 0 would look like the shortest way.
            Assert.InRange(Vector3.Distance(way[^1], exit.Transform.Position), 0, 3);
            return way.Zip(way.Skip(1)).Sum(step => Vector2.Distance(step.First.XZ, step.Second.XZ));
        }
    }

    /// <summary>The camera looks north-east.</summary>
    [Fact]
    public void TheFirstPictureOfEachStageShowsItsWonderAndWhatBlocksIsWhatStandsThere()
    {
        var stages = _shop.Rig.Models.Get<IslandModel>().AllStages.FindAll(_shop.IsGeneratedOutdoors);
        Dictionary<int, List<string>> names = [];
        foreach (var (index, stage) in stages.Index())
        {
            var settings = _shop.SettingsOf(stage.StageId);
            // Seed and setting both change with the index, so the stages between them go through
            // different settings without building every pair.
            _shop.Build(stage.StageId, seed: 10 + index, settings[index % settings.Count]);

            var wonder = Assert.Single(_shop.Loader.PoiRoot.GetComponentsInChildren<Wonder>());
            names[stage.StageId] = _shop.Loader.PoiRoot.GetComponentsInChildren<Tableau>().ConvertAll(place => place.Name);
            // Has to come before the wonder's name is added, since the range is meant for tableaux
            // alone.
            Assert.InRange(names[stage.StageId].Count, 2, 4);
            names[stage.StageId].Add(wonder.Name);
            var (start, middle) = (_shop.Rig.Castaway().Transform.Position, wonder.Transform.Position);
            // Divided by the root of 2, so that X + Z is the distance ahead along the camera's
            // diagonal and X - Z the distance to the side. A wonder 5 m off in X and 6 m in Z is
            // about 7.8 m ahead and 0.7 m aside.
            var way = (middle - start) / MathF.Sqrt(2);
            Assert.InRange(way.X + way.Z, 4, 10);
            Assert.InRange(way.X - way.Z, -4, 4);

            var ways = _shop.Rig.Get<PathfindingService>();
            var map = _shop.Loader.Survey();
            // Cut to whole metres. The grid then runs from -reach to reach around the wonder, with
            // the middle included.
            int reach = (int)wonder.Radius;
            Assert.All(ArrayMaskTool.Positions(2 * reach + 1, 2 * reach + 1), cell =>
            {
                var (x, z) = (cell.X - reach, cell.Y - reach);
                // Cells close to the start are left out of the comparison, because something other
                // than the wonder can block them.
                bool isBesideLuggage = Vector2.Distance(middle.XZ + new Vector2(x, z), start.XZ) < 2.5f;
                // Only inside the wonder's circle does its own idea of what is solid have to match
                // the pathfinder's, in both directions: no invisible walls and nothing to walk
                // through.
                if (x * x + z * z < wonder.Radius * wonder.Radius && !isBesideLuggage)
                    Assert.Equal(wonder.IsSolid(x, z), ways.IsCollision(middle.XZ + new Vector2(x, z)));
            });
            // The survey has to mark at least one cell around the wonder as a landmark.
            Assert.Contains(
                ArrayMaskTool.Positions(2 * reach + 1, 2 * reach + 1),
                cell => map.At(middle.XZ + new Vector2(cell.X - reach, cell.Y - reach)).Kind == SceneSurvey.Kind.Landmark);
            Assert.Empty(new StageAudit(_shop.Rig, start).Misplaced(_shop.Placed));
        }

        // Waits until all stages are built, because a neighbour may come later in the list. A
        // connected node that is not among these stages has no names and so shares none.
        Assert.All(stages, stage => Assert.DoesNotContain(
            stage.ConnectedNodes, other => names.GetValueOrDefault(other, []).Intersect(names[stage.StageId]).Any()));
    }

    [Fact]
    public void WhoeverStandsAmidATableauHasItsPiecesAround()
    {
        foreach (int stageId in (int[])[.. Outdoors, Bunker])
        {
            _shop.Build(stageId, seed: 4);
            var ways = _shop.Rig.Get<PathfindingService>();
            var start = _shop.Rig.Castaway().Transform.Position.XZ;
            var tableaux = _shop.Loader.PoiRoot.GetComponentsInChildren<Tableau>();
            Assert.NotEmpty(tableaux);
            foreach (var tableau in tableaux)
            {
                var middle = tableau.Transform.Position.XZ;
                // The middle itself has to be reachable from the start, not just the edge of the
                // tableau.
                Assert.True(ways.CanReach(start, middle, 1), $"{tableau.Name} of stage {stageId} cannot be entered.");

                // Offsets from the middle, so that the checks below do not depend on where the
                // tableau stands.
                var sides = tableau.Pieces.Select(piece => piece.Transform.Position.XZ - middle).ToList();
                Assert.All(sides, side => Assert.InRange(side.Length(), 1, 7));
                // A negative dot product means two pieces lie more than a right angle apart as
                // seen from the middle, such as (3, 1) and (-2, 1) with -5. A piece paired with
                // itself never gives a negative one.
                Assert.True(
                    sides.Exists(one => sides.Exists(other => Vector2.Dot(one, other) < 0)), $"{tableau.Name} is a heap.");
            }
        }
    }

    /// <summary>With these seeds it once found no room.</summary>
    [Theory]
    [InlineData(12, 2, "backpacks", "item_BACK_Backpack", 3)]
    [InlineData(12, 18, "painters", "easel", 2)]
    [InlineData(6, 2, "kitchen_garden", "hammock", 1)]
    [InlineData(25, 8, "skittles", "gull", 1)]
    public void WhatTheRemarkOnATableauSpeaksOfStandsThere(int stageId, int seed, string name, string thing, int fewest)
    {
        _shop.Build(stageId, seed);

        // If no tableau has this name, Find gives null and the next line throws, so a tableau that
        // was not placed fails the test as well.
        var tableau = _shop.Loader.PoiRoot.GetComponentsInChildren<Tableau>().Find(one => one.Name.StartsWith(name))!;
        Assert.InRange(tableau.GetComponentsInChildren<ModelRenderer>().Count(part => part.Name == thing), fewest, 9);
    }

    [Fact]
    public void BenchesOfAMirroredCinemaFaceItsScreen()
    {
        _shop.Build(stageId: 13, seed: 1);
        var cinema = _shop.Loader.PoiRoot.GetComponentsInChildren<Tableau>().Single(tableau => tableau.Name.Contains("cinema"));
        var parts = cinema.GetComponentsInChildren<ModelRenderer>();
        var screen = parts.Single(part => part.Name == "television_snow").Transform.Position;
        // The dot product of two unit vectors is the cosine of the angle between them. 0.3 allows
        // a bench to be turned about 72 degrees away from the screen, and 1.01 leaves room for
        // rounding.
        Assert.All(parts.FindAll(part => part.Name == "bench").ConvertAll(bench => bench.Transform), bench =>
            Assert.InRange(Vector3.Dot(bench.Forward, (screen - bench.Position).Normalized), 0.3f, 1.01f));
    }

    /// <summary>Its arrows point to the model's left.</summary>
    [Fact]
    public void TheBeltOfAMirroredSuggestionBoxRunsToItsPress()
    {
        _shop.Build(Bunker, seed: 1);
        var parts = _shop.Loader.PoiRoot.GetComponentsInChildren<Tableau>()
            .Single(tableau => tableau.Name.Contains("suggestion_box")).GetComponentsInChildren<ModelRenderer>();
        var belt = parts.Single(part => part.Name == "belt").Transform;
        var press = parts.Single(part => part.Name == "crusher").Transform;
        // The offset to the press is not normalised, so this asks for more than a metre along the
        // belt's left, not merely for the right direction.
        Assert.True(Vector3.Dot(-belt.Right, press.Position - belt.Position) > 1);
    }

    [Fact]
    public void StagesThatFollowEachOtherHaveMostlySetPiecesOfTheirOwn()
    {
        var stages = _shop.Rig.Models.Get<IslandModel>().AllStages.FindAll(_shop.IsGeneratedOutdoors);
        // Keeps the order of AllStages, on which the pairing below depends.
        var dealt = stages.ConvertAll(stage =>
            _shop.Rig.World.Resources.Require<SetPieceCollection>($"generator/setpieces/stage_{stage.StageId}").Pieces);
        // Compares each stage with the next in the list, not with its connected nodes. If the
        // second has 9 pieces, the integer half is 4 and at most 3 may be shared.
        Assert.All(
            dealt.Zip(dealt.Skip(1)), pair => Assert.True(pair.First.Intersect(pair.Second).Count() < pair.Second.Count / 2));
    }

    /// <summary>Narrow ways have room for flat things only, and there are many narrow ways.</summary>
    [Fact]
    public void AWalkThroughAStageShowsTheSameSceneThreeTimesAtMost()
    {
        List<string> repeated = [];
        foreach (int stageId in (int[])[9, 11, 24, 34, 35])
        {
            _shop.Build(stageId, seed: 11);
            // Pieces inside a tableau are left out, as they belong to its scene. The others are
            // counted by name, and a name found four times or more is reported.
            repeated.AddRange(_shop.Loader.PoiRoot.GetComponentsInChildren<SetPiece>()
                .Where(piece => piece.GetComponentInParent<Tableau>() is null).CountBy(piece => piece.Name)
                .Where(count => count.Value > 3).Select(count => $"stage {stageId}: {count.Value} times {count.Key}"));
        }

        Assert.Empty(repeated);
    }

    /// <summary>
    /// The camera looks north-east, and no higher than a bank. A slope before a landmark hides it, and one up to it looks like
    /// a way.
    /// </summary>
    [Fact]
    public void WhatStandsBesideTheWayIsInSightAndALandmarkOnNoHighWall()
    {
        List<string> sunk = [];
        foreach (var (seed, stageId) in Enumerable.Range(1, 2).SelectMany(seed => Outdoors.Select(id => (seed, id))))
        {
            _shop.Build(stageId, seed);
            var ways = _shop.Rig.Get<PathfindingService>();
            foreach (var piece in _shop.Loader.PoiRoot.GetComponentsInChildren<SetPiece>())
            {
                // Pieces meant to stand elsewhere, such as amid the way, follow other rules and
                // are skipped.
                if (piece.Place != SetPiece.Standing.BesideWay)
                    continue;
                var (middle, reach) = (piece.Transform.Position.XZ, (int)piece.Radius + 2);
                float ground = HeightAt(middle);
                // The highest ground on the line towards the camera, to the south-west. A step of
                // 0.7 on both axes is about one metre on the diagonal.
                float before = Enumerable.Range(1, reach).Max(step => HeightAt(middle - new Vector2(0.7f * step)));
                // Heights of the walkable cells around the piece. If there are none, the piece's
                // own height stands in, so that Max and Min do not throw on an empty list and
                // nothing is reported on their account.
                var near = ArrayMaskTool.Around((0, 0), reach).Select(step => middle + new Vector2(step.X, step.Y))
                    .Where(place => !ways.IsCollision(place)).Select(HeightAt).DefaultIfEmpty(ground).ToList();
                // Any piece fails if even the highest walkable ground nearby lies over 1.8 m below
                // it. A landmark also fails if the ground before it rises over 0.8 m, or the
                // lowest nearby lies over 2.4 m below. With ground at 3.0 and surroundings from
                // 0.5 to 1.5, a landmark fails, while another piece passes.
                if (near.Max() < ground - 1.8f || piece.IsLandmark && (before > ground + 0.8f || near.Min() < ground - 2.4f))
                {
                    sunk.Add($"stage {stageId}, seed {seed}: {piece.Name}, {before - ground:F1} m in, "
                        + $"{ground - near.Max():F1} to {ground - near.Min():F1} m up");
                }
            }

            float HeightAt(Vector2 place) => ways.GetTerrainHeight(place.X, place.Y);
        }

        Assert.True(sunk.Count == 0, string.Join('\n', sunk));
    }

    [Fact]
    public void FromEachBendOfTheWaySomethingWorthWalkingToIsInSight()
    {
        var (bends, bare) = (0, 0);
        foreach (int stageId in (int[])[Beach, 10, 19, 17, 23, 29])
        {
            _shop.Build(stageId, seed: 1);
            var pieces = _shop.Loader.PoiRoot.GetComponentsInChildren<SetPiece>();
            var things = _shop.Placed.Concat<Component>(pieces).Select(thing => thing.Transform.Position.XZ).ToList();
            // Each bend comes with a place ahead of it, and the search for something to see is
            // made around that place, not around the bend.
            foreach (var (_, ahead) in _shop.Rig.Get<GameDesignModule>().Footpath!.FindBends())
            {
                bends++;
                bare += things.Exists(thing => Vector2.Distance(thing, ahead) < 8) ? 0 : 1;
            }

            // Each stage needs at least one landmark, and no two of the same name, or they would
            // be of no use for finding one's bearings.
            var landmarks = pieces.FindAll(piece => piece.IsLandmark);
            Assert.True(landmarks.Count > 0, $"Stage {stageId} has no landmark.");
            Assert.Equal(landmarks.Count, landmarks.DistinctBy(piece => piece.Name).Count());
        }

        // Judged over all six stages together, with the limit rounded down: 47 bends may have 4
        // that show nothing.
        Assert.True(bare <= bends / 10, $"{bare} of {bends} bends show nothing.");
    }

    [Fact]
    public void ALineLeadsAlongMostOfEachWayAndNothingStandsOnIt()
    {
        const int Steps = 20;
        var stages = _shop.Rig.Models.Get<IslandModel>().AllStages.FindAll(_shop.IsGeneratedOutdoors);
        int led = 0;
        foreach (var (index, stage) in stages.Index())
        {
            var settings = _shop.SettingsOf(stage.StageId);
            // Settings are dealt out by index, so each stage is built with one of its own rather
            // than with all of them.
            _shop.Build(stage.StageId, seed: 1, settings[index % settings.Count]);

            var design = _shop.Rig.Get<GameDesignModule>();
            // Counts the steps along the footpath that have a line near them, with a generous
            // margin of 5. The check for things on a line below uses a slightly negative margin
            // instead, so that touching its rim is allowed.
            int ledHere = design.Footpath!.StepsBetween(Steps).Count(step => design.Lines!.IsNear(step, margin: 5));
            // Each stage needs more than 4 of its 20 steps led. This is far less than the overall
            // share below, so a single stage may fall behind, but none may go without.
            Assert.True(ledHere > Steps / 5, $"In stage {stage.StageId}, no line leads on.");
            led += ledHere;
            // Enemies stroll, and some have been sent to the way that one takes.
            Assert.DoesNotContain(
                _shop.Placed.FindAll(place => place.GetEnemyModel() is null).Concat<Component>(_shop.PartsOfPieces),
                thing => design.Lines!.IsNear(thing.Transform.Position.XZ, margin: -0.2f));
        }

        Assert.True(led > 0.7f * Steps * stages.Count, $"Lines lead along {led} of {Steps * stages.Count} steps.");
        // Taken from the settings of the stage built last, and keyed by stage id. Each of the
        // tested stages needs an entry, or the lookup below throws, while a neighbour without one
        // is passed over.
        var lines = ((SceneStageGenerator)_shop.Loader).SettingContainer.Sights
            .ToDictionary(entry => entry.Stage, entry => entry.Lines);
        Assert.All(stages, stage => Assert.DoesNotContain(
            stage.ConnectedNodes, other => lines.GetValueOrDefault(other)?.Intersect(lines[stage.StageId]).Any() == true));
    }

    /// <summary>On narrow ways, where long ribs lie, or torches beside a rock.</summary>
    [Theory]
    [InlineData(Beach, 170, "region_1_beach_spit"), InlineData(Beach, 233, "region_1_beach_spit")]
    [InlineData(16, 12, "region_3_beach")]
    public void LinesCutNothingOff(int stageId, int seed, string setting)
    {
        // Single throws if no setting, or more than one, has this name, so renaming a setting
        // breaks these cases loudly.
        _shop.Build(stageId, seed, _shop.SettingsOf(stageId).Single(one => one.Name == setting));

        Assert.Empty(new StageAudit(_shop.Rig, _shop.Rig.Castaway().Transform.Position).Misplaced(_shop.Placed));
    }

    [Fact]
    public void SlabsRailsAndPlanksLieOnTheGroundAndNotUnderIt()
    {
        var (pieces, buried) = (0, 0);
        (int, string)[] lines = [(5, "boardwalk"), (12, "procession"), (25, "railway"), (31, "ember_way")];
        foreach (var (stageId, line) in lines)
        {
            _shop.Build(stageId, seed: 2);
            var ways = _shop.Rig.Get<PathfindingService>();
            // The line's pieces are the children of a node under PoiRoot that bears its name.
            foreach (var piece in _shop.Loader.PoiRoot.Transform.Find(line)!.Children)
            {
                pieces++;
                // Tests the middle and four spots towards the corners. TransformPoint carries the
                // tilt along, so a slab that follows a slope passes. A piece counts once, however
                // many spots lie under more than 0.12 m of ground.
                buried += ((Vector2[])[new(0, 0), new(0.5f, 0.4f), new(-0.5f, 0.4f), new(0.5f, -0.4f), new(-0.5f, -0.4f)])
                    .Select(spot => piece.TransformPoint(new Vector3(spot.X, 0, spot.Y)))
                    .Any(spot => ways.GetTerrainHeight(spot.X, spot.Z) > spot.Y + 0.12f) ? 1 : 0;
            }
        }

        // The lower bound makes sure that lines were laid at all. At most one piece in 25 may be
        // buried, so 60 pieces allow 2.
        Assert.True(pieces > 50 && buried <= pieces / 25, $"{buried} of {pieces} pieces lie under the ground.");
    }

    /// <summary>Nobody levels the ground under a scene amid a way.</summary>
    [Fact]
    public void LettersShellsAndPavingOfASceneLieOnTheGroundAndNotUnderIt()
    {
        var (flat, buried) = (0, 0);
        foreach (var (stageId, seed) in ((int, int)[])[(12, 1), (23, 2), (28, 1), (28, 3)])
        {
            _shop.Build(stageId, seed);
            var ways = _shop.Rig.Get<PathfindingService>();
            // Only scenes that stand amid the way, where the ground keeps its slope.
            var scenes = _shop.Loader.PoiRoot.GetComponentsInChildren<SetPiece>()
                .FindAll(piece => piece.Place == SetPiece.Standing.AmidWay);
            foreach (var part in scenes.SelectMany(piece => piece.GetComponentsInChildren<ModelRenderer>()))
            {
                // Only parts that lie flat are of interest. Those that stand upright may well
                // reach into the ground.
                if (part.Model!.Name is not ("letters" or "shell" or "ruin_paving"))
                    continue;
                flat++;
                // Only the corners are tested, since they are the first to sink on a slope. The
                // tolerance of 0.04 m is tighter than for slabs and planks.
                buried += ((Vector3[])[new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(-0.5f, 0, -0.5f)])
                    .Select(part.Transform.TransformPoint)
                    .Any(spot => ways.GetTerrainHeight(spot.X, spot.Z) > spot.Y + 0.04f) ? 1 : 0;
            }
        }

        Assert.True(flat > 10 && buried <= flat / 10, $"{buried} of {flat} lie under the ground.");
    }

    /// <summary>Figures stand on the ground, whatever lies on it.</summary>
    [Theory]
    [InlineData(5, 2), InlineData(5, 7), InlineData(11, 2)]
    public void NobodyWadesThroughTheBoardwalkThatTheyWalkOn(int stageId, int seed)
    {
        // The height of a plank's upper side in the model's own space, turned into a world height
        // by TransformPoint below.
        const float Top = 0.12f;
        _shop.Build(stageId, seed);
        var ways = _shop.Rig.Get<PathfindingService>();
        var planks = _shop.Loader.PoiRoot.Transform.Find("boardwalk")!.GetComponentsInChildren<ModelRenderer>()
            .FindAll(part => part.Name == "boardwalk");

        // Needed because the check below would pass on an empty list.
        Assert.NotEmpty(planks);
        // Twelve spots on each plank's upper side have to lie between 3 cm under and 10 cm above
        // the terrain. Figures stand on the terrain, so a higher plank would cut through their
        // feet.
        Assert.All(
            from part in planks
            from x in (float[])[-0.75f, -0.25f, 0.25f, 0.75f]
            from z in (float[])[-0.7f, 0, 0.7f]
            select part.Transform.TransformPoint(new Vector3(x, Top, z)),
            place => Assert.InRange(place.Y - ways.GetTerrainHeight(place.X, place.Z), -0.03f, 0.1f));
    }

    /// <summary>On grounds where the path and the shortest way part.</summary>
    [Theory]
    [InlineData(12, 3), InlineData(17, 13), InlineData(23, 3), InlineData(23, 5), InlineData(23, 6)]
    public void NobodyWhoWalksStraightToTheExitGetsPastItsGuards(int stageId, int seed)
    {
        _shop.Build(stageId, seed);
        var exit = _shop.Placed.Single(place => place.Name.StartsWith("poi_stageexit")).Transform.Position.XZ;
        List<Vector3> way = [];
        // The list is read right after the call, as the callback does nothing. If no way is found
        // there are no legs, and the check below fails.
        _shop.Rig.Get<PathfindingService>().FindPathAsync(_shop.Rig.Castaway().Transform.Position.XZ, exit, way, static _ => { });

        // One enemy is enough, provided that some leg of the way passes within its own combat
        // range.
        Assert.Contains(_shop.Loader.PoiRoot.GetComponentsInChildren<EnemyNpcBehaviour>(), enemy =>
            way.Zip(way.Skip(1)).Any(line => DistanceTo(enemy, line.First, line.Second) < enemy.CombatRange));

        // Measured in plan, so a guard on higher or lower ground counts as being as near as it
        // looks from above.
        static float DistanceTo(EnemyNpcBehaviour enemy, Vector3 start, Vector3 end) =>
            Maths.DistanceToLine(enemy.Transform.Position.XZ, start.XZ, end.XZ);
    }

    /// <summary>On grounds where the way to the exit leads past nothing but rocks.</summary>
    [Theory]
    [InlineData(8, 3, "region_1_beach_spit"), InlineData(28, 37, "region_5_beach"), InlineData(29, 55, "region_5_jungle")]
    public void TheExitsGuardsStandOnTheGround(int stageId, int seed, string setting)
    {
        _shop.Build(stageId, seed, _shop.SettingsOf(stageId).Single(one => one.Name == setting));
        var ways = _shop.Rig.Get<PathfindingService>();

        // Covers all enemies of the stage, not only the guards of the exit.
        Assert.All(
            _shop.Loader.PoiRoot.GetComponentsInChildren<EnemyNpcBehaviour>().ConvertAll(enemy => enemy.Transform.Position),
            place => Assert.Equal(ways.GetTerrainHeight(place.X, place.Z), place.Y, tolerance: 0.1f));
    }

    /// <summary>Never water or a wall: whoever leaves is to see where to.</summary>
    [Fact]
    public void BehindTheExitTheWayGoesOn()
    {
        int seeds = int.Parse(Environment.GetEnvironmentVariable("STAGE_SEEDS") ?? "1");
        List<string> shut = [];
        foreach (var (seed, stageId) in Enumerable.Range(1, seeds).SelectMany(seed => Outdoors.Select(id => (seed, id))))
        {
            var settings = _shop.SettingsOf(stageId);
            // One setting for each seed, not all of them. With 3 settings, seeds 1, 2 and 3 take
            // the settings at 1, 2 and 0.
            _shop.Build(stageId, seed, settings[seed % settings.Count]);
            var ways = _shop.Rig.Get<PathfindingService>();
            var exit = _shop.Placed.Single(place => place.Name.StartsWith("poi_stageexit")).Transform.Position.XZ;
            // Steps of about one metre from the exit to the north-east. TakeWhile stops at the
            // first that is blocked or wet, so free ground behind a wall does not count. With a
            // wall at the third step the result is 2, which just passes.
            int metres = Enumerable.Range(1, 9).TakeWhile(step => IsDryWay(exit + new Vector2(step * 0.7f))).Count();
            if (metres < 2)
                shut.Add($"stage {stageId}, seed {seed}: {metres} m");

            bool IsDryWay(Vector2 place) => !ways.IsCollision(place) && ways.GetTerrainHeight(place.X, place.Y) > 0;
        }

        Assert.True(shut.Count == 0, $"{shut.Count} exits open on nothing:\n{string.Join('\n', shut.Take(12))}");
    }

    /// <summary>They fight beside the player for the rest of the stage, so there should be a rest.</summary>
    [Fact]
    public void WhoeverLiesStrandedIsFoundOnTheFirstStretchOfTheWay()
    {
        foreach (var (stageId, seed) in Enumerable.Range(1, 3).SelectMany(seed => Partnered.Select(id => (id, seed))))
        {
            _shop.Build(stageId, seed);
            var partner = _shop.Placed.Single(place => place.GetCoopPartnerModel() is not null).Transform.Position;
            // A straight distance, not the length of the walk. The lower bound keeps the partner
            // from lying right at the player's feet.
            Assert.InRange(Vector3.Distance(partner, _shop.Rig.Get<GameDesignModule>().PlayerSpawnPosition), 3, 25);
        }
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void LinesOnABunkersFloorLeadFromTheStartToItsExitLoreAndTreasure(int seed)
    {
        _shop.Build(Bunker, seed);

        var ways = _shop.Rig.Get<PathfindingService>();
        // The legs carry no number of their line, so their tint tells the lines apart. Two lines
        // of one colour would merge into a single group and fail the count.
        var lines = _shop.Loader.GetComponentsInChildren<MeshRenderer>().Where(leg => leg.Name == "FloorLine")
            .GroupBy(leg => leg.Tint).Select(line => line.Select(leg => leg.Bounds).ToList()).ToList();
        var start = _shop.Rig.Get<GameDesignModule>().PlayerSpawnPosition;
        // The three kinds of goal that a line has to lead to: lore, treasure and the exit.
        var goals = _shop.Placed.FindAll(place => place.GetKnowledgePointModel() is not null
            || place.GetStageLootModel() is not null || place.Name.StartsWith("poi_stageexit"));
        // Checks both counts before the pairing. With no lines or no goals, the checks below would
        // pass without testing anything.
        Assert.Equal((3, 3), (goals.Count, lines.Count));
        Assert.All(lines, line => Assert.Contains(line, leg => IsNear(leg, start)));
        Assert.All(goals, goal => Assert.Contains(lines, line => line.Exists(leg => IsNear(leg, goal.Transform.Position))));

        // Clamping the place to the leg's rectangle gives the nearest point on it, and the
        // distance is 0 inside. For a leg that ends at x = 10, a place at x = 12 on the same line
        // is 2 m off and still near.
        static bool IsNear(Bounds leg, Vector3 place) =>
            Vector2.Distance(Vector2.Clamp(place.XZ, leg.Min.XZ, leg.Max.XZ), place.XZ) < 2.2f;
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void OneWalksAroundWhatStandsInABunkerAndSoDoItsLines(int seed)
    {
        _shop.Build(Bunker, seed);

        var ways = _shop.Rig.Get<PathfindingService>();
        var legs = _shop.Loader.GetComponentsInChildren<MeshRenderer>().Where(leg => leg.Name == "FloorLine").ToList();
        // Takes only colliders more than 0.5 m wide in the world, which is the local size times
        // the scale, and keeps their middles as world positions.
        var solid = _shop.Loader.PoiRoot.GetComponentsInChildren<SetPiece>()
            .SelectMany(piece => piece.GetComponentsInChildren<PathfindingCollider>())
            .Where(collider => collider.Bounds.Size.X * collider.Transform.WorldScale.X > 0.5f)
            .Select(collider => collider.Transform.TransformPoint(collider.Bounds.Center)).ToList();
        // Guards the two checks that follow, which would both pass if nothing solid stood here.
        Assert.NotEmpty(solid);
        Assert.All(solid, place => Assert.True(ways.IsCollision(place.XZ), $"One walks through what stands at {place}."));
        // The height is replaced by that of the leg, so that Contains decides in plan only. A line
        // on the floor would otherwise never contain the middle of a collider above it.
        Assert.DoesNotContain(legs, leg => solid.Exists(place => leg.Bounds.Contains(place with { Y = leg.Bounds.Center.Y })));
    }

    [Fact]
    public void ThePlacesOfAStageStandOnLevelGroundAndNoTwoLookAlike()
    {
        _shop.Build(17, seed: 1);

        var ground = _shop.Loader.RequireComponent<SceneStageGenerator>().HeightMap;
        // Only places that bring a plane to level the terrain promise flat ground. The others are
        // not tested for it.
        var levelled = _shop.Placed.FindAll(place => place.GetComponentInChildren<TerrainModificationPlane>().Exists());
        Assert.True(levelled.Count >= 2);
        // Half a metre away on all four sides, the ground has to lie within 2 cm of the place's
        // own height.
        Assert.All(levelled, place => Assert.All(
            (Vector3[])[new(0.5f, 0, 0), new(-0.5f, 0, 0), new(0, 0, 0.5f), new(0, 0, -0.5f)],
            step => Assert.Equal(place.Transform.Position.Y, HeightAt(place.Transform.Position + step), 0.02f)));

        // Only nodes that have spawned something count, as the others have nothing to compare.
        var twigs = _shop.Placed.SelectMany(place => place.GetComponentsInChildren<SpawnLocationNode>())
            .Where(node => node.spawnedObject.Exists()).Select(node => node.spawnRoot!.Transform).ToList();
        Assert.True(twigs.Count >= 3);
        // Two look alike if both scale and rotation agree. Position is left out on purpose, since
        // it differs anyway and would hide the likeness.
        Assert.Equal(twigs.Count, twigs.DistinctBy(twig => (twig.LocalScale, twig.LocalEulerAngles)).Count());
        Assert.All(twigs, twig => Assert.Equal(HeightAt(twig.Position), twig.Position.Y, 0.05f));

        float HeightAt(Vector3 place) => ground.GetWorldYForWorldCoordinates(place.X, place.Z);
    }

    /// <summary>Each region has patterns of its own, which turn to where most of their places are free.</summary>
    [Theory]
    [InlineData(6, 4, 3), InlineData(10, 5, 2), InlineData(17, 2, 2), InlineData(29, 3, 3)]
    public void TheFirstHazardRingsTheKnowledgePointAndEachCopyHasAFigureOfItsOwn(int stageId, int seed, int least)
    {
        _shop.Build(stageId, seed);

        var knowledge = _shop.Placed.Single(thing => thing.GetKnowledgePointModel() is not null).Transform.Position;
        // Several placed things may carry the same hazard model. These are all the copies of the
        // stage's first hazard.
        var ring = _shop.Placed.FindAll(thing => thing.GetHazardModel() == _shop.Stage.Hazards[0]);
        Assert.InRange(ring.Count, least, 4);
        // Measured in plan, so a slope under the ring does not stretch the distance.
        Assert.All(ring, hazard => Assert.InRange(Vector2.Distance(hazard.Transform.Position.XZ, knowledge.XZ), 2, 3.5f));

        // The rig has to run on a little before the definitions are read from the receivers below.
        _shop.Rig.Step(2);
        // Each copy has exactly one receiver, which holds the very instance from the stage and not
        // an equal one.
        Assert.All(ring, hazard => Assert.Same(
            _shop.Stage.Hazards[0],
            Assert.Single(hazard.GetComponentsInChildren<IEncounterDefinitionReceiver<HazardModel>>()).EncounterDefinition));
    }

    [Fact]
    public void APlaceWithoutLootIsLeftOutAndAnUnknownOneGetsTheDefault()
    {
        // The callback edits the stage model before things are placed from it. It changes the
        // first and the last point of interest, so the stage needs at least two for the checks not
        // to contradict each other.
        _shop.Build(Beach, seed: 1, change: stage =>
        {
            stage.PointsOfInterest[0].Loot.Clear();
            stage.PointsOfInterest[^1].Definition.Type = "../poi_unheardOf";
        });

        var standing = _shop.Placed.Select(thing => thing.GetPoiModel()).ToList();
        Assert.DoesNotContain(_shop.Stage.PointsOfInterest[0], standing);
        // A place that was left out must not be marked as standing either.
        Assert.False(_shop.Stage.PointsOfInterest[0].IsAssignedToGameObject);
        Assert.Contains(_shop.Stage.PointsOfInterest[^1], standing);
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void IndoorsThereIsFloorExactlyWhereTheTurnedAndMirroredTilesCanBeWalked(int seed)
    {
        _shop.Build(Bunker, seed);

        var map = _shop.Loader.GetComponentInChildren<IndoorMap>()!;
        int side = (int)map.Size.X;
        // The comparison with 0 binds more tightly than the equality, so a cell is reported when
        // "blocked" and "has floor" are both true or both false. A walkable cell without floor
        // gives false == false and fails, as does a blocked cell with floor.
        Assert.DoesNotContain(
            ArrayMaskTool.Positions(side, side),
            pixel => map.CollisionTileMap!.IsCollision(pixel.X, pixel.Y) == map.GetRaycastedWorldHeight(
                pixel.X + 0.4f, pixel.Y + 0.7f) > 0);
    }

    /// <summary>
    /// Builds the beach with this seed and turns the result into text that can be compared. The
    /// text is made at once, so it stays valid when the next call replaces the stage.
    /// </summary>
    private (string Things, string Plants) Describe(int seed)
    {
        _shop.Build(Beach, seed);
        return (List(_shop.Placed), List(_shop.Plants));

        // The world matrix holds position, rotation and scale, so a thing that is merely turned or
        // resized changes the text.
        static string List(IEnumerable<Component> all) =>
            string.Join('\n', all.Select(one => $"{one.Name} {one.Transform.LocalToWorld}"));
    }
}
