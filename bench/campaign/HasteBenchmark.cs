using ORV.Models;
using ORV.Server;
using ORV.Tests;

namespace Bench.Campaign;

/// <summary>
/// Looking round pays: whoever runs straight to the exits gets less than half of the stages' experience,
/// and no exit is unguarded.
/// </summary>
/// <remarks><c>HASTE_SEED</c> chooses other grounds.</remarks>
internal sealed class HasteBenchmark : IBenchmark
{
    private const double MostForHaste = 0.5;

    private static readonly int[] Stages = [3, 5, 8, 9, 12, 16, 18, 23, 28, 31];

    public string Name => "haste";

    public bool Run()
    {
        Console.WriteLine("stage  straight: minutes  battles  experience  thorough: minutes  battles  experience  share");
        List<double> shares = [];
        bool isGuarded = true;
        foreach (int id in Stages)
        {
            var (hasty, thorough) = (Visits(id, isHasty: true), Visits(id, isHasty: false));
            shares.Add((double)hasty.Experience / thorough.Experience);
            isGuarded &= hasty.Battles > 0;
            Console.WriteLine($"{id,5}  {hasty}  {thorough}  {shares[^1],5:P0}");
        }

        Console.WriteLine($"on average {shares.Average():P0}");
        return isGuarded && shares.Average() < MostForHaste;
    }

    private static Visit Visits(int id, bool isHasty)
    {
        using var rig = new Rig(new RigSettings { Seed = Setting.Read("HASTE_SEED", 1) });
        int level = LevelCheck.Way.First(stop => stop.Stage == id).Level;
        new Loadout(level).Starts(rig.StandsBefore(id).Kill());

        var hands = new Hands(rig);
        var fighter = new Fighter(rig, new Random(1));
        var wayfarer = new Wayfarer(hands, fighter, new Nurse(hands));
        var stop = new Stop(id, $"{id}");
        new Traveller(hands, new Settler(hands, new Tamer(hands)), new Collector(hands)).Enters(stop);

        int Experience() => rig.Models.Get<CharacterModel>().CurrentExperience;
        var (start, before) = (rig.World.Clock.ExactRealTime, Experience());
        if (!(isHasty ? wayfarer.Rushes(stop) : wayfarer.Crosses(stop)))
            throw new PlayFault($"Stage {id} was not finished. {hands.Describe()}");

        return new Visit((rig.World.Clock.ExactRealTime - start) / 60, fighter.Battles.Count, Experience() - before);
    }

    private sealed record Visit(double Minutes, int Battles, int Experience)
    {
        public override string ToString() => $"{Minutes,17:0.0}  {Battles,7}  {Experience,10}";
    }
}
