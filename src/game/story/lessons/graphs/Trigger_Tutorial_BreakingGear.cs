/*
 * Three lines of the parrot, each awaited so that the next starts when the one before has ended;
 * ExitTriggerTutorial comes last, so a lesson broken off earlier does not reach it.
 */
namespace ORV.Flow;

/// <summary>The first piece of gear that breaks.</summary>
public sealed class Trigger_Tutorial_BreakingGear : ParrotLesson
{
    protected override async FlowRun Teach()
    {
        await Say("SpeechDidarura.TTDurability001_FightRemoveDurability", DidaruraImage, inputDelay: 1);
        await Say("SpeechDidarura.TTDurability002_WhenZero", DidaruraImage);
        await Say("SpeechDidarura.TTDurability003_UseKits", DidaruraImage);
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_BreakingGear"/>.</summary>
public sealed class Trigger_Tutorial_BreakingGear_Component : FlowHost<Trigger_Tutorial_BreakingGear>;
