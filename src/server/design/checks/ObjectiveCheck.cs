namespace ORV.Server;

/// <summary>Every star can be earned with what its stage holds, and is won when all enemies of the kind are beaten.</summary>
internal sealed class ObjectiveCheck : IDesignCheck
{
    public IEnumerable<string> FindProblems(DesignFiles files) =>
        from stage in files.Stages
        join content in files.StageContents on stage.id equals content.Id
        from objective in content.Objectives
        where !Fits(objective, stage, content)
        select $"The objective {objective.type} of stage {stage.id} does not fit what the stage holds.";

    private static bool Fits(Objective objective, StageDefinition stage, StageContent content) => objective.type switch
    {
        Objective.Type.USE_SPECIFIC_POI or Objective.Type.USE_RAREST_POI or Objective.Type.USE_ADDITIONAL_UNIQUE_POI =>
            objective.count > 0 && objective.count <= content.Pois.GetValueOrDefault(objective.target),
        Objective.Type.KILL_SPECIFIC_ENEMY or Objective.Type.KILL_RAREST_ENEMY =>
            objective.count > 0 && objective.count == content.Enemies.Count(enemy => enemy == objective.target),
        Objective.Type.HELP => stage.coop_only || content.HasPartner,

        // The client has no rules for these two.
        Objective.Type.MAKE_IT_NAKED or Objective.Type.MISTER_FISTER => false,
        _ => true,
    };
}
