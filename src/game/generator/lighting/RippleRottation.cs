namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Slowly turns its object, such as a ring on the water.</summary>
public class RippleRottation : Component
{
    public Vector3 offset = Vector3.UnitY;
    public float speed = 0.2f;
    public float leftScroll = 0.1f;

    protected override void LateUpdate() => Transform.Rotate(offset * leftScroll * (World.Clock.DeltaTime * speed));
}
