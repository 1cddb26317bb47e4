namespace Bench;

/// <summary>What the environment says to long runs, such as seeds and stages.</summary>
internal static class Setting
{
    public static int Read(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out int value) ? value : usual;

    /// <summary>Whether <c>BALANCE_STAGES</c> names the stage; without it, all are looked at.</summary>
    public static bool Picks(int stage) =>
        Environment.GetEnvironmentVariable("BALANCE_STAGES")?.Split(',').Contains($"{stage}") ?? true;
}
