namespace ORV.Models;

/// <summary>For each answer to the rating prompt, the Unix second until which it keeps the prompt away.</summary>
public sealed class AppRatingModel : IModel
{
    public long RemindMeLaterTimeStamp { get; set; }
    public long RateNowTimeStamp { get; set; }
    public long NoThanksTimeStamp { get; set; }
    public long ContactSupportTimeStamp { get; set; }
    public long CloseTimeStamp { get; set; }
    public bool IsRatingDone { get; set; }
    public bool IsFirstPromptDone { get; set; }
}
