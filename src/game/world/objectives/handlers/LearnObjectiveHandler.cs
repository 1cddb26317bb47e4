using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>Met by gaining as much experience as the stage's points of interest and enemies are worth.</summary>
[Serves(ObjectiveType.Learn)]
public sealed class LearnObjectiveHandler(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    public int InitialExperience { get; private set; }

    public int MaxStageExperience { get; private set; }

    public int GainedExperience { get; private set; }

    // Experience from elsewhere counts too, so the sum can be passed without ever being hit. At the last level there is none.
    public override bool IsMet => GainedExperience >= MaxStageExperience
        || ModelCache.Get<CharacterModel>().Level >= ModelCache.Get<BalancingModel>().MaxLevel;

    public override void Init(StageObjective objective)
    {
        base.Init(objective);
        var stage = ModelCache.Get<StageModel>();
        MaxStageExperience = stage.PointsOfInterest.Sum(point => point.Definition.Experience)
            + stage.EnemyGroups.SelectMany(group => group.Enemies).Sum(enemy => enemy.Definition.Experience);

        // A story stage does so anew whenever another objective opens. What has been gained until then still counts.
        InitialExperience = ModelCache.Get<CharacterModel>().CurrentExperience - GainedExperience;
    }

    protected override void Subscribe() => Listen<CharacterModel>(OnCharacterChanged);

    private void OnCharacterChanged(CharacterModel character)
    {
        int gained = character.CurrentExperience - InitialExperience;
        if (gained > GainedExperience)
        {
            GainedExperience = gained;
            ReportProgress(gained, MaxStageExperience);
        }

        if (IsMet)
            ReportComplete();
    }
}
