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

    public bool Covers(Vector2 place) => Vector2.DistanceSquared(place, Transform.Position.XZ) < Radius * Radius;
}
