namespace ORV.Flow;

/// <summary>Air Mail: one remark, at the cockpit of the plane in the tree.</summary>
public sealed class MiniStoryStage002 : MiniStory
{
    public GameObject TriggerDialog0 = null!;

    protected override void WireRemarks() => RemarkAt(TriggerDialog0, "SpeechPlayerCharacter.MiniStoryStage002_001");
}

/// <summary>Carries <see cref="MiniStoryStage002"/>.</summary>
public sealed class MiniStoryStage002_Component : FlowHost<MiniStoryStage002>;
