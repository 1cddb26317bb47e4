namespace ORV.Views;

/// <summary>Turns a picture clockwise, to show that the game is waiting.</summary>
public sealed class SpinnerPopup : Component
{
    public Image Spinner = null!;

    /// <summary>Degrees a second.</summary>
    public float Speed = 30;

    protected override void Update() => Spinner.Transform.Rotate(new Vector3(0, 0, -Speed * World.Clock.DeltaTime));
}
