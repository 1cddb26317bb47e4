namespace ORV.Flow;

/// <summary>A stage whose whole script is what the castaway remarks along the way.</summary>
public abstract class MiniStory : FlowScript
{
    private GameObject? _player;

    protected sealed override void Wire()
    {
        WhenStageLoaded(async () => _player = await Need("PlayerCharacter"));
        WireRemarks();
    }

    protected abstract void WireRemarks();

    /// <summary>The volume goes when the bubble has closed.</summary>
    protected void RemarkAt(GameObject volume, [Names(NameKind.TextKey)] string text)
    {
        var bubble = new Flow_ShowTooltip();
        WhenPlayerEnters(volume, async () =>
        {
            await Bubble(text, _player, inputDelay: 2, autoClose: 3.5f, bubble);
            Destroy(volume);
        });
    }
}
