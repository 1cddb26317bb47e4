/*
 * Two lines of the parrot on hunger and food, the second starting when the first has ended; after
 * that the lesson exits and leaves nothing to clear away.
 */
namespace ORV.Flow;

/// <summary>The first time that hunger hurts.</summary>
public sealed class Trigger_Tutorial_Starving : ParrotLesson
{
    protected override async FlowRun Teach()
    {
        await Say("SpeechDidarura.TTStarving001_ExploreWillMakeHungry", DidaruraImage, inputDelay: 1);
        await Say("SpeechDidarura.TTStarving002_TryCraftedFood", DidaruraImage);
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_Starving"/>.</summary>
public sealed class Trigger_Tutorial_Starving_Component : FlowHost<Trigger_Tutorial_Starving>;
