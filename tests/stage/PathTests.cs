/*
 * Checks the pathfinding service and its agents on WalkingGround, a grid of 20 by 20 cells of one
 * metre. That helper starts a rig and hands the grid to the service, so a test only has to add
 * gates, plants or a walker and then ask for a path or step frames. With a wall, the cells at x =
 * 10 are blocked for z from 0 to 17, and the way round leads through z = 18 and 19. The last test
 * swaps the grid for one worked out from a height map.
 */
using ORV.Game.Pathfinding;
using ORV.StageGenerator.Modules.HeightMap;
using static ORV.Game.Pathfinding.PathfindingCollider;

namespace ORV.Tests.Stages;

/// <summary>The walking grid, and who walks on it.</summary>
public sealed class PathTests
{
    [Theory]
    [InlineData(7.2f, 3.9f, 7.2f, 3.9f)] // free: the very spot
    [InlineData(-3, 2.2f, 0.5f, 2.5f)] // off the grid: the middle of the nearest cell
    public void AWayEndsAtItsTargetOrAsNearAsOneCanStand(float x, float z, float endX, float endZ)
    {
        using var ground = new WalkingGround { Height = -3 };

        // The way starts at 2.5, the middle of the cell that holds 2.2. The ground lies at -3, yet
        // both corners are expected at -0.5, so a corner does not simply take the height of the
        // ground.
        Assert.Equal([new(2.5f, -0.5f, 2.5f), new(endX, -0.5f, endZ)], ground.FindPath(new(2.2f, 2.2f), new(x, z)));
    }

    [Theory]
    [InlineData(2.9f, 2.9f, false, 1)]
    [InlineData(2.3f, 2.3f, false, 0)] // she stands there already
    [InlineData(2.9f, 2.9f, true, 0)]
    public void WithinAFreeCellTheWayIsTheVerySpot(float x, float z, bool isBlocked, int points)
    {
        using var ground = new WalkingGround();
        if (isBlocked)
            ground.Put(2.5f, 2.5f, new PathfindingCollider { Type = CollisionType.Blocking, IsDynamic = true });

        // With no points the repeat is empty, so an empty path is expected and not a missing one.
        // The target 2.3 is only about 0.14 metres from 2.2, while 2.9 is nearly one.
        Assert.Equal(Enumerable.Repeat(new Vector3(x, 0, z), points), ground.FindPath(new(2.2f, 2.2f), new(x, z)));
    }

    [Fact]
    public void AWalkerGoesRoundAWallSpeedsUpAndSlowsDownForTheLastMetre()
    {
        using var ground = new WalkingGround(hasWall: true) { Height = 1 };
        var walker = ground.PutWalker(5, 5);
        List<float> speeds = [];

        walker.GotoPosition(15.3f, 5.2f);
        while (walker.HasTarget())
        {
            ground.Rig.Step();
            speeds.Add(walker.CurrentMovementSpeed);
            // The blocked cells end at z = 18, so she may cut the corner of the wall by up to 0.6
            // metres.
            Assert.False(walker.Transform.Position is { X: > 10 and < 11, Z: < 17.4f }, $"{walker.Transform.Position}");
        }

        Assert.True(Vector3.Distance(new(15.3f, 1, 5.2f), walker.Transform.Position) < 0.01f);
        Assert.Equal((0.1f, 4, 0), (MathF.Round(speeds[0], 3), speeds.Max(), speeds[^1]));
        // The last frame has speed 0, but the one before still about half of the top speed of 4:
        // she slows down on the last metre without creeping.
        Assert.InRange(speeds[^2], 2, 2.3f);
        // A turn of 180 looks towards falling z. From the gap near z = 18 to the target she goes
        // mostly that way and a little towards rising x, hence somewhat less than 180.
        Assert.InRange(walker.Transform.EulerAngles.Y, 150, 180);
    }

    [Theory]
    [InlineData(10.1f, 9.5f)]
    [InlineData(10.9f, 11.5f)]
    public void AWayFromTheEdgeOfAWallBeginsOnTheWalkersSide(float x, float firstX)
    {
        using var ground = new WalkingGround(hasWall: true);

        // Both starts lie in the blocked cell from 10 to 11. The nearer free cell decides, so 10.1
        // begins at 9.5 although the target is on the other side.
        Assert.Equal(new Vector2(firstX, 5.5f), ground.FindPath(new(x, 5.5f), new(15, 15))[0].XZ);
    }

    [Theory]
    [InlineData(9.9f, 9.9f)] // she comes by, and stops
    [InlineData(15, 11.5f)]
    public void AClickOnAWallLeadsToTheWalkersSideOfIt(float x, float besideX)
    {
        using var ground = new WalkingGround(hasWall: true);

        Assert.Equal(new Vector2(besideX, 5.5f), ground.Paths.FindNearSide(new(x, 5.5f), new(10.5f, 5.5f)));
    }

