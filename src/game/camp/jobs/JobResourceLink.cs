namespace ORV.ResourceLinking;

/// <summary>Name, icon and tab of a camp job.</summary>
public class JobResourceLink : Asset
{
    public string Type = "";
    public string JobName = "";
    public Sprite? JobIcon;
    public JobType Category = JobType.Food;

    /// <summary>The tabs of the job list.</summary>
    public enum JobType
    {
        All,
        Food,
        Materials,
    }
}
