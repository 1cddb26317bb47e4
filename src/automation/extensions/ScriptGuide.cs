using ORV.Ui;
using ORV.UI;
using ORV.Views;

namespace UIAutomation.Engine3d.ext;

/// <summary>Reads off the screen what a script wants of the player: its dialog, its pointer, or its bubble.</summary>
public sealed class ScriptGuide(Container services)
{
    /// <summary>Followed by a pixel, and by what is there: a dialog's words, a widget's name, or a word from below.</summary>
    public const string Click = "click";

    public const string Ground = "ground";
    public const string Place = "place";
    public const string Map = "map";

    /// <summary>A dialog takes no click yet.</summary>
    public const string Listen = "listen";

    /// <summary>Nothing is asked, or what is asked cannot be done now.</summary>
    public const string Nothing = "nothing";

    private static World World => World.Current;

    public string FindWhatIsAsked()
    {
        if (Shown<CharacterDialogView>(ScreenType.CharacterDialog) is { } dialog)
            return Answer(dialog);
        if (Shown<TutorialClickHintView>(ScreenType.TutorialClickHint) is { ArrowTransform.GameObject.ActiveSelf: true } pointer
            && Follow(pointer) is { } advice)
        {
            return advice;
        }

        // A bubble counts its seconds in engine time, so under the pause popup it would never go. One with a title only says
        // what a place wants, and a click on it may well ask the place again. One behind a screen waits unseen.
        return Shown<TooltipView>(ScreenType.Tooltip) is
        { Title.Value.Length: 0, Desctiption.Value.Length: > 0, Group.Alpha: > 0 } bubble
            && !services.Resolve<UiService>().IsVisible(ScreenType.Pause)
            ? Say(bubble.LayoutGroup.ScreenRect.Center, bubble.Desctiption.Value)
            : Nothing;
    }

    private static string Say(Vector2 pixel, string what) => $"{StageGuide.Say(Click, Vector2.Round(pixel))} {what}";

    private T? Shown<T>(ScreenType screen) where T : BaseView =>
        services.Resolve<UiService>() is var ui && ui.IsVisible(screen) ? ui.GetLoadedBaseView<T>(screen) : null;

    /// <summary>Under a mask, only a click that the mask lets through ends the last message.</summary>
    private string Answer(CharacterDialogView dialog)
    {
        bool hasMore = dialog.MoreSign.ActiveSelf;
        if (dialog.ClickableArea.GameObject.ActiveSelf && !hasMore)
            return Listen;

        var allowed = Shown<TutorialScreenMaskView>(ScreenType.TutorialScreenMask)?.MaskedGraphicRaycaster.ClickableAreas
            .FirstOrDefault(area => area.Exists());
        return Say((hasMore ? null : allowed)?.ScreenRect.Center ?? dialog.SpeechBubbleTransform.ScreenRect.Center,
            dialog.MessageText.Value);
    }

    private string? Follow(TutorialClickHintView pointer)
    {
        var pixel = pointer.ArrowTransform.Position.XY;
        var target = pointer.Data.FollowTarget.OrNull();
        var met = World.Widgets.HitTest(pixel).OrNull();
        if (!pointer.Data.PositionInWorld)
        {
            // A popup in front of the widget must be answered first.
            bool isInReach = target.Exists() && met?.GetComponentInParent<UiLayout>() == target.GetComponentInParent<UiLayout>();
            return isInReach ? Say(pixel, target!.Name) : null;
        }

        if (World.Scenes.FindComponents<IslandMapView>().Count > 0)
            return services.Resolve<UiService>().IsAnyScreenOrPopupOpen() ? null : Say(pixel, Map);

        return new StageGuide(services).FindWayTo((target?.Position ?? default) + pointer.Data.Position).Split(' ') switch
        {
            [StageGuide.AtButton, var x, var y] => $"{Click} {x} {y} {Place}",
            [StageGuide.OnTheWay, var x, var y] => $"{Click} {x} {y} {Ground}",
            _ => null,
        };
    }
}
