/*
 * Tests that a mesh without a skin, hung on an animated node of a glTF file, moves with that node.
 * SaveChest writes a small model into a temporary folder; the test loads it through a world rooted
 * there, plays its clip and compares one vertex before and after. The folder is deleted once the
 * test is over.
 */
using Gltf = SharpGLTF.Schema2;

namespace SceneEngine.Tests;

public sealed class ModelFileTests : IDisposable
{
    private readonly DirectoryInfo _assets = Directory.CreateTempSubdirectory("models-");

    public void Dispose() => _assets.Delete(recursive: true);

    [Fact]
    public void AMeshWithoutASkinFollowsItsNodeBelowAScaledParent()
    {
        SaveChest();
        // The world is disposed at the end of the test, before Dispose deletes the folder that it
        // reads from.
        using var world = new World(new WorldSettings { AssetRoot = _assets.FullName });
        var model = world.Resources.Require<Model>("chest");
        var chest = new GameObject();
        chest.AddComponent(new Skeleton { Model = model });
        chest.AddComponent<Animator>().Graph =
            new AnimatorGraph { States = [new AnimatorState { Name = "Open", Clip = "open" }] };
        var shown = chest.AddComponent(new SkinnedRenderer { Model = model });
        // At rest the corner is 2 · ((1, 0, 0) + (0, 1, 0)) = (2, 2, 0), and the x axis is
        // mirrored on loading.
        Near.Equal(new Vector3(-2, 2, 0), model.Mesh.Vertices[0]);

        world.Step(0);
        world.Step(1);

        // The lid's quarter turn brings the corner to (0, 1, 0); with the hinge that makes (0, 2,
        // 0), doubled by the body.
        Near.Equal(new Vector3(0, 4, 0), shown.GetPosedVertex(0));
    }

    /// <summary>Twice life size; the lid hinges 1 up, reaches 1 along glTF's +x, and swings upright within a second.</summary>
    private void SaveChest()
    {
        var file = Gltf.ModelRoot.CreateModel();
        var corners = file.CreateAccessor();
        // Three corners of three 4-byte floats take the 36 bytes. Only the first is set; the
        // others stay at the origin.
        corners.SetData(file.CreateBufferView(36), 0, 3, SharpGLTF.Memory.AttributeFormat.Float3);
        corners.AsVector3Array()[0] = Vector3.UnitX;
        // The bounds are computed from the data, so this has to follow the write.
        corners.UpdateBounds();

        var body = (file.DefaultScene = file.UseScene(0)).CreateNode("Body");
        body.LocalMatrix = Matrix4x4.CreateScale(2);
        var lid = body.CreateNode("Lid");
        lid.LocalTransform = new SharpGLTF.Transforms.AffineTransform(Quaternion.Identity, Vector3.UnitY);
        lid.Mesh = file.CreateMesh();
        lid.Mesh.CreatePrimitive().SetVertexAccessor("POSITION", corners);

        var keys = new Dictionary<float, Quaternion> { [0] = Quaternion.Identity, [1] = Quaternion.Euler(0, 0, 90) };
        file.CreateAnimation("open").CreateRotationChannel(lid, keys);
        file.SaveGLB(Path.Combine(_assets.FullName, "chest.glb"));
    }
}
