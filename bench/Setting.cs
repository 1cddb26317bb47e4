namespace Bench;

/// <summary>Numbers that the environment gives to long runs, such as seeds.</summary>
internal static class Setting
{
    public static int Read(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out int value) ? value : usual;
}
