namespace ORV.Flow;

/// <summary>The Crater: a remark on the rim, one before the Last Warden, and one at the beacon, where Dr Pell waits.</summary>
public sealed class MiniStoryStage001 : MiniStory
{
    public GameObject TriggerDialog0 = null!;
    public GameObject TriggerDialog1 = null!;
    public GameObject TriggerDialog2 = null!;
    public GameObject Scientist = null!;

    protected override void WireRemarks()
    {
        RemarkAt(TriggerDialog0, "SpeechPlayerCharacter.MiniStoryStage_001");
        RemarkAt(TriggerDialog1, "SpeechPlayerCharacter.MiniStoryStage_002");
        RemarkAt(
            TriggerDialog2, "SpeechPlayerCharacter.MiniStoryStage_003",
            Scientist, "SpeechMadScientist.Crater001_NotTouching");
    }
}

/// <summary>Carries <see cref="MiniStoryStage001"/>.</summary>
public sealed class MiniStoryStage001_Component : FlowHost<MiniStoryStage001>;
