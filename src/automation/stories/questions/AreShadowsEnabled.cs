/*
 * Judges whether lights follow the shadow setting, by comparing the CastsShadows of each with one
 * expected value. The verdict and the mismatch text both rest on IsWrong, so the text names just
 * the lights that made the match fail. Scripts get the matcher from AreShadows.
 */
using System.Text;
using UIAutomation.Screenplay;

namespace UIAutomation.TestModule.Matcher;

/// <summary>Matches lights that all cast shadows, or that all cast none.</summary>
public sealed class AreShadowsEnabled(bool expectedShadowsEnabled) : Matcher<Light[]>
{
    public const string NoSettingsAffectedLightsFoundMessage =
        "No shadow affected lights found in scene. This test is NOT reliable.";
    public const string MismatchMessage = "{0}'s light component shadow is set to {1}";
    public const string ExpectedMatchString = "Lights are set to {0}";

    public override bool Matches(Light[] actual, StringBuilder mismatchDescription)
    {
        if (actual.Length == 0)
            Log.Warning(NoSettingsAffectedLightsFoundMessage);
        // With no lights none is wrong, so an empty array matches and the warning is the only sign
        // of it.
        return !actual.Any(IsWrong);
    }

    public override void DescribeTo(StringBuilder description) =>
        description.AppendFormat(ExpectedMatchString, ModeOf(expectedShadowsEnabled));

    public override void DescribeMismatch(Light[] actual, StringBuilder description)
    {
        // With shadows expected, a light named Lamp that casts none adds "Lamp's light component
        // shadow is set to None".
        foreach (var light in actual.Where(IsWrong))
            description.AppendFormat(MismatchMessage, light.Name, ModeOf(light.CastsShadows));
    }

    private static string ModeOf(bool castsShadows) => castsShadows ? "Hard" : "None";

    private bool IsWrong(Light light) => light.CastsShadows != expectedShadowsEnabled;
}

/// <summary>Makes matchers of lights.</summary>
public static class AreShadows
{
    public static AreShadowsEnabled Disabled => new(expectedShadowsEnabled: false);

    public static AreShadowsEnabled Enabled(bool expected) => new(expected);
}
