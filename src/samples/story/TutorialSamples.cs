/*
 * Shows the tutorial's mask, its pointing hand and the speaking parrot over a stage. Each sample
 * enters the stage first, as the targets and the scene exist only from then on. PointAt does the
 * pointing and waits until the mask has closed in; Say shows a speech and gives it half a second.
 */
using static ORV.Views.CharacterDialogView;

namespace ORV.Samples;

/// <summary>The mask around a button: with the ring, and with a hand that has no room on its usual side.</summary>
public sealed class TutorialScreenMaskSample() : StageSample(ScreenType.TutorialScreenMask)
{
    public IEnumerator<Wait> Ring()
    {
        yield return Wait.For(EnterWithButtons());
        yield return Wait.For(PointAt(new() { FollowTarget = ChestButton, UseRingPointer = true }));
    }

    public IEnumerator<Wait> InACorner()
    {
        yield return Wait.For(Enter());
        Ui.Show(ScreenType.MiniMapPopup);
        yield return Wait.Until(() => Ui.IsVisible(ScreenType.MiniMapPopup));
        // The exit button is looked up only once the minimap is visible, and is taken to be there.
        yield return Wait.For(PointAt(new() { FollowTarget = Get<FlowService>().GetReference("MiniMapExitButton")!.Transform }));
    }
}

/// <summary>The hand alone, at something in the world.</summary>
public sealed class TutorialClickHintSample() : StageSample(ScreenType.TutorialClickHint)
{
    public IEnumerator<Wait> InTheWorld()
    {
        yield return Wait.For(Enter());
        // The crab is an object of the scene and not a part of the interface, hence
        // PositionInWorld.
        yield return Wait.For(PointAt(new() { FollowTarget = Find("Crab"), PositionInWorld = true }));
    }
}

/// <summary>The parrot speaks: in a tutorial, over several pages, and from where a script has put it.</summary>
public sealed class CharacterDialogSample() : StageSample(ScreenType.CharacterDialog)
{
    private static readonly string[] Pages =
    [
        "SpeechDidarura.TTMinimap001_ThisIsTheMap",
        "SpeechDidarura.TTMinimap002_CheckObjectives",
        "SpeechDidarura.TTMinimap003_AbandonStage",
    ];

    public IEnumerator<Wait> Tutorial()
    {
        yield return Wait.For(EnterWithButtons());
        // Show does not wait for the dialog; PointAt does so below, as it holds until no element
        // of the interface is loading.
        Show(new CharacterDialogData("SpeechDidarura.ChestHeadline", ["SpeechDidarura.ChestAshore"], Parrot));
        yield return Wait.For(PointAt(new() { FollowTarget = ChestButton, IsRestrictingInteraction = true }));
    }

    /// <summary>
    /// The three pages go in as one speech, with null where Tutorial passes a headline.
    /// </summary>
    public IEnumerator<Wait> SeveralPages() => Say(new CharacterDialogData(null, Pages, Parrot));

    public IEnumerator<Wait> BubbleAbove() => Say(PlacedAt(new(0.2f, 0.2f), bubble: new(0.2f, 0.65f)));

    /// <summary>
    /// The with expression changes a copy of the speech, so only this sample is mirrored.
    /// </summary>
    public IEnumerator<Wait> FromTheRight() =>
        Say(PlacedAt(new(0.88f, 0.22f), bubble: new(0.55f, 0.2f)) with { MirrorCharacterTexture = true });

    /// <summary>
    /// Sets each position together with its override flag. Speaker and bubble are placed
    /// separately, so a sample can put the bubble above the parrot or beside it.
    /// </summary>
    private static CharacterDialogData PlacedAt(Vector2 speaker, Vector2 bubble) => new(null, Pages, Parrot)
    {
        OverrideCharacterPosition = true,
        CharacterPosition = speaker,
        OverrideSpeechBubblePosition = true,
        SpeechBubblePosition = bubble,
    };

    private IEnumerator<Wait> Say(CharacterDialogData speech)
    {
        yield return Wait.For(Enter());
        yield return Shown(speech);
        yield return Wait.Seconds(0.5f);
    }
}
