namespace ORV.Server;

/// <summary>Whoever runs straight to the exit misses more than half of what a stage gives.</summary>
internal sealed class EffortCheck : IDesignCheck
{
    public IEnumerable<string> FindProblems(DesignFiles files) =>
        from stage in files.Stages
        where stage.type == StageDefinition.Type.GENERATED
        let exit = files.Profile.regions.Find(region => region.type == stage.region)!.exp
        let all = LevelCheck.GetExperience(files, stage)
        where exit * 2 > all
        select $"The exit alone gives {exit} of the {all} experience in stage {stage.id}.";
}
