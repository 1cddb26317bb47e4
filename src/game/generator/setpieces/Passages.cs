using Pixel = (int X, int Y);

namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>Lets solid things stand on the ways only where they cut nothing off.</summary>
/// <param name="start">From where all else must be reached.</param>
internal sealed class Passages(bool[,] blocked, Pixel start)
{
    private static readonly Pixel[] Steps = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    /// <summary>Metres around a piece that one cannot pass.</summary>
    private const float Elbow = 1;

    private readonly bool[,] _blocked = ArrayMaskTool.Copy(blocked);
    private int? _reached;

    /// <summary>Takes the room of all these pieces that one has to walk around, or of none.</summary>
    public bool TryToClose(IEnumerable<(SetPiece Piece, Pixel Middle)> pieces) => TryToClose(
        from piece in pieces
        where piece.Piece.Place == SetPiece.Standing.AmidWay
        let radius = piece.Piece.Radius + Elbow
        from pixel in ArrayMaskTool.Around(piece.Middle, Maths.CeilToInt(radius))
        let away = new Vector2(pixel.X - piece.Middle.X, pixel.Y - piece.Middle.Y)
        where away.LengthSquared() < radius * radius
        select pixel);

    /// <summary>Takes these pixels, or none of them.</summary>
    public bool TryToClose(IEnumerable<Pixel> pixels)
    {
        var closed = pixels.Distinct()
            .Where(pixel => _blocked.Contains(pixel.X, pixel.Y) && !_blocked[pixel.X, pixel.Y]).ToList();
        if (closed.Count == 0)
            return true;

        _reached ??= CountReached();
        closed.ForEach(pixel => _blocked[pixel.X, pixel.Y] = true);
        int reached = CountReached();
        bool isOpen = reached >= _reached - closed.Count;
        if (isOpen)
            _reached = reached;
        else
            closed.ForEach(pixel => _blocked[pixel.X, pixel.Y] = false);
        return isOpen;
    }

    private int CountReached()
    {
        bool[,] isKnown = ArrayMaskTool.Copy(_blocked);
        var pending = new Stack<Pixel>([start]);
        int count = 0;
        while (pending.TryPop(out var pixel))
        {
            if (!isKnown.Contains(pixel.X, pixel.Y) || isKnown[pixel.X, pixel.Y])
                continue;
            isKnown[pixel.X, pixel.Y] = true;
            count++;
            foreach (var (dx, dy) in Steps)
                pending.Push((pixel.X + dx, pixel.Y + dy));
        }
        return count;
    }
}
