/*
 * While switched on, listens to its effect's AboutToBeDrawn, which hands Face the rotation of the
 * camera. Face works out one set of angles from it and writes that to each particle, so they all
 * turn alike. Created looks the effect up before Enabled subscribes to it; on an object without
 * one, nothing happens.
 */
namespace ORV.Fx;

/// <summary>Turns the mesh particles of its effect along an axis of whichever camera draws them.</summary>
public sealed class CameraFaceParticles : Component
{
    public FacingAxisType FacingAxis = FacingAxisType.PositiveZ;

    /// <summary>Up is the world's, not the camera's.</summary>
    public bool UseWorldOrientation;
    public bool LockXAxis;
    public bool LockYAxis;
    public bool LockZAxis;

    private ParticleEffect? _particleSystem;

    public enum FacingAxisType { PositiveX, NegativeX, PositiveY, NegativeY, PositiveZ, NegativeZ }

    public Vector3 GetAxis(Quaternion camera) => camera.Rotate(FacingAxis switch
    {
        FacingAxisType.PositiveX => Vector3.Right,
        FacingAxisType.NegativeX => Vector3.Left,
        FacingAxisType.PositiveY => Vector3.Up,
        FacingAxisType.NegativeY => Vector3.Down,
        FacingAxisType.PositiveZ => Vector3.Forward,
        _ => Vector3.Back,
    });

    public void Face(Quaternion camera)
    {
        if (!_particleSystem.Exists())
            return;

        var (ahead, up) = (GetAxis(camera), UseWorldOrientation ? Vector3.Up : camera.Rotate(Vector3.Up));
        // Particles that do not simulate in the world are turned relative to this transform, so
        // both directions are brought into its space first.
        if (!_particleSystem.SimulatesInWorld)
            (ahead, up) = (Transform.InverseTransformDirection(ahead), Transform.InverseTransformDirection(up));

        // A locked axis gets the angle 0 and does not keep its old one: with LockXAxis, (30, 90,
        // 0) becomes (0, 90, 0).
        var free = new Vector3(LockXAxis ? 0 : 1, LockYAxis ? 0 : 1, LockZAxis ? 0 : 1);
        var angles = Quaternion.LookRotation(ahead, up).EulerAngles * free;
        foreach (ref var particle in _particleSystem.Particles)
            particle.Rotation = angles;
    }

    protected override void Created() => _particleSystem = GetComponent<ParticleEffect>();

    protected override void Enabled() => _particleSystem?.AboutToBeDrawn += Face;

    protected override void Disabled() => _particleSystem?.AboutToBeDrawn -= Face;
}
