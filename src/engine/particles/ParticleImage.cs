/*
 * Paints each living particle of the effect that GetComponent finds as one rectangle, tinted by
 * the widget's own Color.
 */
namespace SceneEngine;

/// <summary>Shows the particle effect on its widget among the other widgets; the effect's measures are canvas units.</summary>
public sealed class ParticleImage : Graphic
{
    private static readonly Rect WholePicture = new(0, 0, 1, 1);

    public ParticleImage() => TakesRays = false;

    protected internal override void Paint(WidgetPainter painter)
    {
        if (GetComponent<ParticleEffect>() is not { } effect)
            return;

        foreach (ref readonly var particle in effect.Particles)
        {
            // Positions simulated in the world are taken as screen points; the others already
            // count as local.
            var center = effect.SimulatesInWorld ? RectTransform.ScreenToLocal(particle.Position.XY) : particle.Position.XY;
            var size = new Vector2(effect.SizeOf(particle));
            var pose = Matrix3x2.CreateRotation(particle.Rotation.Z * Maths.DegreesToRadians) with { Translation = center };
            // A size of 10 spans -5 to 5 around the origin, so the pose turns it about its middle,
            // then moves it.
            painter.DrawRect(effect.Picture, new Rect(-size / 2, size), WholePicture, effect.ColorOf(particle) * Color, pose);
        }
    }
}
