namespace ORV.Flow;

/// <summary>A stage whose whole script is what the castaway remarks along the way.</summary>
public abstract class MiniStory : FlowScript
{
    private const float BubbleSeconds = 3.5f;

    private GameObject? _player;

    protected sealed override void Wire()
    {
        WhenStageLoaded(async () => _player = await Need("PlayerCharacter"));
        WireRemarks();
    }

    protected abstract void WireRemarks();

    /// <summary>The volume goes when the bubble has closed, and somebody may answer, unless a scene has cut in.</summary>
    protected void RemarkAt(
        GameObject volume, [Names(NameKind.TextKey)] string text,
        GameObject? listener = null, [Names(NameKind.TextKey)] string? answer = null)
    {
        var bubble = new Flow_ShowTooltip();
        WhenPlayerEnters(volume, async () =>
        {
            await Bubble(text, _player, inputDelay: 2, autoClose: BubbleSeconds, bubble);
            Destroy(volume);
            if (answer is not null && !Game.IsStoryInControl)
                await Bubble(answer, listener, inputDelay: 2, autoClose: BubbleSeconds);
        });
    }
}
