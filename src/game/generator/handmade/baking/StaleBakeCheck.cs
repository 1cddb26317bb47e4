namespace ORV.StoryStage;

/// <summary>Every plan bakes, and gives what is shipped for it: neither it nor a setting has changed since.</summary>
public sealed class StaleBakeCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        from folder in new[] { assets.Resources.Root }.OfType<string>()
        from plan in BakedStage.FindPlans(folder)
        let fault = FindFault(plan, folder, assets.Resources)
        where fault is not null
        select new AssetProblem(new SourceLocation(Path.GetRelativePath(folder, plan), 0), fault);

    private static string? FindFault(string plan, string folder, Resources resources)
    {
        try
        {
            return BakedStage.Bake(plan, resources).IsSavedIn(folder) ? null : "Its bake is stale: run \"art/build stages\".";
        }
        catch (FormatException problem)
        {
            return problem.Message;
        }
    }
}
