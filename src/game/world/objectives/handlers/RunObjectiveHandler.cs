/*
 * Counts seconds of game time from Start and fails once they exceed MaxTime; until then it reports
 * each second as progress. Staying within the limit is not announced, only answered by IsMet.
 */
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Handlers;

/// <summary>
/// Lost when the stage takes longer than so many seconds of game time, which run from its start whatever else is reached.
/// </summary>
[Serves(ObjectiveType.Run)]
public sealed class RunObjectiveHandler(UpdateManager updateManager, ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private bool _objectiveFailed;

    public int ElapsedTime { get; private set; }

    public int MaxTime { get; private set; }

    public override bool IsMet => !_objectiveFailed;

    public override void Init(StageObjective objective)
    {
        base.Init(objective);
        MaxTime = objective.Count;
    }

    public override string GetTitle(StageObjective objective, LocalizationService texts) =>
        texts.GetFormattedString(TitleKeyOf(objective), objective.Count);

    public override void Dispose()
    {
        // This subscription is not among those made with Listen, so the base class would not end
        // it.
        updateManager.Unsubscribe(OnSecond, TriggerType.OncePerSecondGameTime);
        base.Dispose();
    }

    protected override void Subscribe() => updateManager.Subscribe(OnSecond, TriggerType.OncePerSecondGameTime);

    private void OnSecond(float delta)
    {
        if (_objectiveFailed)
            return;

        // The limit itself is still in time: with a MaxTime of 60, tick 60 reports 60 of 60 and
        // tick 61 fails.
        _objectiveFailed = ++ElapsedTime > MaxTime;
        if (_objectiveFailed)
            ReportFailed();
        else
            ReportProgress(ElapsedTime, MaxTime);
    }
}
