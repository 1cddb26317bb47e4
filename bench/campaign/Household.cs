/*
 * Runs the errands between two stages in a fixed order, gated by story progress: collecting,
 * business on the map, packing, then the camps. Prepares is the entry; at a progress of 1700, for
 * example, she collects and may visit the home camp, but skips the jobs and the shop.
 */
using ORV.Models;

namespace Bench.Campaign;

/// <summary>What she does between two stages: business on the map, visits to the camps, and packing.</summary>
internal sealed class Household(Hands hands, Traveller traveller, Settler settler, Collector collector)
{
    private const int ProgressForCamp = 1500;
    private const int StageBeforeCampAbroad = 8;

    private readonly Foreman _foreman = new(hands);
    private readonly Customer _customer = new(hands, settler);
    private readonly Provider _provider = new(hands);
    private readonly Nurse _nurse = new(hands);

    private int Progress => hands.Rig.Models.Get<CharacterModel>().StoryProgress;

    public void Prepares()
    {
        hands.Clears();
        if (Progress >= ProgressForCamp)
            collector.Collects();
        if (Progress >= Route.ProgressForBusiness)
        {
            traveller.ReturnsToMap();
            _foreman.Employs();
            _customer.Shops();
        }

        Packs();
        if (Progress < ProgressForCamp)
            return;

        if (settler.HasPlans)
            Visits(Route.Home, settler.Settles);
        // Asked only after the visit home, since building there may change what the stock allows.
        if (hands.Rig.Models.Get<JourneyModel>().IsStageVisited(StageBeforeCampAbroad) && settler.HasPlansAbroad)
            Visits(Route.CampAbroad, settler.SettlesAbroad);
    }

    private void Visits(Stop camp, Action settles)
    {
        traveller.Enters(camp);
        settles();
        settler.Leaves();
        // Packs again, because the camp may have yielded gear to wear and food to eat.
        Packs();
    }

    private void Packs()
    {
        traveller.ReturnsToMap();
        _provider.Prepares();
        _nurse.Prepares();
    }
}
