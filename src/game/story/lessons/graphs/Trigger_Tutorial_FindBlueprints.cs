namespace ORV.Flow;

/// <summary>The first part of a blueprint that has several.</summary>
public class Trigger_Tutorial_FindBlueprints : ParrotLesson
{
    protected override async FlowRun Teach()
    {
        await Say("SpeechDidarura.TTBlueprint001_FoundPart", DidaruraImage, inputDelay: 1);
        await Say("SpeechDidarura.TTBlueprint002_FindMore", DidaruraImage);
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_FindBlueprints"/>.</summary>
public sealed class Trigger_Tutorial_FindBlueprints_Component : FlowHost<Trigger_Tutorial_FindBlueprints>;
