namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>The root of a small scene that tells something. Its parts stand around it, composed for the stage's camera.</summary>
public sealed class SetPiece : Component
{
    /// <summary>Metres from its middle within which all its parts stand.</summary>
    public float Radius = 1;

    public Standing Place;

    /// <summary>Large enough to be worth a walk. Stands at a bend of the path, and once in a stage.</summary>
    public bool IsLandmark;

    public enum Standing
    {
        /// <summary>In the open, where one walks around it.</summary>
        AmidWay,

        /// <summary>Flat things, over which one walks.</summary>
        Underfoot,

        /// <summary>On blocked ground along a way.</summary>
        BesideWay,
    }

    /// <summary>Those that stand in the world. To search a whole stage for them would hold up each click.</summary>
    public static IReadOnlyCollection<SetPiece> All => World.Current.Lasting<HashSet<SetPiece>>();

    /// <summary>Whether the ray meets one of its parts.</summary>
    public bool IsMet(Ray ray, float within = float.PositiveInfinity) =>
        IsNear(ray) && GetComponentsInChildren<ModelRenderer>().Exists(part => part.IsHit(ray, within));

    /// <summary>
    /// Whether somebody who clicks there means it: flat things lie scattered, and the ground between is part of them.
    /// </summary>
    public bool IsMeant(Ray ray) => IsMet(ray) || (Place == Standing.Underfoot && IsNear(ray));

    public bool Covers(Vector2 place) => Vector2.DistanceSquared(place, Transform.Position.XZ) < Radius * Radius;

    protected override void Enabled() => World.Lasting<HashSet<SetPiece>>().Add(this);

    protected override void Disabled() => World.Lasting<HashSet<SetPiece>>().Remove(this);

    /// <summary>Whether the ray comes near its middle: things are about as high as their piece is wide.</summary>
    private bool IsNear(Ray ray) =>
        Vector3.Cross(ray.Direction, Transform.Position + Vector3.Up * (Radius / 2) - ray.Origin).Length() < Radius;
}
