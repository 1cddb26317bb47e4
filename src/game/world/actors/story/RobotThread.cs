namespace ORV.Game.NPC;

/// <summary>Slides the picture on a robot's track, and puffs an effect when an event names this robot's type.</summary>
public sealed class RobotThread : Component
{
    private const int TrackMaterial = 1;

    [ShaderInput] private const string SlideSpeedName = "_SlideYSpeed";

    /// <summary>The second material of its skinned mesh is the track's.</summary>
    public GameObject child = null!;
    public GameObject? particle;

    /// <summary>Seconds for which the effect stays on.</summary>
    public float whaitForParticle = 3;

    /// <summary>The type of robot that it answers to.</summary>
    public int isGustav;
    public float threadSpeed;

    private Material? _material;

    public void SetSpeed(float speed) => threadSpeed = speed;

    public void ActivateParticles(int robotType)
    {
        if (robotType != isGustav)
            return;

        particle?.SetActive(true);
        StartRoutine(DesactivateParticle());
    }

    protected override void Started()
    {
        _material = child.RequireComponent<SkinnedRenderer>().GetOwnMaterial(TrackMaterial);
        Update();
    }

    protected override void Update() => _material?.SetFloat(SlideSpeedName, threadSpeed);

    /// <summary>Switching off ends the routine that would have put the effect out.</summary>
    protected override void Disabled() => particle.OrNull()?.SetActive(false);

    private IEnumerator<Wait> DesactivateParticle()
    {
        yield return Wait.Seconds(whaitForParticle);
        particle?.SetActive(false);
    }
}
