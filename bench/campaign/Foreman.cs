/*
 * Collects what friends have finished and then sends them out on new jobs, by clicks on the map.
 * Employs empties the finished jobs first, then starts whatever PicksJob chooses until it finds
 * nothing more. The services are only read, to choose a job and to see whether the clicks worked;
 * the clicks go through Hands.
 */
using ORV.Models;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.Views;

namespace Bench.Campaign;

/// <summary>Has her friends work in the camp, and fetches what they have made; both from the map.</summary>
internal sealed class Foreman(Hands hands)
{
    private static readonly Element OpenJobs = Element.Widget("IslandMapHud", "jobs_btn");

    private Rig Rig => hands.Rig;

    private JobService Jobs => Rig.Get<JobService>();

    public void Employs()
    {
        if (Jobs.HasCompletedJobs())
        {
            // The first finished job is looked up anew at each glance, so the harvest moves on to
            // the next card once one is collected.
            hands.Exhausts(
                () => Jobs.GetCompletedJobs() is [var job, ..] ? hands.At(() => FindCard(job.Definition))() : null,
                hands.At(AmongFriends.SocialBar), hands.At(OpenJobs));
        }

        // A started job is found by FindJob and drops out of the choice, so the loop ends; one
        // that does not start throws, or it would be picked again for ever.
        while (PicksJob() is { } job)
        {
            bool hasBegun = hands.Gets(
                () => Jobs.FindJob(job.Type) is not null,
                hands.At(AmongFriends.SocialBar), hands.At(OpenJobs), hands.At(() => FindCard(job.Type)),
                hands.At(FindWorker), hands.At("JobDetailPopup", "start_btn"));
            if (!hasBegun)
                throw new PlayFault($"Nobody takes up {job.Type}. {hands.Describe()}");
        }
    }

    /// <summary>The hardest that there are friends for. One of them stays free: the gates open only for two.</summary>
    private JobDefinitionModel? PicksJob() => Rig.Get<BalancingService>().GetAllJobDefinitions()
        .Where(job => Jobs.FindJob(job.Type) is null && job.WorkerCount < Jobs.GetAllAvailableFriends().Count
            && Rig.Get<CampService>().GetBuildingLevel(Rig.Get<BalancingService>().GetBuildingDefinition(job.BuildingDefinition))
                >= job.BuildingLevel)
        .MaxBy(job => job.JobLevel);

    private JobSlot? FindCard(string type) => Rig.World.Scenes.FindComponents<JobSlot>().Find(card => card.Name == type);

    /// <summary>
    /// Gets tries its last step first, so friends are ticked one by one only until start_btn can be
    /// clicked.
    /// </summary>
    private FriendPicSubView? FindWorker() => !Rig.Shows(ScreenType.JobDetailPopup)
        ? null
        : Rig.World.Scenes.FindComponents<FriendPicSubView>()
            .Find(friend => friend.IsActiveAndEnabled && friend.GetComponent<Toggle>() is { IsOn: false, Interactable: true });
}
