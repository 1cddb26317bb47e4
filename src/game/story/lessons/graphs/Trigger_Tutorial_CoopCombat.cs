/*
 * Holds the battle first, so that both the two seconds of delay and the parrot's line pass while
 * it stands still, and lets it go on before the lesson exits.
 */
namespace ORV.Flow;

/// <summary>The first battle with a friend.</summary>
public sealed class Trigger_Tutorial_CoopCombat : ParrotLesson
{
    protected override async FlowRun Teach()
    {
        Flow_PauseCombat.In(this, setPaused: true);
        await Delay(2);
        await Say("SpeechDidarura.TTCoop001_FriendHelps", DidaruraImage, inputDelay: 1);
        Flow_PauseCombat.In(this, setPaused: false);
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_CoopCombat"/>.</summary>
public sealed class Trigger_Tutorial_CoopCombat_Component : FlowHost<Trigger_Tutorial_CoopCombat>;
