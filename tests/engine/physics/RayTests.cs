/*
 * Tests rays against spheres, capsules, boxes and meshes: where they hit, what they pass by and
 * which hit comes first. Most rays come from Falling, which starts them at a height of 10 and
 * sends them straight down, so the expected heights can be worked out by hand. No test steps the
 * world: a query must see things as they stand at that moment.
 */
namespace SceneEngine.Tests;

public sealed class RayTests : EngineTest
{
    /// <summary>The ray falls from a height of 10 at the given x; no height means a miss.</summary>
    [Theory]
    [InlineData("", "<SphereCollider Radius='1' />", 0.6f, 0.8f)]
    [InlineData("", "<SphereCollider Radius='1' />", 1.1f, null)]
    [InlineData("", "<SphereCollider Radius='11' />", 0, null)]
    [InlineData("position='0 12 0'", "<SphereCollider />", 0, null)]
    [InlineData("scale='1 1 -4'", "<SphereCollider IsTrigger='true' />", 0, 2f)]
    [InlineData("", "<SphereCollider IsEnabled='false' />", 0, null)]
    [InlineData("", "<CapsuleCollider Height='4' />", 0.3f, 1.9f)]
    [InlineData("rotation='0 0 90'", "<CapsuleCollider Height='4' />", 1, 0.5f)]
    [InlineData("rotation='0 0 90'", "<CapsuleCollider Height='4' />", 2.1f, null)]
    [InlineData("scale='2'", "<BoxCollider Center='0 1 0' />", 0.9f, 3f)]
    [InlineData("", "<BoxCollider />", 0.6f, null)]
    [InlineData("rotation='0 0 45'", "<BoxCollider />", 0.2f, 0.5071f)]
    public void HitsVolumesWhereItEntersThem(string placement, string shape, float x, float? height)
    {
        // At x = 0.6 the sphere of radius 1 is hit at √(1 - 0.36) = 0.8. A ray that starts inside
        // a shape misses it, as with radius 11. A sphere grows by its largest scale regardless of
        // sign, so 0.5 · 4 gives 2. The upright capsule has its cap's centre at 1.5, and at x =
        // 0.3 the cap adds 0.4. The box turned by 45 degrees peaks at 0.7071 and is 0.2 lower at x
        // = 0.2.
        Ship(("thing.xml", $"<object {placement}>{shape}</object>"));
        World.Resources.Require<GameObject>("thing").Instantiate();

        Assert.Equal(height.HasValue, World.Physics.Raycast(Falling(x, 0), out var hit));
        // After a miss the hit is empty, and its height must be 0.
        Assert.Equal(height ?? 0, hit.Point.Y, 1e-3f);
    }

    [Fact]
    public void ChoosesByDistanceLayerAndLength()
    {
        var ground = Ground(Primitives.Create(Primitive.Plane));
        var unit =
            new GameObject { Layer = Layers.IndexOf("Units") }.AddComponent(new SphereCollider { Center = new Vector3(0, 3, 0) });
        var cellar = new GameObject().AddComponent(new BoxCollider { Center = new Vector3(0, -3, 0) });
        ground.GameObject.Layer = Layers.IndexOf("Terrain");

        // The unit's top is at 3.5, the ground at 0 and the cellar's top at -2.5, so a falling ray
        // meets them in this order.
        Assert.Same(unit, First(float.PositiveInfinity, null));
        Assert.Same(ground, First(200, LayerMask.Of("Terrain", "Default")));
        // The ground is 10 below the start, just out of reach.
        Assert.Null(First(9.9f, LayerMask.Of("Terrain")));
        Assert.Equal([unit, ground, cellar], World.Physics.RaycastAll(Falling(0, 0)).Select(hit => hit.Collider));

        Collider? First(float length, LayerMask? layers) =>
            World.Physics.Raycast(Falling(0, 0), out var hit, length, layers) ? hit.Collider : null;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void FindsASlopeEverywhereEvenOnItsSeams(float mirror)
    {
        for (int patch = 0; patch < 16; patch++)
        {
            var ground = Ground(Primitives.Grid(8, 8, uv => new Vector3(uv.X * 2 - 1, uv.Y, uv.Y * 4)));
            // Sixteen patches, each 4 by 4 once scaled, cover the square from 0 to 16 in four
            // rows. Each row begins 1 higher, where the one before it ends, so the height is z / 4
            // throughout.
            ground.Transform.Position = new Vector3(patch % 4 * 4 + 2, patch / 4, patch / 4 * 4);
            // A mirrored patch has its triangles wound the other way, but must still be solid from
            // above with its normal pointing up.
            ground.Transform.LocalScale = new Vector3(2 * mirror, 1, 1);
        }

        // Cells are 0.5 wide, so steps of 0.25 also land on the edges of cells and patches, where
        // a ray could slip between two triangles.
        for (float x = 0; x <= 16; x += 0.25f)
        {
            for (float z = 0; z <= 16; z += 0.25f)
            {
                Assert.True(World.Physics.Raycast(Falling(x, z), out var hit), $"Fell through at {x}, {z}.");
                Near.Equal(new Vector3(x, z / 4, z), hit.Point);
                Near.Equal(new Vector3(0, 4, -1).Normalized, hit.Normal);
            }
        }
        // From below, the slope lets rays through.
        Assert.False(World.Physics.Raycast(new Ray(new Vector3(3, -5, 3), Vector3.Up), out _));
    }

    [Fact]
    public void SeesChangesWithoutWaitingForAFrame()
    {
        var ground = Ground(Primitives.Create(Primitive.Plane));
        var parent = new GameObject().Transform;
        ground.Transform.SetParent(parent);
        Assert.True(World.Physics.Raycast(Falling(0, 0), out _));

        // Only the parent moves, so the collider has to notice a change further up the tree.
        parent.Position = new Vector3(20, 0, 0);
        Assert.True(World.Physics.Raycast(Falling(20, 0), out _));

        ground.Mesh!.Vertices = Array.ConvertAll(ground.Mesh.Vertices, vertex => vertex + new Vector3(0, 0, 7));
        Assert.True(World.Physics.Raycast(Falling(20, 7), out _));
        // The old place must be empty, or the query would still be using the former vertices.
        Assert.False(World.Physics.Raycast(Falling(20, 0), out _));
    }

    private static Ray Falling(float x, float z) => new(new Vector3(x, 10, z), Vector3.Down);

    private static MeshCollider Ground(Mesh mesh) => new GameObject().AddComponent(new MeshCollider { Mesh = mesh });
}
