using ORV.Tests;

namespace Bench;

/// <summary>How players who click at random choose.</summary>
internal static class RandomClicks
{
    /// <summary>Rather not what closes a screen or lies outside it: what is four clicks deep would hardly ever be seen.</summary>
    /// <param name="oneInSo">How seldom all buttons are alike to the player.</param>
    public static void ClicksOneOf(this Rig rig, List<Button> buttons, Random random, int oneInSo, Action<string> note)
    {
        var tempting = buttons.FindAll(button => !button.Name.Contains("close") && !button.Transform.Path.Contains("Hud/"));
        if (tempting.Count > 0 && random.Next(oneInSo) > 0)
            buttons = tempting;
        if (buttons.Count == 0)
            return;

        var button = buttons[random.Next(buttons.Count)];
        note($"{button.Transform.Path.Split('/').ElementAtOrDefault(2)}:{button.Name}");
        rig.Clicks(button);
    }
}
