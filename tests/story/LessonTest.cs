namespace ORV.Tests.Story;

/// <summary>The veteran as a pupil who lacks one lesson, and what must hold of every lesson.</summary>
public abstract class LessonTest : IDisposable
{
    private string _lesson = "";

    protected Rig Rig { get; } = new(new RigSettings { Lessons = true });

    protected UiService Ui => Rig.Get<UiService>();

    protected CharacterModel Character => Rig.Models.Get<CharacterModel>();

    public void Dispose()
    {
        Rig.Dispose();
        GC.SuppressFinalize(this);
    }

    protected Rig Lacks(string lesson) => Rig.KeepsThePeace().HasNotHad(_lesson = lesson);

    /// <summary>Obeys to the end. Each expected step is a widget's name or some of a dialog's words.</summary>
    protected void Learns(string[] expected, Action? whenLeftAlone = null)
    {
        var steps = Rig.TakesLesson(whenLeftAlone, Inspect);
        Rig.Settle();

        Assert.True(
            steps.Count == expected.Length && steps.Zip(expected).All(step => step.First.Contains(step.Second)),
            $"The lesson went: {string.Join(" / ", steps)}");
        Assert.Equal([_lesson], Rig.FinishedLessons());
        Assert.True(Rig.Get<TutorialService>().IsActiveOrCompleted(_lesson));
        Assert.Null(Rig.World.Scenes.Find(_lesson));
        Assert.True(Rig.Get<FlowService>().GetReference("PlayerControls")?.ActiveSelf ?? true);
    }

    /// <summary>
    /// What is pointed at is on the screen, and neither the speaker nor the words lie over it, nor the hand over the player.
    /// </summary>
    protected void Inspect(string step)
    {
        if (!Ui.IsVisible(ScreenType.TutorialClickHint))
            return;

        var pointer = Ui.GetLoadedBaseView<TutorialClickHintView>(ScreenType.TutorialClickHint)!;
        var point = pointer.ArrowTransform.Position.XY;
        Assert.True(new Rect(Vector2.Zero, Rig.World.ScreenSize).Contains(point), $"The pointer is off the screen at: {step}");
        if (!Ui.IsVisible(ScreenType.CharacterDialog))
            return;

        var dialog = Ui.GetLoadedBaseView<CharacterDialogView>(ScreenType.CharacterDialog)!;
        Assert.False(dialog.SpeechBubbleTransform.ScreenRect.Contains(point), $"The words lie over the pointer at: {step}");
        Assert.False(dialog.CharacterImage.RectTransform.ScreenRect.Contains(point), $"The speaker hides the pointer at: {step}");
        if (!pointer.Data.PositionInWorld || Rig.World.Rendering.MainCamera is not { IsOrthographic: false } camera)
            return;

        var hand = pointer.PointerClickHint;
        var palm = hand.TransformPoint(new Vector3(0, -hand.Height / 2, 0)).XY;
        var feet = Rig.Castaway().Transform.Position;
        var (low, high) = (camera.WorldToScreenPoint(feet).XY, camera.WorldToScreenPoint(feet + Vector3.UnitY).XY);
        float distance = Maths.DistanceToLine(palm, low, high);
        Assert.True(distance > hand.Height * hand.WorldScale.X / 2, $"The hand lies on the player at: {step}");
    }
}
