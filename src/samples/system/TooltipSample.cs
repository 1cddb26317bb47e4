/*
 * Fills a TooltipViewData for each case and hands it to Show. Tooltips without a speaker are
 * placed by a Position computed from the current screen size, while both speech cases go through
 * Say, which sets a Target instead.
 */
using ORV.Models.Embedded;
using static ORV.Views.TooltipView;

namespace ORV.Samples;

/// <summary>Tooltips of each kind, in the middle of the screen and in its corners.</summary>
public sealed class TooltipSample() : ScreenSample(ScreenType.Tooltip)
{
    private static Vector2 Screen => World.Current.ScreenSize;

    public void Buff() => Show(new TooltipViewData
    {
        Title = Translate("Modifier.Type_StarvationRate"),
        Description = Translate("LoadingScreen.HintText1"),
        Modifiers = new Modifier { MaxHitpoints = 20, Attack = 4, WalkingSpeed = 0.95f },
        Position = Screen * new Vector2(0.03f, 0.85f),
    });

    public void TitleOnly() => Show(new TooltipViewData { Title = Translate("Knowledge.PLANT"), Position = Screen / 2 });

    /// <summary>
    /// Only Y is replaced, so X stays the full width: a 1920 by 1080 screen gives (1920, 100).
    /// </summary>
    public void AtTheRightEdge() =>
        Show(new TooltipViewData { Description = Translate("LoadingScreen.HintText3"), Position = Screen with { Y = 100 } });

    public void Speech() => Say(inputDelay: 0);

    public void SpeechAwaitingAClick() => Say(inputDelay: 0.1f);

    /// <summary>
    /// The two speech cases differ only in this delay, 0 against 0.1.
    /// </summary>
    private void Say(float inputDelay)
    {
        var speaker = new GameObject("Speaker").Transform;
        speaker.Position = new Vector3(0, -2, 10);
        Show(new TooltipViewData { Description = Translate("LoadingScreen.HintText8"), Target = speaker, InputDelay = inputDelay });
    }
}
