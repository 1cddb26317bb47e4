using ORV.Models.Embedded;

namespace ORV.Rules;

/// <summary>How long somebody lasts without food.</summary>
public static class HungerRules
{
    /// <summary>From well fed to starving. The attribute is the pace of hunger: at 1.25, it fills a quarter faster.</summary>
    public static float GetSecondsToStarvation(BalancingModel balancing, Modifier currentAttributes) =>
        balancing.StarvationRate / currentAttributes.StarvationRate;
}
