using ORV.Game.Pathfinding;
using ORV.StageGenerator;
using ORV.StoryStage;

namespace ORV.Controller;

/// <summary>Raises dust and makes a sound at each step of the walker on its object; in water, it splashes.</summary>
public sealed class Footsteps : Component
{
    private const float WaterLevel = -0.03f;

    /// <summary>Metres from one step to the next.</summary>
    public float Stride = 1.1f;
    public Ground Sand = new();
    public Ground Jungle = new();
    public Ground Indoors = new();
    public Ground Water = new();

    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly StageService _stageService = null!;

    private PathfindingAgent _agent = null!;
    private float _walked;
    private int _steps;

    private Ground Underfoot => Transform.Position.Y < WaterLevel ? Water
        : GetComponentInParent<AbstractStageLoader>() is SceneIndoorStageGenerator or IndoorStageLoader ? Indoors
        : _stageService.GetCurrentStageDefinition()?.Biome == Proto.Biome.JUNGLE ? Jungle
        : Sand;

    protected override void Started() => _agent = RequireComponent<PathfindingAgent>();

    protected override void Update()
    {
        _walked += _agent.CurrentMovementSpeed * TimeManager.DeltaTime;
        if (_walked < Stride)
            return;

        _walked %= Stride;
        var ground = Underfoot;
        ground.Dust.Play();
        _audioService.PlaySfx(ground.Sounds[_steps++ % ground.Sounds.Count]);
    }

    /// <summary>What a step sets off on one kind of ground.</summary>
    [Inline]
    public sealed class Ground
    {
        /// <summary>Played in turn.</summary>
        public List<AudioClip> Sounds = [];
        public ParticleEffect Dust = null!;
    }
}
