/*
 * Plays ten stages on three seeds, once in haste and once thoroughly, and passes if haste brings
 * little experience and seldom avoids a fight. Run goes through the stages, prints a row for each
 * and judges the totals at the end. Play makes one visit in a rig of its own and returns its
 * figures as a Visit, which can also average a list of them.
 */
using ORV.Models;
using ORV.Server;
using ORV.Tests;

namespace Bench.Campaign;

/// <summary>
/// Looking round pays: whoever runs straight to the exits gets less than half of the stages' experience,
/// and gets past an exit's guards in one visit of ten at most.
/// </summary>
/// <remarks>Each stage has three grounds, since on some an exit lies close by luck. <c>HASTE_SEED</c> chooses others.</remarks>
internal sealed class HasteBenchmark : IBenchmark
{
    private const double MostForHaste = 0.5;
    private const int Grounds = 3;
    /// <summary>
    /// Ten stages on three grounds make 30 rushes, so three without a battle still pass and four do
    /// not.
    /// </summary>
    private const double MostWithoutFight = 0.1;

    /// <summary>
    /// A stage must also occur in LevelCheck.Way, or First throws in Play.
    /// </summary>
    private static readonly int[] Stages = [3, 5, 8, 9, 12, 16, 18, 23, 28, 31];

    public string Name => "haste";

    public bool Run()
    {
        Console.WriteLine("stage  straight: minutes  battles  experience  thorough: minutes  battles  experience  share");
        List<double> shares = [];
        int withoutFight = 0;
        foreach (int id in Stages)
        {
            var rushes = Visits(id, isHasty: true);
            var (hasty, thorough) = (Visit.Average(rushes), Visit.Average(Visits(id, isHasty: false)));
            // The ratio is taken per stage, so a stage with much experience weighs no more than
            // another: 120 against 300 counts as 0.4.
            shares.Add(hasty.Experience / thorough.Experience);
            withoutFight += rushes.Count(visit => visit.Battles == 0);
            Console.WriteLine($"{id,5}  {hasty}  {thorough}  {shares[^1],5:P0}");
        }

        double unguarded = (double)withoutFight / (Stages.Length * Grounds);
        Console.WriteLine($"on average {shares.Average():P0}; {unguarded:P0} of the exits are reached without a fight");
        return shares.Average() < MostForHaste && unguarded <= MostWithoutFight;
    }

    /// <summary>
    /// Both ways of playing get the same seeds, 1 to 3 by default, so they are compared on the same
    /// grounds.
    /// </summary>
    private static List<Visit> Visits(int id, bool isHasty) =>
        [.. Enumerable.Range(Setting.Read("HASTE_SEED", 1), Grounds).Select(seed => Play(id, isHasty, seed))];

    private static Visit Play(int id, bool isHasty, int seed)
    {
        using var rig = new Rig(new RigSettings { Seed = seed });
        int level = LevelCheck.Way.First(stop => stop.Stage == id).Level;
        new Loadout(level).Starts(rig.StandsBefore(id).Kill());

        var hands = new Hands(rig);
        var fighter = new Fighter(rig, new Random(1));
        var wayfarer = new Wayfarer(hands, fighter, new Nurse(hands));
        var stop = new Stop(id, $"{id}");
        new Traveller(hands, new Settler(hands, new Tamer(hands)), new Collector(hands)).Enters(stop);

        int Experience() => rig.Models.Get<CharacterModel>().CurrentExperience;
        // Read only after Enters, so that neither the loadout nor the way to the stage counts.
        var (start, before) = (rig.World.Clock.ExactRealTime, Experience());
        if (!(isHasty ? wayfarer.Rushes(stop) : wayfarer.Crosses(stop)))
            throw new PlayFault($"Stage {id} was not finished. {hands.Describe()}");

        return new Visit((rig.World.Clock.ExactRealTime - start) / 60, fighter.Battles.Count, Experience() - before);
    }

    private sealed record Visit(double Minutes, double Battles, double Experience)
    {
        public static Visit Average(List<Visit> visits) => new(
            visits.Average(visit => visit.Minutes),
            visits.Average(visit => visit.Battles),
            visits.Average(visit => visit.Experience));

        public override string ToString() => $"{Minutes,17:0.0}  {Battles,7:0.0}  {Experience,10:0}";
    }
}
