/*
 * Tests how clips, layers and bones move a skinned part and the things that hang on a bone. The
 * shared rig holds the bones and two clips but no vertices; the glove holds one vertex and finds
 * its bone by name. Body puts the rig and an animator on an object, the tests step in quarter
 * seconds, and then a vertex or a child's position is compared.
 */
namespace SceneEngine.Tests;

/// <summary>
/// An arm of two bones along +x: the shoulder at the origin, the hand 1 further, and a fingertip 1 beyond that.
/// </summary>
public sealed class SkeletonTests : EngineTest
{
    private static readonly BonePose AtRest = new(Vector3.Zero, Quaternion.Identity, Vector3.One);

    private readonly Model _rig = new()
    {
        Mesh = new Mesh(),
        Bones = [new Bone("Shoulder", -1, AtRest), new Bone("Hand", 0, AtRest with { Position = Vector3.UnitX })],
        Clips = new Dictionary<string, AnimationClip> { ["raise"] = Turn(bone: 0, 0, 90), ["wave"] = Turn(bone: 1, 90, 90) },
    };

    private readonly Model _glove = new()
    {
        Mesh = new Mesh { Vertices = [new Vector3(2, 0, 0)], Weights = [new JointWeights(Vector4.Zero, Vector4.UnitX)] },
        Joints = [new Joint("Hand", Matrix4x4.CreateTranslation(-1, 0, 0))],
    };

    /// <summary>
    /// Half a second of "raise" is 45 degrees: 2 · 0.7071 = 1.4142 on both axes. After 3 seconds
    /// the clip holds its end. With the wave layer at full weight the hand stands at (0, 1) and
    /// points along -x, so the tip is at (-1, 1); at half weight it points to 135 degrees.
    /// </summary>
    [Theory]
    [InlineData(null, 0, 1, 2, 0)]
    [InlineData("raise", 0, 0.5f, 1.4142f, 1.4142f)]
    [InlineData("raise", 0, 3, 0, 2)]
    [InlineData("wave", 0, 1, 1, 1)]
    [InlineData("raise", 1, 1, -1, 1)]
    [InlineData("raise", 0.5f, 1, -0.7071f, 1.7071f)]
    public void APartFollowsTheClipsOfAllLayers(string? clip, float waveWeight, float seconds, float x, float y)
    {
        var body = Body(clip, waveWeight);
        var glove = Child(body, "Glove").AddComponent(new SkinnedRenderer { Model = _glove });

        Step((int)(seconds * 4), 0.25f);

        Near.Equal(new Vector3(x, y, 0), glove.GetPosedVertex(0));
    }

    /// <summary>
    /// "raise" turns only the shoulder. A layer that begins at the hand does not reach that bone,
    /// so the arm stays at rest.
    /// </summary>
    [Theory]
    [InlineData("Shoulder", 0, 2)]
    [InlineData("Hand", 2, 0)]
    public void ALayerMovesOnlyItsBranchOfTheSkeleton(string fromBone, float x, float y)
    {
        var body = new GameObject();
        var layer = new AnimatorLayer { FromBone = fromBone, States = [new AnimatorState { Name = "Up", Clip = "raise" }] };
        body.AddComponent(new Animator { Graph = new AnimatorGraph { Layers = [layer] } });
        body.AddComponent(new Skeleton { Model = _rig });
        var glove = body.AddComponent(new SkinnedRenderer { Model = _glove });

        Step(8, 0.25f);

        Near.Equal(new Vector3(x, y, 0), glove.GetPosedVertex(0));
    }

    [Fact]
    public void WhatHangsOnABoneMovesWithItInTheSameFrame()
    {
        var body = Body("raise", 0);
        body.Transform.Position = new Vector3(0, 0, 5);
        var between = Child(body, "Between");
        // This offset must have no effect: the socket takes its place from the bone, not from the
        // parent in between.
        between.Transform.LocalPosition = new Vector3(3, 3, 3);
        var knife = Child(Child(between, "Hand").AddComponent<BoneSocket>().GameObject, "Knife").Transform;
        knife.LocalPosition = new Vector3(0.5f, 0, 0);

        Step(4, 0.25f);

        // The raised hand is at (0, 1) and its own x axis points up, which adds the knife's 0.5. A
        // knife one frame late would still show the pose at 67.5 degrees.
        Near.Equal(new Vector3(0, 1.5f, 5), knife.Position);
    }

    private static SkeletalClip Turn(int bone, float from, float to)
    {
        var keys = new BoneKeys<Quaternion>([0, 1], [Quaternion.Euler(0, 0, from), Quaternion.Euler(0, 0, to)]);
        // Without position and scale keys the bone keeps those of its rest pose, so the hand stays
        // 1 away from the shoulder.
        return new SkeletalClip([new BoneTrack(bone, Position: null, keys, Scale: null)]) { Length = 1 };
    }

    private static GameObject Child(GameObject parent, string name)
    {
        var child = new GameObject(name);
        child.Transform.SetParent(parent.Transform, keepWorldPlacement: false);
        return child;
    }

    private GameObject Body(string? clip, float waveWeight)
    {
        var body = new GameObject("Body");
        body.AddComponent(new Skeleton { Model = _rig });
        body.AddComponent<Animator>().Graph = new AnimatorGraph
        {
            States = [new AnimatorState { Name = "Base", Clip = clip }],
            Layers = [new AnimatorLayer { Weight = waveWeight, States = [new AnimatorState { Name = "Wave", Clip = "wave" }] }],
        };
        return body;
    }
}
