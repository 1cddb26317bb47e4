/*
 * Sets up a configured game with two buttons at known places on the HUD, and offers derived tests
 * the means to point a tutorial at them. Clicks collects the names in the order in which the
 * buttons were reached. Point opens the mask first and then the hint, both with the same data.
 */
namespace ORV.Tests.Screens;

/// <summary>A game with two buttons on its HUD that count their clicks, for tutorials to point at.</summary>
public abstract class TutorialScreen : IDisposable
{
    /// <summary>
    /// The game comes from a property initializer, which runs before this body, so the HUD layer
    /// that AddButton looks up is already there.
    /// </summary>
    protected TutorialScreen()
    {
        Target = AddButton("target", new Vector2(400, 600));
        Other = AddButton("other", new Vector2(1400, 600));
    }

    protected TestGame Game { get; } = new TestGame().LoadConfiguration();

    /// <summary>200 by 100, with its pivot at its bottom left.</summary>
    protected RectTransform Target { get; }

    protected RectTransform Other { get; }

    protected List<string> Clicks { get; } = [];

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected (TutorialScreenMaskView Mask, TutorialClickHintView Hint) Point(TutorialClickHintView.ScreenData data) =>
        (Game.Open<TutorialScreenMaskView>(ScreenType.TutorialScreenMask, data),
            Game.Open<TutorialClickHintView>(ScreenType.TutorialClickHint, data));

    protected TutorialScreenMaskView RestrictToTarget() =>
        Point(new() { FollowTarget = Target, IsRestrictingInteraction = true }).Mask;

    private RectTransform AddButton(string name, Vector2 corner)
    {
        // Anchored at the corner (0, 0), so the offset is the button's lower left corner in screen
        // pixels.
        var widget = RectTransform.Create(name, GameObject.Find("HudLayer")!.Transform);
        (widget.Anchor, widget.Size, widget.Offset) = (Anchor.At(0, 0), new Vector2(200, 100), corner);
        widget.GameObject.AddComponent<Image>();
        widget.GameObject.AddComponent<Button>().OnClick.AddListener(() => Clicks.Add(name));
        return widget;
    }
}
