using Com.Quillmoor.Core.Engine.SingleSignOn;

namespace ORV.Services;

/// <summary>
/// The account with the platform's game services. A desktop has none, so nobody signs in until something replaces this.
/// </summary>
public class QuillCoreSocialService
{
    /// <summary>What the platform calls nobody.</summary>
    public const string DefaultSocialId = "1000";

    [Inject] protected readonly SingleSignOnService SingleSignOnService = null!;

    public virtual bool IsAuthenticated() => false;

    public virtual string GetSocialId() => DefaultSocialId;

    public virtual string? GetSocialName() => null;

    public virtual void Authenticate(Action<bool> callback) => callback(false);

    public virtual void LoadAchievements(Action<Achievement[]> callback) { }

    public virtual Achievement? CreateNewAchievement() => null;

    public virtual void ReportAchievementProgress(string id, float percentProgress) { }

    /// <summary>The platform's record of one achievement; its progress is 1 at the goal.</summary>
    public sealed record Achievement(string id, double percentCompleted);
}
