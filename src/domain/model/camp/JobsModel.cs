namespace ORV.Models;

/// <summary>The jobs that are running in the camp, one at most of each definition.</summary>
public sealed class JobsModel : IModel
{
    public List<JobModel> Jobs { get; set; } = [];
}

/// <summary>A job that friends are working on.</summary>
public sealed class JobModel : IModel
{
    public string Definition { get; set; } = "";

    /// <summary>In Unix seconds.</summary>
    public long StartTime { get; set; }
    public float SuccessChance { get; set; }
    public List<int> AssignedFriendIds { get; set; } = [];
}
