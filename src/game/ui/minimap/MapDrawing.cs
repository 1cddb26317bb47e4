using static ORV.Services.SceneSurvey;

namespace ORV.Views;

/// <summary>Draws a scene's map with a few flat colours and an ink line at each shore and way.</summary>
internal static class MapDrawing
{
    /// <summary>Each pixel is the mean of so many by so many, which makes lines and edges smooth.</summary>
    private const int Oversampling = 2;

    /// <summary>The side of a block of samples, which is less than the ground's features measure.</summary>
    private const int Block = 4;

    /// <summary>How far the ink reaches to either side of an edge, in samples.</summary>
    private const int InkReach = 3;

    /// <summary>Of the lightest ground, also at night: a map is read by daylight.</summary>
    private const float Brightness = 0.95f;

    /// <summary>How much of the paper shows through.</summary>
    private const float Paleness = 0.2f;

    private const int Layers = 8;
    private static readonly int Colors = Enum.GetValues<Kind>().Length * Layers;
    private static readonly Vector3 Ink = new(0.07f, 0.2f, 0.24f);
    private static readonly Vector3 Paper = new(0.98f, 0.92f, 0.76f);
    private static readonly Vector3 Rock = new(0.55f, 0.5f, 0.45f);
    private static readonly Vector3 Landmark = new(0.79f, 0.42f, 0.29f);

    /// <summary>
    /// A stage's map is drawn while the player looks at the stage for the first time, whose pictures need the other processors.
    /// </summary>
    private static readonly ParallelOptions Beside = new() { MaxDegreeOfParallelism = 2 };

    /// <summary>Ground of one sort gets the mean colour that it has in the photograph, which shows the same land.</summary>
    public static Texture Draw(SceneSurvey survey, Texture photograph, int pixelsPerUnit)
    {
        var colors = MixColors(survey, photograph);
        var size = Vector2.Max(survey.Size * pixelsPerUnit, Vector2.One);
        var drawing = new Texture((int)size.X, (int)size.Y);
        var (ground, isPlain) = TakeSamples(
            survey, drawing.Width * Oversampling, drawing.Height * Oversampling, pixelsPerUnit * Oversampling);

        var plainPixels = Array.ConvertAll(colors, ToPixel);
        FillRows(drawing, (x, y) =>
        {
            if (isPlain[y * Oversampling / Block, x * Oversampling / Block])
                return plainPixels[ground[y * Oversampling, x * Oversampling]];

            var sum = Vector3.Zero;
            for (int i = 0; i < Oversampling * Oversampling; i++)
            {
                var (column, row) = (x * Oversampling + i % Oversampling, y * Oversampling + i / Oversampling);
                sum += IsEdge(ground, column, row) ? Ink : colors[ground[row, column]];
            }
            return ToPixel(sum / (Oversampling * Oversampling));
        });
        return drawing;
    }

    public static Texture AverageDown(Texture drawing, int factor)
    {
        var map = new Texture(Math.Max(1, drawing.Width / factor), Math.Max(1, drawing.Height / factor));
        FillRows(map, (x, y) =>
        {
            var sum = Vector3.Zero;
            for (int i = 0; i < factor * factor; i++)
                sum += At(drawing, x * factor + i % factor, y * factor + i / factor);
            return ToPixel(sum / (factor * factor));
        });
        return map;
    }

    /// <summary>
    /// A copy without what lies in fog. Fog over the whole drawing would not do: while a window fades in, one sees through it.
    /// Where there is fog, it begins at the edge: the land around the map, which is drawn on from there, is never explored.
    /// </summary>
    public static Texture LeaveOutFogged(Texture drawing, Texture? fog)
    {
        var seen = new Texture(drawing.Width, drawing.Height);
        _ = drawing.Pixels.Length + fog?.Pixels.Length;
        FillRows(seen, (x, y) =>
        {
            bool isAtEdge = x == 0 || y == 0 || x == seen.Width - 1 || y == seen.Height - 1;
            float density = !fog.Exists() ? 0
                : isAtEdge ? 1
                : fog.GetPixelBilinear((x + 0.5f) / seen.Width, (y + 0.5f) / seen.Height).A;
            return drawing.Pixels[y * seen.Width + x] with { A = (byte)MathF.Round((1 - density) * byte.MaxValue) };
        });
        return seen;
    }

