/*
 * Shows the job overview and the job details with jobs and friends in chosen states. Run puts a
 * job under way by dating its start back, and the samples call it, or clear the friend list, while
 * their screen is being prepared. The detail samples also wrap a job, or null for none, in the
 * entry their view expects.
 */
using ORV.Rules;

namespace ORV.Samples;

/// <summary>A screen about jobs, with the means to have some under way.</summary>
public abstract class JobSample(ScreenType screen) : CampSample(screen)
{
    protected List<FriendListModel.Friend> Friends => Models.Get<FriendListModel>().Friends;

    /// <summary>
    /// Progress is a share of the job's duration. With a duration of 600, 0.4 sets the start 240
    /// before now, and 2 sets it 1200 before, so that the job is already over.
    /// </summary>
    protected JobModel Run(string type, float progress, params FriendListModel.Friend[] workers)
    {
        var job = new JobModel
        {
            Definition = type,
            StartTime = Get<TimeManager>().GetCurrentServerTimeLong() - (long)(Balancing.GetJob(type).Duration * progress),
            SuccessChance = 0.7f,
            AssignedFriendIds = [.. workers.Select(friend => friend.TavrinId)],
        };
        Get<JobService>().GetJobs().Add(job);
        return job;
    }
}

/// <summary>Jobs in each of their states, and a camp without a building for any.</summary>
public sealed class JobsOverviewSample() : JobSample(ScreenType.JobsOverview)
{
    public IEnumerator<Wait> Busy() => ShowOverMap(() =>
    {
        SetLevel("expeditioncamp", 1);
        Run("job_bananas", 2, Friends[0]);
        Run("job_beachcombing", 0.4f, Friends[1]);
    });

    public IEnumerator<Wait> Locked() => ShowOverMap(() =>
    {
        // Level 0 keeps an entry for the field, whereas null would remove it.
        SetLevel("field", 0);
        Friends.Clear();
    });
}

/// <summary>Choosing friends, having chosen them, having none to choose, and waiting.</summary>
public sealed class JobDetailPopupSample() : JobSample(ScreenType.JobDetailPopup)
{
    private const string Herbs = "job_herbs";

    public IEnumerator<Wait> Choosing() => Choose(1);

    public IEnumerator<Wait> Chosen() => Choose(2);

    public IEnumerator<Wait> Nobody() => ShowOverMap(() =>
    {
        Friends.Clear();
        return Entry(null);
    });

    public IEnumerator<Wait> AllBusy() => ShowOverMap(() =>
    {
        // One job takes every friend, which leaves nobody free for the herbs.
        Run("job_bananas", 0.5f, [.. Friends]);
        return Entry(null);
    });

    public IEnumerator<Wait> Running() => ShowOverMap(() => Entry(Run(Herbs, 0.3f, Friends[0], Friends[1])));

    private IEnumerator<Wait> Choose(int workers)
    {
        yield return Wait.For(ShowOverMap(() => Entry(null)));
        // The toggles are there only once the popup is open, hence the wait above. If there are
        // fewer friends than workers, Take simply yields those there are.
        foreach (var friend in View<JobDetailPopupView>().FriendListContent.GetComponentsInChildren<Toggle>().Take(workers))
            friend.IsOn = true;
        yield return Wait.Seconds(0.5f);
    }

    /// <summary>
    /// Definition and resource are those of the herbs whatever job is passed, so a job given here
    /// must be of that type too.
    /// </summary>
    private JobsOverviewView.JobEntry Entry(JobModel? job) => new(Get<JobService>())
    {
        Definition = Balancing.GetJob(Herbs),
        Job = job,
        Resource = Get<ResourceLinkingService>().Get<JobResourceLink>(Herbs)!,
    };
}
