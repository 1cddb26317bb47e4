using ORV.Models;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace Bench.Campaign;

/// <summary>How one stop of the journey went; it prints itself as a line of the table.</summary>
internal sealed class StopRecord(Stop stop, int level)
{
    public const string Headline =
        "stage                 level  story  deaths  replays  battles: median  longest  hardest  minutes  waits  gems  "
        + "weapon, pet";

    public List<Battle> Battles { get; } = [];

    public int Deaths { get; set; }

    public int Replays { get; set; }

    /// <summary>Jumps of the clock because water was short, or a gate's coins or partner.</summary>
    public int Waits { get; set; }

    public double Seconds { get; set; }

    public int Experience { get; set; }

    /// <summary>Her state at the end: gems, weapon, and the pet with its rank and level.</summary>
    public string Outcome { get; private set; } = "";

    public void Concludes(CharacterModel player)
    {
        string weapon = player.Equipment.Find(item => item.ItemDefinition.Category == ItemCategory.Hands) is { } held
            ? held.ItemDefinition.Type["item_HANDS_".Length..]
            : "none";
        string pet = player.EquippedPet is { } along ? $"{along.Type["pet_".Length..]} {along.Rank} ({along.Level})" : "none";
        Outcome = $"{player.Premium,4}  {weapon}, {pet}";
    }

    public override string ToString()
    {
        // What the costliest victory has taken of her health.
        double hardest = Battles.Where(battle => battle.IsWon).Select(battle => battle.ShareLost).DefaultIfEmpty().Max();
        List<float> lengths = [.. Battles.Select(battle => battle.Seconds).Order()];
        return $"{stop.Stage,3} {stop.Name,-17} {level,5}  {stop.Level,5}  {Deaths,6}  {Replays,7}  {lengths.Count,8} "
            + $"{lengths.ElementAtOrDefault(lengths.Count / 2),5:0} s  {lengths.LastOrDefault(),5:0} s  {hardest,7:P0}  "
            + $"{Seconds / 60,7:0.0}  {Waits,5}  {Outcome}";
    }

    /// <summary>What there was to meet and to win.</summary>
    /// <param name="news">What she has come to own for the first time.</param>
    public string Describe(string news)
    {
        var kinds = Battles.SelectMany(battle => battle.Enemies.Split('+')).Distinct();
        return $"    met {string.Join(", ", kinds)}; "
             + $"lost {Battles.Sum(battle => Math.Max(0, battle.ShareLost)):P0} of her health in all; "
            + $"{Battles.Sum(battle => battle.Rings)} rings; {Experience} experience; new: {news}";
    }
}