    [Theory]
    [InlineData(5, 5.5f, 2.4f, 0, 7.4f, 5.5f)] // nothing bars her: the very spot
    [InlineData(9.5f, 5.5f, 2.4f, 0, 9.5f, 5.5f)] // the way round is too long
    [InlineData(9.5f, 5.5f, 1.5f, 1.9f, 9.5f, 8.5f)] // along the wall
    [InlineData(9.5f, 16.5f, 2.4f, 0, 12.5f, 18.5f)] // by the gap, a step to the side
    public void WhoeverIsBarredGoesOnAsLongAsThatLeadsAhead(
        float x, float z, float aheadX, float aheadZ, float goalX, float goalZ)
    {
        using var ground = new WalkingGround(hasWall: true);

        // Without the wall she would reach her place plus the way ahead, as in 5 + 2.4 = 7.4. From
        // 9.5 the same step ends behind the wall at 11.9: at z = 5.5 she gets her own place back,
        // while at z = 16.5 the gap is near enough.
        Assert.Equal(new Vector2(goalX, goalZ), ground.Paths.FindWayOn(new(x, z), new(aheadX, aheadZ)));
    }

    [Fact]
    public void APauseHoldsAWalkerAndTheWalkGoesOnAfterIt()
    {
        using var ground = new WalkingGround();
        var walker = ground.PutWalker(2, 2);
        walker.GotoPosition(8, 2);
        ground.Rig.Step(30);

        ground.Rig.Get<TimeManager>().PauseGame();
        var stop = walker.Transform.Position;
        ground.Rig.Step(30);
        Assert.Equal((stop, 0), (walker.Transform.Position, walker.CurrentMovementSpeed));

        ground.Rig.Get<TimeManager>().UnpauseGame();
        ground.Rig.PlayUntil(() => !walker.HasTarget());
        Assert.Equal(8, walker.Transform.Position.X, 0.01f);
    }

    [Fact]
    public void ACellStaysBlockedUntilTheLastGateOnItHasGoneAndAWallForGood()
    {
        using var ground = new WalkingGround(hasWall: true);
        // Both 9.5 and 9.6 fall into cell 9, so two gates block the same cell, and the first to go
        // must not free it.
        GameObject[] gates = [Gate(9.5f), Gate(9.6f)];
        var cell = new Vector2(9.5f, 5.5f);

        gates[0].SetActive(false);
        Assert.True(ground.Paths.IsCollision(cell));
        gates[1].SetActive(false);
        Assert.False(ground.Paths.IsCollision(cell));
        // The neighbouring cell was blocked by the grid given to Init and not by a gate, so it
        // stays blocked.
        Assert.True(ground.Paths.IsCollision(new(10.5f, 5.5f)));

        GameObject Gate(float x) =>
            ground.Put(x, 5.5f, new PathfindingCollider { Type = CollisionType.Blocking, IsDynamic = true });
    }

    [Fact]
    public void AGateOfAnEarlierGridOpensNothingOnTheNext()
    {
        using var ground = new WalkingGround();
        var gate = ground.Put(5.5f, 5.5f, new PathfindingCollider { Type = CollisionType.Blocking, IsDynamic = true });
        bool[,] blocked = new bool[20, 20];
        blocked[5, 5] = true;

        // The new grid blocks the gate's cell by itself. When the gate goes, it must not take back
        // a block which it made on the grid before.
        ground.Paths.Init(ground, blocked, Vector2.Zero, 1);
        gate.SetActive(false);

        Assert.True(ground.Paths.IsCollision(new(5.5f, 5.5f)));
    }

    [Fact]
    public void PlantsAreWalkedAroundAndShowOnTheOverlay()
    {
        using var ground = new WalkingGround();
        var bush = ground.Put(5.5f, 5.5f, new PathfindingCollider { Bounds = new(Vector3.Zero, new(0.5f)) });
        var overlay = ground.Put(
            0, 0, new PathfindingGridOverlay { RenderMode = PathfindingGridOverlay.GridRenderMode.Collision });

        ground.Paths.ApplyAllColliders(bush.GetComponents<PathfindingCollider>());
        ground.Paths.GetDebugGridInformation(overlay.RequireComponent<PathfindingGridOverlay>());
        ground.Rig.Step(2);

        Assert.Contains(ground.FindPath(new(2.5f, 5.5f), new(8.5f, 5.5f)), corner => corner.Z != 5.5f);
        var cells = overlay.GetComponentInChildren<MeshRenderer>()!.Mesh!;
        // Each cell is drawn as two triangles with six indices, so 399 and 1 add up to the 400
        // cells of the grid, with the bush in the second group.
        Assert.Equal([399, 1, 0], Enumerable.Range(0, 3).Select(kind => cells.GetTriangles(kind).Length / 6));
    }

    [Fact]
    public void OfATerrainOnlyThatIsFreeWhichGentleDryStepsReach()
    {
        using var ground = new WalkingGround();
        var terrain = new HeightMap { heightMapResolution = 8, scaleXZ = 0.5f, scaleY = 10 };
        float[,] heights = new float[8, 8];
        float[] metresByColumn = [0.4f, 1, 1.8f, 3];
        // Eight samples at half a metre make four metres, two samples to each column. Heights are
        // stored as shares of scaleY, hence the division by 10.
        for (int i = 0; i < 64; i++)
            heights[i % 8, i / 8] = metresByColumn[i % 8 / 2] / 10;
        terrain.SetHeights(0, 0, heights);

        ground.Paths.Init(terrain, playerSpawn: new(1.5f, 0, 0.5f), 2, maxHeightDifference: 1, minimumHeight: 0.5f);

        // From the spawn at 1 metre, the step up to 1.8 is 0.8 and allowed, the step to 3 is 1.2
        // and too high. The first column lies at 0.4, below the minimum of 0.5.
        Assert.Equal(
            [true, false, false, true], Enumerable.Range(0, 4).Select(x => ground.Paths.IsCollision(new(x + 0.5f, 3.5f))));
    }
}
