/*
 * One line of the parrot, spoken after a second's delay with the controls off; they are switched
 * on again before the lesson exits, so that the player is not left without them.
 */
namespace ORV.Flow;

/// <summary>The first stage that opens only for two.</summary>
public sealed class Trigger_Tutorial_CoopChallenge : ParrotLesson
{
    protected override async FlowRun Teach()
    {
        Track("Player started coop challenge tutorial");
        await Delay(1);
        ControlsOff();
        await Say("SpeechDidarura.TTCoopChallenge001_ExplainChallenge", DidaruraImage, inputDelay: 0.8f);
        Track("Player finished coop challenge tutorial");
        ControlsOn();
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_CoopChallenge"/>.</summary>
public sealed class Trigger_Tutorial_CoopChallenge_Component : FlowHost<Trigger_Tutorial_CoopChallenge>;
