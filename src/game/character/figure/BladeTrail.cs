using ORV.Combat;

namespace ORV.Controller;

/// <summary>Draws a fading arc behind the weapon while a person strikes.</summary>
public sealed class BladeTrail : Component
{
    /// <summary>The frames that the arc reaches back.</summary>
    private const int Length = 8;

    /// <summary>The share of the weapon, from the grip, that leaves no trace.</summary>
    private const float Hilt = 0.35f;

    public Transform Grip = null!;
    public MeshRenderer Ribbon = null!;
    public Color Color = new(1, 0.98f, 0.9f, 1);

    /// <summary>From where to where in the attack's clip the blade swings.</summary>
    public Vector2 Swing = new(0.32f, 0.68f);

    private readonly Vector3[] _corners = new Vector3[2 * Length];
    private Skeleton _skeleton = null!;
    private Mesh _mesh = null!;

    private bool IsSwinging => _skeleton.PosedBy is { } animator && animator.Exists()
        && animator.GetCurrentState()?.Id == CharacterAnimationStates.MeleeAttack
        && animator.GetNormalizedTime() > Swing.X && animator.GetNormalizedTime() < Swing.Y;

    private static float FreshnessOf(int edge) => MathF.Sqrt(1 - edge / (Length - 1f));

    protected override void Started()
    {
        _skeleton = RequireComponent<Skeleton>();
        Ribbon.IsEnabled = false;
        Ribbon.Mesh = _mesh = new Mesh
        {
            Vertices = _corners,
            Colors = [.. _corners.Select((_, i) => Color with { A = Color.A * (i % 2 == 0 ? 0.3f : 1) * FreshnessOf(i / 2) })],
            Triangles = [.. Enumerable.Range(0, _corners.Length - 2).SelectMany(i => Enumerable.Range(i, 3))],
        };
    }

    protected override void LateUpdate()
    {
        if (!IsSwinging || Grip.GetComponentInChildren<MeshRenderer>() is not { } weapon)
        {
            Ribbon.IsEnabled = false;
            return;
        }

        // Each frame moves the older edges back by one; the first frame of a swing fills them all.
        Array.Copy(_corners, 0, _corners, 2, _corners.Length - 2);
        var tip = Vector3.Up * weapon.ShownMesh.Bounds.Max.Y;
        for (int i = 0; i < (Ribbon.IsEnabled ? 2 : _corners.Length); i++)
            _corners[i] = Ribbon.Transform.InverseTransformPoint(weapon.Transform.TransformPoint(i % 2 == 0 ? tip * Hilt : tip));
        _mesh.Vertices = _corners;
        Ribbon.IsEnabled = true;
    }
}
