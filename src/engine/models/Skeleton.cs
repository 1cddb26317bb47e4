using System.Runtime.InteropServices;

namespace SceneEngine;

/// <summary>Lends a model's clips to the animator on its object, and works out the pose when somebody asks for it.</summary>
[Order(PoseOrder)]
public sealed class Skeleton : Component
{
    /// <summary>Before the late callbacks of the game, which may read where a bone is.</summary>
    internal const int PoseOrder = -1000;

    private readonly List<ClipSample> _samples = [];
    private Model? _prepared;
    private BonePose[] _blended = [];
    private BonePose[] _below = [];
    private BonePose[] _sampled = [];
    private Matrix4x4[] _pose = [];
    private float _reach;
    private bool _isStale;

    /// <summary>The file with the bones and clips; it needs no mesh.</summary>
    public Model? Model { get; set; }

    /// <summary>The animator whose pose is shown, if it is not the one on this object.</summary>
    [Transient]
    public Animator? PosedBy { get; set; }

    /// <summary>From each bone of the model to this object.</summary>
    public ReadOnlySpan<Matrix4x4> Pose
    {
        get
        {
            Prepare();
            if (_isStale && Model.Exists())
                Evaluate(Model);
            return _pose;
        }
    }

    /// <summary>How far the farthest bone is from the object at rest.</summary>
    internal float Reach
    {
        get
        {
            Prepare();
            return _reach;
        }
    }

    protected override void Enabled() => Prepare();

    protected override void Started() => Prepare();

    protected override void LateUpdate()
    {
        Prepare();
        _isStale = true;
    }

    private void Prepare()
    {
        if (!Model.Exists())
            return;

        GetComponent<Animator>()?.Clips = Model.Clips;
        if (_prepared == Model)
            return;

        _prepared = Model;
        int count = Model.Bones.Count;
        (_below, _sampled, _pose) = (new BonePose[count], new BonePose[count], new Matrix4x4[count]);
        _blended = [.. Model.Bones.Select(bone => bone.Rest)];
        Chain(Model);
        _reach = _pose.Select(bone => bone.Translation.Length()).DefaultIfEmpty().Max();
        _isStale = true;
    }

    private void Evaluate(Model model)
    {
        _isStale = false;
        for (int i = 0; i < _blended.Length; i++)
            _blended[i] = model.Bones[i].Rest;

        _samples.Clear();
        (PosedBy.OrNull() ?? GetComponent<Animator>())?.GetPose(_samples);
        for (var left = CollectionsMarshal.AsSpan(_samples); !left.IsEmpty;)
        {
            int count = 1;
            while (count < left.Length && left[count].Layer == left[0].Layer)
                count++;
            BlendLayer(model, left[..count]);
            left = left[count..];
        }
        Chain(model);
    }

    /// <summary>The layers below keep the weight that this one leaves, and show wherever its clips move nothing.</summary>
    private void BlendLayer(Model model, ReadOnlySpan<ClipSample> samples)
    {
        float weightSoFar = 1;
        foreach (var sample in samples)
            weightSoFar = MathF.Max(weightSoFar - sample.Weight, 0);

        var moved = samples[0].FromBone is { } bone ? model.FindBranch(bone) : .._blended.Length;
        _blended.CopyTo(_below, 0);
        foreach (var sample in samples)
        {
            weightSoFar += sample.Weight;
            if (sample.Weight <= 0 || sample.Clip is not SkeletalClip clip)
                continue;

            _below.CopyTo(_sampled, 0);
            clip.Sample(sample.Time, _sampled);
            for (int i = moved.Start.Value; i < moved.End.Value; i++)
                _blended[i] = BonePose.Lerp(_blended[i], _sampled[i], sample.Weight / weightSoFar);
        }
    }

    private void Chain(Model model)
    {
        for (int i = 0; i < _pose.Length; i++)
        {
            int parent = model.Bones[i].Parent;
            _pose[i] = parent < 0 ? _blended[i].ToMatrix() : _blended[i].ToMatrix() * _pose[parent];
        }
    }
}