    /// <summary>
    /// Where the corners of a block agree, so does the ground between them; and it is plain, without an edge in reach, where the
    /// blocks around it agree, too.
    /// </summary>
    private static (byte[,] Ground, bool[,] IsPlain) TakeSamples(SceneSurvey survey, int width, int height, float samplesPerUnit)
    {
        byte[,] corners = new byte[height / Block + 2, width / Block + 2];
        Parallel.For(0, corners.GetLength(0), Beside, y =>
        {
            for (int x = 0; x < corners.GetLength(1); x++)
                corners[y, x] = Sample(x * Block, y * Block);
        });

        byte[,] samples = new byte[height, width];
        Parallel.For(0, height, Beside, y =>
        {
            for (int column = 0, row = y / Block; column * Block < width; column++)
            {
                byte corner = corners[row, column];
                bool isEven = corner == corners[row, column + 1] && corner == corners[row + 1, column]
                    && corner == corners[row + 1, column + 1];
                for (int x = column * Block; x < Math.Min((column + 1) * Block, width); x++)
                    samples[y, x] = isEven ? corner : Sample(x, y);
            }
        });

        bool[,] isPlain = new bool[corners.GetLength(0) - 1, corners.GetLength(1) - 1];
        Parallel.For(0, isPlain.GetLength(0), Beside, row =>
        {
            for (int column = 0; column < isPlain.GetLength(1); column++)
                isPlain[row, column] = IsPlain(row, column);
        });
        return (samples, isPlain);

        byte Sample(int x, int y) => IndexOf(survey.At(new Vector2(x + 0.5f, y + 0.5f) / samplesPerUnit));

        bool IsPlain(int row, int column)
        {
            for (int y = Math.Max(row - 1, 0); y <= Math.Min(row + 2, isPlain.GetLength(0)); y++)
            {
                for (int x = Math.Max(column - 1, 0); x <= Math.Min(column + 2, isPlain.GetLength(1)); x++)
                {
                    if (corners[y, x] != corners[row, column])
                        return false;
                }
            }
            return true;
        }
    }

    private static Vector3[] MixColors(SceneSurvey survey, Texture photograph)
    {
        var sums = new Vector4[Colors];
        for (int i = 0; i < photograph.Width * photograph.Height; i++)
        {
            var (x, y) = (i % photograph.Width, i / photograph.Width);
            var place = new Vector2(x + 0.5f, y + 0.5f) / photograph.Size * survey.Size;
            sums[IndexOf(survey.At(place))] += new Vector4(At(photograph, x, y), 1);
        }

        var means = Array.ConvertAll(sums, sum => new Vector3(sum.X, sum.Y, sum.Z) / MathF.Max(sum.W, 1));
        for (int i = 0; i < Colors; i++)
        {
            // In cold light floors and paving are blue, and would look like water. Snow and ash keep their tint.
            if (LandOf((byte)i) == Kind.Way && means[i].X < MathF.Min(means[i].Y, means[i].Z))
                means[i] = new Vector3(means[i].Z);
        }

        float brightest = means.Max(color => MathF.Max(color.X, MathF.Max(color.Y, color.Z)));
        float gain = Brightness / MathF.Max(brightest, Brightness / 2);
        var colors = Array.ConvertAll(means, color => Vector3.Lerp(Vector3.Min(color * gain, Vector3.One), Paper, Paleness));
        colors[IndexOf((Kind.Rock, 0))] = Rock;
        colors[IndexOf((Kind.Landmark, 0))] = Landmark;
        return colors;
    }

    private static bool IsEdge(byte[,] ground, int x, int y)
    {
        var land = LandOf(ground[y, x]);
        return IsOther(x - InkReach, y) || IsOther(x + InkReach, y) || IsOther(x, y - InkReach) || IsOther(x, y + InkReach);

        bool IsOther(int column, int row) =>
            (uint)row < ground.GetLength(0) && (uint)column < ground.GetLength(1) && LandOf(ground[row, column]) != land;
    }

    /// <summary>No ink is spent on the edge of the shallows.</summary>
    private static Kind LandOf(byte index) => (Kind)(index / Layers) is var kind and not Kind.Shallows ? kind : Kind.Sea;

    private static byte IndexOf((Kind Kind, int Layer) ground) => (byte)((int)ground.Kind * Layers + ground.Layer);

    /// <summary>On several threads. Pixels are made at the first look, which they must not take at once.</summary>
    private static void FillRows(Texture picture, Func<int, int, Color32> pixelAt)
    {
        _ = picture.Pixels.Length;
        Parallel.For(0, picture.Height, Beside, y =>
        {
            var row = picture.Pixels.Slice(y * picture.Width, picture.Width);
            for (int x = 0; x < row.Length; x++)
                row[x] = pixelAt(x, y);
        });
        picture.Apply();
    }

    private static Vector3 At(Texture picture, int x, int y)
    {
        var pixel = picture.Pixels[y * picture.Width + x];
        return new Vector3(pixel.R, pixel.G, pixel.B) / byte.MaxValue;
    }

    private static Color32 ToPixel(Vector3 color) => new Color(color.X, color.Y, color.Z, 1);
}
