/*
 * Gives each cell a level, which GroundBaker turns into height. Digits set their own level, ramps
 * then settle between their walkable neighbours, and blocked cells last copy the nearest walkable
 * level, so they need the ramps finished. Water stays at 0.
 */
using ORV.StageGenerator;

namespace ORV.StoryStage;

/// <summary>
/// The level of each cell of a plan: ledges have their number, ramps lie between, and banks go with the nearest way.
/// </summary>
internal static class Terraces
{
    private const int RampRounds = 400;

    private static readonly (int X, int Y)[] Sides = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    public static float[,] LevelsOf(char[,] forms)
    {
        float[,] levels = new float[forms.GetLength(0), forms.GetLength(1)];
        foreach (var (x, z) in forms.Positions())
            levels[x, z] = char.IsDigit(forms[x, z]) ? forms[x, z] - '0' : 0;

        var ramps = forms.Positions().Where(cell => forms[cell.X, cell.Y] == GroundPlan.Ramp).ToList();
        // Each round moves a ramp to the mean of its neighbours, so long ramps need many: in a
        // lone row ".//3" the two ramps approach 1 and 2.
        for (int round = 0; round < RampRounds; round++)
        {
            foreach (var ramp in ramps)
            {
                // A ramp with no walkable neighbour gets 0 instead of failing on an empty average.
                levels[ramp.X, ramp.Y] = Around(forms, ramp).Where(cell => GroundPlan.IsWalkable(forms[cell.X, cell.Y]))
                    .Select(cell => levels[cell.X, cell.Y]).DefaultIfEmpty().Average();
            }
        }
        SpreadToBanks(forms, levels);
        return levels;
    }

    /// <summary>Where two levels are equally near, the higher wins.</summary>
    private static void SpreadToBanks(char[,] forms, float[,] levels)
    {
        // The search widens from all walkable cells at once. Queued from the highest down, the
        // higher of two equally near levels claims a cell first.
        var waiting = new Queue<(int X, int Y)>(forms.Positions()
            .Where(cell => GroundPlan.IsWalkable(forms[cell.X, cell.Y])).OrderByDescending(cell => levels[cell.X, cell.Y]));
        HashSet<(int, int)> reached = [];
        while (waiting.TryDequeue(out var from))
        {
            foreach (var to in Around(forms, from).Where(to => forms[to.X, to.Y] == GroundPlan.Blocked && reached.Add(to)))
            {
                levels[to.X, to.Y] = levels[from.X, from.Y];
                waiting.Enqueue(to);
            }
        }
    }

    private static IEnumerable<(int X, int Y)> Around(char[,] forms, (int X, int Y) cell) =>
        Sides.Select(side => (X: cell.X + side.X, Y: cell.Y + side.Y)).Where(next => forms.Contains(next.X, next.Y));
}
