namespace ORV.Tests;

/// <summary>How an element looked at one moment; its centre is in pixels from the bottom left.</summary>
public sealed record Sight(string InstanceId, string Name, string Text, Vector2 Centre, bool IsEnabled)
{
    /// <summary>The first whole number in its text: the 24 of "24/30".</summary>
    public int Amount => int.Parse([.. Text.SkipWhile(letter => !char.IsDigit(letter)).TakeWhile(char.IsDigit)]);

    public override string ToString() => $"'{Name}' at {Centre}{(Text.Length == 0 ? "" : $", saying '{Text}'")}";
}
