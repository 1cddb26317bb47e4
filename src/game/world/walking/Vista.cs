namespace ORV.Controller;

/// <summary>
/// A thing too large for the walking camera, which draws back, looks up and leans towards it as the player comes near. How far
/// depends on the place alone, so the camera moves only with the player.
/// </summary>
public sealed class Vista : Component
{
    /// <summary>Metres from its middle at which all of it is shown, and at which the camera first notices it.</summary>
    private const float Near = 9;
    private const float Far = 13;

    /// <summary>Of the way from the player to its middle.</summary>
    private const float Lean = 0.55f;

    /// <summary>Metres at most, so that the player also sees where she goes if she turns away from it.</summary>
    private const float FarthestAhead = 3.6f;
    private const float FarthestAside = 1.5f;

    /// <summary>
    /// Degrees by which the gaze is raised for each metre of its height, and at most, as one would see where the land ends.
    /// </summary>
    private const float Raise = 2.4f;
    private const float MostRaise = 11;

    /// <summary>Metres by which the camera draws back.</summary>
    private const float DrawBack = 5;

    /// <summary>Metres over which the camera comes close again, once the player has passed it.</summary>
    private const float Passing = 4;

    /// <summary>Metres.</summary>
    public float Height;

    [Inject] private readonly GameObjectLookupService _lookupService = null!;

    private CameraFollow? _follower;

    public (Vector3 Aside, float Raised, float Farther) ViewFrom(Vector3 place)
    {
        var towards = Transform.Position.XZ - place.XZ;
        float share = Maths.Clamp01((Far - towards.Length()) / (Far - Near));

        // The camera looks north-east. To somebody who has left the thing behind, it shows what lies ahead.
        var (ahead, right) = (Vector2.One / MathF.Sqrt(2), new Vector2(1, -1) / MathF.Sqrt(2));
        share *= Maths.Clamp01(1 + Vector2.Dot(towards, ahead) / Passing);
        share *= share * (3 - 2 * share);
        var aside = ahead * Math.Clamp(Vector2.Dot(towards, ahead) * Lean, 0, FarthestAhead)
            + right * Math.Clamp(Vector2.Dot(towards, right) * Lean, -FarthestAside, FarthestAside);
        return (new Vector3(aside.X, 0, aside.Y) * share, MathF.Min(Raise * Height, MostRaise) * share, DrawBack * share);
    }

    /// <summary>The player may come later than the stage.</summary>
    protected override void Update()
    {
        if (_follower.Exists())
            return;
        _follower = _lookupService.GetPlayer()?.GetComponentInChildren<CameraFollow>();
        _follower?.Vista = this;
    }
}
