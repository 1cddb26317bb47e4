namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>The one large thing by which a stage is remembered. It is a set piece for which the ground makes room.</summary>
public sealed class Wonder : Component
{
    private const char Open = '.';
    private const char Solid = '#';

    /// <summary>Metres.</summary>
    private const float Surroundings = 4;

    /// <summary>
    /// Its plan in metres, the first row in the north: '#' is solid, '+' lies underfoot, and '.' is ground on which things grow.
    /// </summary>
    public List<string> Plan = [];

    public float Radius => GetComponent<SetPiece>()!.Radius;

    /// <summary>Where the path squeezes past it, so that no rock may lean over the way.</summary>
    public bool IsNear(Vector2 place) => Vector2.Distance(place, Transform.Position.XZ) < Radius + Surroundings;

    public bool Covers(Vector2 place)
    {
        var away = place - Transform.Position.XZ;
        return At(Maths.RoundToInt(away.X), Maths.RoundToInt(away.Y)) != Open;
    }

    /// <param name="x">Metres east of its middle.</param>
    /// <param name="y">Metres north of it.</param>
    public bool IsSolid(int x, int y) => At(x, y) == Solid;

    private char At(int x, int y)
    {
        var (row, column) = (Plan.Count / 2 - y, Plan.Count / 2 + x);
        return row >= 0 && row < Plan.Count && column >= 0 && column < Plan[row].Length ? Plan[row][column] : Open;
    }
}
