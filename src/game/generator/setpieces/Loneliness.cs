using Pixel = (int X, int Y);

namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>Knows how far one walks from each place of the ways to the nearest thing. What lies behind a wall is far.</summary>
internal sealed class Loneliness(bool[,] blocked)
{
    /// <summary>Metres from a way to what stands beside it.</summary>
    private const int Beside = 6;

    private static readonly Pixel[] Steps = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    private readonly int[,] _metres = CreateMask(blocked);
    private readonly Queue<Pixel> _changed = [];

    public (Pixel Place, int Metres) FindWorst()
    {
        var (worst, metres) = (0, -1);
        var cells = _metres.Cells();
        for (int i = 0; i < cells.Length; i++)
        {
            if (cells[i] > metres)
                (worst, metres) = (i, cells[i]);
        }
        return (Math.DivRem(worst, _metres.GetLength(1)), metres);
    }

    /// <summary>
    /// The loneliest place of a stretch where nothing is in sight for more than so many square metres. On a round through
    /// such a stretch all is near, and yet one passes nothing.
    /// </summary>
    public Pixel? FindBareStretch(int sight, int most)
    {
        bool[,] isKnown = new bool[blocked.GetLength(0), blocked.GetLength(1)];
        foreach (var start in _metres.Positions())
        {
            var (loneliest, size) = (start, 0);
            Visit(start);
            while (_changed.TryDequeue(out var pixel))
            {
                size++;
                if (_metres[pixel.X, pixel.Y] > _metres[loneliest.X, loneliest.Y])
                    loneliest = pixel;
                foreach (var (dx, dy) in Steps)
                    Visit((pixel.X + dx, pixel.Y + dy));
            }
            if (size > most)
                return loneliest;
        }
        return null;

        void Visit(Pixel pixel)
        {
            if (!_metres.Contains(pixel.X, pixel.Y) || isKnown[pixel.X, pixel.Y] || _metres[pixel.X, pixel.Y] <= sight)
                return;
            isKnown[pixel.X, pixel.Y] = true;
            _changed.Enqueue(pixel);
        }
    }

    public void Add(Pixel thing)
    {
        var nearest = Around(thing, Beside).Where(pixel => !blocked[pixel.X, pixel.Y])
            .MinBy(pixel => (pixel.X - thing.X) * (pixel.X - thing.X) + (pixel.Y - thing.Y) * (pixel.Y - thing.Y));
        Shorten(nearest, 0);
        while (_changed.TryDequeue(out var pixel))
        {
            foreach (var (dx, dy) in Steps)
                Shorten((pixel.X + dx, pixel.Y + dy), _metres[pixel.X, pixel.Y] + 1);
        }
    }

    /// <summary>Lets the places around one be, where nothing finds room.</summary>
    public void GiveUp(Pixel place, int reach)
    {
        foreach (var (x, y) in Around(place, reach))
            _metres[x, y] = 0;
    }

    private static int[,] CreateMask(bool[,] blocked)
    {
        int[,] metres = new int[blocked.GetLength(0), blocked.GetLength(1)];
        foreach (var (x, y) in blocked.Positions())
            metres[x, y] = blocked[x, y] ? 0 : int.MaxValue;
        return metres;
    }

    private IEnumerable<Pixel> Around(Pixel place, int reach) =>
        ArrayMaskTool.Around(place, reach).Where(pixel => blocked.Contains(pixel.X, pixel.Y));

    private void Shorten(Pixel pixel, int metres)
    {
        if (!_metres.Contains(pixel.X, pixel.Y) || _metres[pixel.X, pixel.Y] <= metres)
            return;
        _metres[pixel.X, pixel.Y] = metres;
        _changed.Enqueue(pixel);
    }
}
