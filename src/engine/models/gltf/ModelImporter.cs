/*
 * Turns a .glb file into a Model in two steps: Read parses it and builds meshes, materials, bones
 * and clips, and Import then applies the project's ModelLooks to the materials. ReadAhead can
 * start Read on a pool thread beforehand; Import takes that result if there is one and otherwise
 * reads on the spot. Within Read, one flat list of nodes ties bones and clips together, because a
 * node's place in it is its bone number.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace SceneEngine;

/// <summary>Reads a binary glTF file into a model. Every node of a file with skins or clips becomes a bone.</summary>
internal sealed class ModelImporter : IAssetImporter
{
    /// <summary>
    /// Reads begun but not yet imported. Nothing locks it, so ReadAhead and Import must not run at
    /// the same time.
    /// </summary>
    private readonly Dictionary<AssetFile, Task<Model>> _ahead = [];

    public IReadOnlyList<string> Extensions => [".glb"];

    public Type Makes => typeof(Model);

    public EngineObject Placeholder => new Model
    {
        Name = "Missing model",
        Mesh = Primitives.Create(Primitive.Cube),
        Materials = [new Material { MainTexture = Texture.Missing }],
    };

    public Task ReadAhead(AssetFile file)
    {
        // Loaded before the task starts, because Read itself must stay clear of the resources.
        var lit = file.Resources.Load<Shader>(Shader.LitPath);
        return _ahead.TryGetValue(file, out var reading) ? reading : _ahead[file] = Task.Run(() => Read(file, lit));
    }

    public EngineObject Import(AssetFile file)
    {
        // Taking the task out makes it serve one import; a later one reads the file again.
        // GetResult waits if need be and rethrows the read's own exception.
        var model = _ahead.Remove(file, out var reading)
            ? reading.GetAwaiter().GetResult()
            : Read(file, file.Resources.Load<Shader>(Shader.LitPath));
        file.Resources.Load<ModelLooks>(ModelLooks.Path)?.Apply(file.Path, model.Materials);
        return model;
    }

    /// <summary>Touches nothing of the world, so any thread may run it.</summary>
    private static Model Read(AssetFile file, Shader? lit)
    {
        var root = file.Parse(static path =>
            ModelRoot.ParseGLB(File.ReadAllBytes(path), new ReadSettings { Validation = ValidationMode.Skip }));
        // Parents come before their children, so a bone's parent has the lower number. Nodes
        // outside the chosen scene are left out.
        List<Node> nodes = [.. (root.DefaultScene ?? root.LogicalScenes[0]).VisualChildren.SelectMany(ParentsFirst)];
        bool moves = root.LogicalSkins.Count > 0 || root.LogicalAnimations.Count > 0;

        var materials = new GltfMaterials(lit);
        var meshes = new GltfMeshes(materials, moves);
        foreach (var node in nodes.Where(node => node.Mesh is not null))
            meshes.Add(node);
        // Checked only after all meshes are added, since they share one joint list.
        if (meshes.Joints.Count > Model.MostJoints)
            throw new InvalidDataException($"{meshes.Joints.Count} joints are too many; {Model.MostJoints} can be drawn.");

        return new Model
        {
            Mesh = meshes.Build(file.Name),
            Materials = materials.All,
            Joints = meshes.Joints,
            Bones = moves ? nodes.ConvertAll(node => ReadBone(node, nodes)) : [],
            Clips = root.LogicalAnimations.Select(clip => ReadClip(clip, nodes)).ToDictionary(clip => clip.Name),
        };
    }

    /// <summary>
    /// A root A with children B and D, where B has a child C, gives A, B, C, D.
    /// </summary>
    private static IEnumerable<Node> ParentsFirst(Node node) => node.VisualChildren.SelectMany(ParentsFirst).Prepend(node);

    private static Bone ReadBone(Node node, List<Node> nodes)
    {
        var rest = node.LocalTransform.GetDecomposed();
        // Scale needs no mirroring: flipping x before and after a scale along the axes cancels
        // out.
        var pose = new BonePose(GltfSpace.Mirror(rest.Translation), GltfSpace.Mirror(rest.Rotation), rest.Scale);
        // The parent number is -1 for a root, whose parent is null and so not in the list.
        return new Bone(GltfSpace.NameOf(node), nodes.IndexOf(node.VisualParent), pose);
    }

    private static AnimationClip ReadClip(Animation clip, List<Node> nodes)
    {
        // glTF animates translation, rotation and scale in separate channels; grouping them by
        // node gives one track per bone. A target outside the list gets -1 and is dropped.
        var tracks = clip.Channels
            .GroupBy(channel => nodes.IndexOf(channel.TargetNode))
            .Where(channels => channels.Key >= 0)
            .Select(channels => new BoneTrack(
                channels.Key,
                ReadKeys(channels.Select(channel => channel.GetTranslationSampler()), GltfSpace.Mirror),
                ReadKeys(channels.Select(channel => channel.GetRotationSampler()), GltfSpace.Mirror),
                ReadKeys(channels.Select(channel => channel.GetScaleSampler()), scale => scale)));
        // Extras that are absent or no JSON object leave this null, and each fact falls back to
        // its default.
        var facts = clip.Extras as JsonObject;
        return new SkeletalClip([.. tracks])
        {
            Name = clip.Name ?? $"clip_{clip.LogicalIndex}",
            Length = clip.Duration,
            Loops = facts?["loop"]?.Deserialize<bool>() ?? false,
            Hit = facts?["hit"]?.Deserialize<float>() ?? AnimationClip.UsualHit,
            Speed = facts?["speed"]?.Deserialize<float>() ?? 0,
        };
    }

    /// <summary>Of a spline only the keys are kept; our exports sample every frame.</summary>
    private static BoneKeys<T>? ReadKeys<T>(IEnumerable<IAnimationSampler<T>?> samplers, Func<T, T> convert) where T : struct
    {
        // A channel yields a sampler only for the property it animates, so the others are null. If
        // none is found, the track has no keys for that property.
        if (samplers.FirstOrDefault(sampler => sampler is not null) is not { } found)
            return null;

        // A cubic key holds a value between two tangents, and only the value is taken. Stepped
        // keys are read as linear ones and told apart by the flag below.
        var keys = found.InterpolationMode == AnimationInterpolationMode.CUBICSPLINE
            ? found.GetCubicKeys().Select(key => (key.Key, key.Value.Value)).ToList()
            : found.GetLinearKeys().ToList();
        bool isStepped = found.InterpolationMode == AnimationInterpolationMode.STEP;
        return new BoneKeys<T>([.. keys.Select(key => key.Item1)], [.. keys.Select(key => convert(key.Item2))], isStepped);
    }
}
