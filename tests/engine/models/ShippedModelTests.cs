/*
 * Checks models from the game's own asset folder rather than made-up ones. One test puts a body
 * part on the shared skeleton and compares its posed vertices with the mesh; the other checks the
 * winding of a mesh's triangles.
 */
namespace SceneEngine.Tests;

public sealed class ShippedModelTests : IDisposable
{
    private readonly World _world = new(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot() });

    public void Dispose() => _world.Dispose();

    [Fact]
    public void APartSitsOnTheSharedSkeletonAsItWasModelled()
    {
        var body = new GameObject();
        var skeleton = body.AddComponent(new Skeleton { Model = _world.Resources.Require<Model>("models/skeletons/humanoid") });
        var torso = body.AddComponent<SkinnedRenderer>();
        torso.Model = _world.Resources.Require<Model>("models/castaway/male_torso_0");
        var mesh = torso.ShownMesh;

        // No animator runs, so bones and joints must cancel out and leave each vertex where the
        // mesh has it.
        for (int i = 0; i < mesh.Vertices.Length; i++)
            Near.Equal(mesh.Vertices[i], torso.GetPosedVertex(i));
        Assert.True(skeleton.Pose[skeleton.Model!.FindBone("Hand_R")].Translation.X > 0, "The right hand must be in the east.");
        Assert.Equal(1, torso.MaterialCount);
    }

    [Fact]
    public void TrianglesFaceTheWayTheirNormalsPoint()
    {
        var mesh = _world.Resources.Require<Model>("models/items/item_HANDS_Machete").Mesh;

        foreach (int[] corners in mesh.Triangles.Chunk(3))
        {
            var (a, b, c) = (mesh.Vertices[corners[0]], mesh.Vertices[corners[1]], mesh.Vertices[corners[2]]);
            // The cross product points to the side from which the corners run the right way round.
            // The small allowance lets through triangles with almost no area, whose product is
            // close to zero.
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), mesh.Normals[corners[0]]) > -1e-8f);
        }
    }
}
