namespace ORV.Flow;

/// <summary>Post has come. Nothing in the game starts it.</summary>
public sealed class Trigger_Tutorial_Inbox : ParrotLesson
{
    protected override async FlowRun Teach()
    {
        await Say("SpeechDidarura.TTInbox001_RecievedMessage", DidaruraImage, inputDelay: 1);
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_Inbox"/>.</summary>
public sealed class Trigger_Tutorial_Inbox_Component : FlowHost<Trigger_Tutorial_Inbox>;
