namespace ORV.Models;

/// <summary>What a letter of thanks for a lent castaway may hold: so many coins, and these words for the help.</summary>
public static class CoopReward
{
    public const int MostCoins = 10;
    public const string Job = "JOB";
    public const string Challenge = "COC";
}
