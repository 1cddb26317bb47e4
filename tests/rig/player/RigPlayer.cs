/*
 * Carries out the steps of `Player` directly on the rig's `World`. A look goes from `Find` through
 * `Candidates`, which follows an element's names down the hierarchy, and ends in a `Sight`, or in
 * null if nothing fits. A touch or drag feeds `World.Input` and steps frames so that the game can
 * take it in. Waiting goes through `rig.PlayWhile`, and an obstacle is reported under the step
 * that `Step` last recorded.
 */
using UIAutomation.Engine3d;
using UIAutomation.Engine3d.ext;

namespace ORV.Tests;

/// <summary>
/// The player of a rig, who looks at the objects themselves, by the agent's rules, and waits by stepping frames.
/// </summary>
internal sealed class RigPlayer(Rig rig) : Player
{
    private const int PatienceInFrames = 60 * 60;

    /// <summary>A window that comes up by itself under the mouse is deaf for half a second.</summary>
    private const int FramesToRead = 32;

    private string _step = "";

    private World World => rig.World;

    public override IEnumerable<Sight> LookFor(params IEnumerable<Element> elements) => elements.Select(Find).OfType<Sight>();

    protected override IEnumerable<string> OpenScreens() =>
        ScreenTypeExtension.Values.Where(rig.Shows).Select(screen => $"{screen}");

    /// <summary>Figures may move on: a stage never stands still.</summary>
    protected override string? BusyWith() => rig.BusyWith ?? (World.Widgets.IsMoving ? "moving" : null);

    /// <summary>
    /// Empty if nothing is hit, which `Hindrance` takes for an obstacle.
    /// </summary>
    protected override string WidgetAt(Vector2 point) => World.Widgets.HitTest(point).OrNull()?.Transform.Path ?? "";

    protected override string AskGuide(params string[] question) => PlayersEye.Answer(question)!;

    protected override void LetWalk() => rig.Step(20);

    protected override void Touch(Vector2 point)
    {
        World.Input.Hover(point);
        rig.Step(World.PauseBefore(point));
        World.Input.Tap(point);
        rig.Step(2);
    }

    protected override void Touch(Element element, Sight sight)
    {
        // The finger rests here before the tap, and meanwhile the element may move, so it is
        // looked up again; if it is gone by then, the old centre is tapped.
        World.Input.Hover(sight.Centre);
        rig.Step(FramesToRead);
        Touch((Look(element) ?? sight).Centre);
    }

    /// <summary>It comes to rest before it is let go, so the map does not coast on.</summary>
    protected override void Drag(int right, int up)
    {
        const int frames = 8;
        var (start, way) = (World.ScreenSize / 2, new Vector2(right, up));
        World.Input.Press(Input.MouseFinger, start);
        for (int frame = 1; frame <= 2 * frames; frame++)
        {
            // The first 8 frames move and the other 8 hold still at the end: for 80 pixels to the
            // right, frame 1 is at 10, frame 8 at 80, and frame 16 still at 80.
            var place = start + way * Math.Min(frame, frames) / frames;
            World.Input.Hover(place);
            World.Input.Move(Input.MouseFinger, place);
            rig.Step();
        }
        World.Input.Release(Input.MouseFinger, start + way);
        rig.Step(2);
    }

    protected override void WaitWhile(Func<string?> findObstacle) => rig.PlayWhile(
        () => findObstacle() is { } obstacle ? $"Cannot {_step}. {obstacle}" : null, PatienceInFrames);

    protected override T Step<T>(string what, Func<T> act)
    {
        _step = what;
        return act();
    }

    /// <summary>
    /// `Index` counts only what passes the filters: of three with the right name, the first of them
    /// hidden, index 1 is the third.
    /// </summary>
    private Sight? Find(Element element) => Candidates(element)
        .Where(found => found.IsDisplayed() && HoldsContent(found.GetGo(), element))
        .Select(SightOf)
        .Where(sight => element.Words is null || sight.Text.Contains(element.Words))
        .ElementAtOrDefault(element.Index);

    private IEnumerable<SceneElement> Candidates(Element element)
    {
        var found = element.IsWidget
            ? World.Widgets.Canvases.Where(canvas => canvas.IsRoot).Select(canvas => canvas.Transform)
            : World.Scenes.Roots().Select(root => root.Transform);
        found = found.SelectMany(root => Named(root, element.Names[0]));
        // Each further name is sought below the last match, not at the match itself. Where matches
        // nest, one object is reached through both, and without `Distinct` it would count twice
        // towards `Index`.
        foreach (string name in element.Names.Skip(1))
            found = found.SelectMany(parent => parent.Children.ToArray()).SelectMany(child => Named(child, name)).Distinct();

        return found.Select(place => Describe(place.GameObject, element));
    }

    private static bool HoldsContent(GameObject go, Element element) => element.Content is not { } name
        || go.Transform.Children.ToArray().SelectMany(child => Named(child, name))
            .Any(inner => Describe(inner.GameObject, element).IsDisplayed());

    /// <summary>
    /// The centre is rounded to whole pixels because `WaitFor` compares centres for equality: a
    /// drift from 100.2 to 100.4 counts as standing still.
    /// </summary>
    private static Sight SightOf(SceneElement found) => new(
        found.GetInstanceEngineId(), found.GetGo().Name, (found as UiObjectImpl)?.GetText() ?? "",
        Vector2.Round(found.GetScreenCoordinatesForCenterPosition()), found.IsEnabled());

    private static SceneElement Describe(GameObject go, Element element) => element.IsWidget
        ? new UiObjectImpl(go, go.Name, go.Name)
        : new PhysicalObjectImpl(go, go.Name, go.Name, AutomationHelper.GetRenderingCamera(go.Layer));

    /// <summary>The active objects of that name at and below a place, parents first.</summary>
    private static List<Transform> Named(Transform top, string name)
    {
        List<Transform> found = [];
        Visit(top);
        return found;

        void Visit(Transform place)
        {
            // Nothing below an inactive object is active in the hierarchy, so the whole branch is
            // skipped.
            if (!place.GameObject.ActiveInHierarchy)
                return;
            if (StringUtils.CleanName(place.Name) == name)
                found.Add(place);
            foreach (var child in place.Children)
                Visit(child);
        }
    }
}
