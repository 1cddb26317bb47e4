namespace ORV.Flow;

/// <summary>The first building that the player puts up is only put on record.</summary>
public sealed class Trigger_Tutorial_JobBuilding : ParrotLesson
{
    protected override async FlowRun Teach() => ExitTriggerTutorial();
}

/// <summary>Carries <see cref="Trigger_Tutorial_JobBuilding"/>.</summary>
public sealed class Trigger_Tutorial_JobBuilding_Component : FlowHost<Trigger_Tutorial_JobBuilding>;
