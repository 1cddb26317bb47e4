using ORV.Game.Pathfinding;
using ORV.StoryStage;

namespace ORV.Controller;

/// <summary>Raises dust and makes a sound at each step of the walker on its object, by the ground underfoot.</summary>
public sealed class Footsteps : Component
{
    private const float WaterLevel = -0.03f;
    private const string Water = "water";

    /// <summary>Indoors, the ground has no picture.</summary>
    private const string Floor = "concrete";

    /// <summary>Metres from one step to the next.</summary>
    public float Stride = 1.1f;

    /// <summary>The first also stands in for all that none of them names.</summary>
    public List<Ground> Grounds = [];

    [Inject] private readonly AudioService _audioService = null!;

    private PathfindingAgent _agent = null!;
    private AbstractStageLoader? _stage;
    private List<Flooring> _floorings = [];
    private float _walked;

    /// <summary>What one treads on at that place.</summary>
    public Ground FindGround(Vector3 place)
    {
        string name = NameGround(place);
        foreach (var ground in Grounds)
        {
            if (ground.Names.Contains(name))
                return ground;
        }
        return Grounds[0];
    }

    protected override void Started() => _agent = RequireComponent<PathfindingAgent>();

    protected override void Update()
    {
        _walked += _agent.CurrentMovementSpeed * TimeManager.DeltaTime;
        if (_walked < Stride)
            return;

        _walked %= Stride;
        var ground = FindGround(Transform.Position);
        ground.Dust.Play();
        _audioService.PlayTakeOf(ground.Sounds);
    }

    private string NameGround(Vector3 place)
    {
        if (place.Y < WaterLevel)
            return Water;

        var stage = GetComponentInParent<AbstractStageLoader>();
        if (stage != _stage)
            (_stage, _floorings) = (stage, stage?.GetComponentsInChildren<Flooring>(includeInactive: true) ?? []);
        foreach (var flooring in _floorings)
        {
            if (flooring.Exists() && flooring.IsUnder(place))
                return flooring.Ground;
        }
        return stage?.GetGroundPicture(place)?.Name ?? Floor;
    }

    /// <summary>What a step sets off on one kind of ground.</summary>
    [Inline]
    public sealed class Ground
    {
        /// <summary>The ground's pictures and the <see cref="Flooring"/> that sound like this.</summary>
        public List<string> Names = [];
        public List<AudioClip> Sounds = [];
        public ParticleEffect Dust = null!;
    }
}
