namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>
/// Shapes the land so that whoever stands on a way sees where she can go: the ways are dry and nearly level, and whatever blocks
/// them rises as a bank or sinks under water. Ponds and sea fall away from their shores, and wet hollows too small for that
/// dry up.
/// </summary>
/// <remarks>Heights are metres above the water.</remarks>
internal sealed class Banks
{
    /// <summary>Metres from a way beyond which dry land stays as it was.</summary>
    private const float Reach = 4;

    /// <summary>Metres from its shore to the middle of the smallest pond. In less water one would see nothing but foam.</summary>
    private const float SmallestPond = 2.3f;

    private const float SmallestBank = 1;

    /// <summary>Metres of low ground beside a pond that become part of it.</summary>
    private const float Shore = 1.3f;

    /// <summary>Metres by which the corners of a pond are rounded, and by which its shore may draw back for that.</summary>
    private const float Rounding = 1.2f;
    private const float FarthestBack = 0.4f;

    private const float LowestLand = 0.26f;
    private const float HighestWay = 0.78f;

    /// <summary>The least height of a bank, by the metres from the way.</summary>
    private static readonly Curve Rise = Curve.Parse("0 0.85, 0.5 1.15, 1.2 1.45, 4 1.6");

    /// <summary>The greatest height under water, by the metres from the shore. In less one would see nothing but foam.</summary>
    private static readonly Curve Fall = Curve.Parse("0 0.26, 0.5 -0.08, 1.5 -0.7, 4 -1");

    private readonly HeightMap _map;
    private readonly bool[,] _blocked;

    private Banks(HeightMap map, bool[,] blocked) => (_map, _blocked) = (map, blocked);

    /// <summary>Draws four times.</summary>
    /// <param name="blocked">One for each vertex.</param>
    /// <param name="terraceHeight">Metres by which the land behind the banks rises at most.</param>
    public static void Shape(HeightMap map, bool[,] blocked, float terraceHeight) =>
        new Banks(map, blocked).Shape(terraceHeight);

    private void Shape(float terraceHeight)
    {
        var (toWay, water) = SideBySide(() => ArrayMaskTool.MeasureDistances(_blocked, to: false), FindWater);
        var (toLand, toWater) = SideBySide(
            () => ArrayMaskTool.MeasureDistances(water, to: false), () => ArrayMaskTool.MeasureDistances(water, to: true));
        float[,] toShore = RoundCorners(toLand, toWay);
        var backdrop = new Backdrop(terraceHeight, _map.scaleXZ, toWay, toWater);
        toWay.ForEachCell((x, z) =>
        {
            float away = toWay[x, z] * _map.scaleXZ;
            float height = _map.Heights[x, z] * _map.scaleY - _map.GetActualWaterHeight();
            height = away == 0 ? Maths.Clamp(height, LowestLand, HighestWay)
                : toLand[x, z] > 0 ? MathF.Min(height, Fall.Evaluate(toShore[x, z]))
                : backdrop.Shape(x, z, height, away < Reach ? Rise.Evaluate(away) : LowestLand);
            _map.Heights[x, z] = (height + _map.GetActualWaterHeight()) / _map.scaleY;
        });
    }

    /// <summary>On two threads.</summary>
    private static (T1 One, T2 Other) SideBySide<T1, T2>(Func<T1> one, Func<T2> other)
    {
        var task = Task.Run(one);
        var second = other();
        return (task.GetAwaiter().GetResult(), second);
    }

    /// <summary>
    /// The metres from the shore, where water does not reach into corners in which no circle fits. It stays close to the ways.
    /// </summary>
    private float[,] RoundCorners(float[,] toLand, float[,] toWay)
    {
        bool[,] isOpen = new bool[toLand.GetLength(0), toLand.GetLength(1)];
        toLand.ForEachCell((x, z) => isOpen[x, z] = toLand[x, z] * _map.scaleXZ >= Rounding);
        float[,] toShore = ArrayMaskTool.MeasureDistances(isOpen, to: true);
        toLand.ForEachCell((x, z) =>
        {
            float away = toLand[x, z] * _map.scaleXZ;
            float least = MathF.Min(away, toWay[x, z] * _map.scaleXZ - FarthestBack);
            toShore[x, z] = isOpen[x, z] ? away : MathF.Max(Rounding - toShore[x, z] * _map.scaleXZ, least);
        });
        return toShore;
    }

    /// <summary>The ponds and the sea, with the low ground around them: all that is nearer to them than to high ground.</summary>
    private bool[,] FindWater()
    {
        var ((ponds, toPond), (_, toBank)) = SideBySide(
            () => FindMiddles(float.MinValue, 0, SmallestPond), () => FindMiddles(HighestWay, float.MaxValue, SmallestBank));
        bool[,] isLow = new bool[_blocked.GetLength(0), _blocked.GetLength(1)];
        isLow.ForEachCell((x, z) =>
        {
            float toShore = toPond[x, z] * _map.scaleXZ - SmallestPond;
            isLow[x, z] = _blocked[x, z] && toShore < MathF.Min(toBank[x, z] * _map.scaleXZ - SmallestBank, Shore);
        });
        return Flood(ponds, isLow);
    }

    /// <summary>The blocked vertices with nothing but such heights around them, to so many metres; and how far they are.</summary>
    private (bool[,] Middles, float[,] Distances) FindMiddles(float above, float below, float metres)
    {
        bool[,] found = new bool[_blocked.GetLength(0), _blocked.GetLength(1)];
        var heights = _map.Heights.Cells();
        for (int i = 0; i < heights.Length; i++)
        {
            float height = heights[i] * _map.scaleY - _map.GetActualWaterHeight();
            found.Cells()[i] = _blocked.Cells()[i] && height > above && height < below;
        }
        var toOthers = ArrayMaskTool.MeasureDistances(found, to: false).Cells();
        for (int i = 0; i < heights.Length; i++)
            found.Cells()[i] = toOthers[i] * _map.scaleXZ >= metres;
        return (found, ArrayMaskTool.MeasureDistances(found, to: true));
    }

    /// <summary>What lies across a way from a pond is no part of it.</summary>
    private static bool[,] Flood(bool[,] from, bool[,] through)
    {
        int length = from.GetLength(1);
        bool[,] reached = new bool[from.GetLength(0), length];
        var pending = new Stack<int>();
        for (int i = 0; i < from.Length; i++)
        {
            if (from.Cells()[i])
                pending.Push(i);
            while (pending.TryPop(out int cell))
            {
                if ((uint)cell >= from.Length || reached.Cells()[cell] || !through.Cells()[cell])
                    continue;
                reached.Cells()[cell] = true;
                pending.Push(cell - 1);
                pending.Push(cell + 1);
                pending.Push(cell - length);
                pending.Push(cell + length);
            }
        }
        return reached;
    }
}
