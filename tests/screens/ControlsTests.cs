/*
 * Drives the surface under the UI and the model placement tool by simulated fingers, with a new
 * game for each test. The surface tests call ShowSurface first, which subscribes only once the
 * surface is visible, and then read the pointer messages from _heard or from a recording. Inputs
 * are followed by steps, which give the game frames to handle them.
 */
using ORV.Msgs.Ui;

namespace ORV.Tests.Screens;

/// <summary>The surface under all UI, and the developers' tool for placing models.</summary>
public sealed class ControlsTests : IDisposable
{
    private static readonly Vector2 Spot = new(400, 300);

    private readonly TestGame _game = new TestGame().LoadConfiguration();
    private readonly List<string> _heard = [];

    private Input Input => _game.World.Input;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ADragIsNoClickButTheNextTapIs()
    {
        ShowSurface();
        Input.Press(0, Spot);
        _game.Step();
        Input.Move(0, Spot * 2);
        _game.Step();
        Input.Release(0, Spot * 2);
        _game.Step();
        Input.Tap(Spot, finger: 1);
        _game.Step(2);

        // Finger 0 ends with Up but no Click, as it has dragged. Only X is written down: 400 for
        // Spot, 800 for its double.
        Assert.Equal("0 Down 400, 0 Drag 800, 0 Up 800, 1 Down 400, 1 Up 400, 1 Click 400", string.Join(", ", _heard));
    }

    [Fact]
    public void EachFingerKeepsItsOneMessage()
    {
        ShowSurface();
        var messages = _game.Record<UiPointerEvent>();
        foreach (int finger in (int[])[0, 1, 0, 1])
        {
            Input.Tap(Spot, finger);
            _game.Step(2);
        }

        // Four taps of Down, Up and Click make 12 messages, but compared by reference there are
        // just 2 objects, one per finger. A listener that keeps a message will therefore see it
        // change.
        Assert.Equal((12, 2), (messages.Count, messages.Distinct(ReferenceEqualityComparer.Instance).Count()));
    }

    [Fact]
    public void TheChosenModelReplacesTheLastWhereThePlayerStands()
    {
        var template = _game.World.Resources.Require<GameObject>("templates/debug/model_placement");
        var tool = _game.Get<InstantiationService>().InstantiatePrefab(template).RequireComponent<ModelPlacementHudView>();
        _game.StepUntil(() => tool.Dropdown.Options.Count > 0);
        Assert.Equal(Vector3.Zero, Placed().Position);

        // Made after the first check, so that the same tool is seen without a player, placing at
        // zero, and then with one.
        var player = new GameObject("Jack(Clone)").Transform;
        player.Position = new Vector3(3, 0, 7);
        tool.Dropdown.Value = 2;
        _game.Click(tool.Rotate);
        _game.Click(tool.Rotate);

        Assert.Equal(($"{tool.Dropdown.SelectedOption}(Clone)", player.Position), (Placed().Name, Placed().Position));
        // Two clicks turn the model by ten degrees in all, so the X of its forward direction is
        // sin 10°, about 0.174.
        Assert.Equal(MathF.Sin(10 * Maths.DegreesToRadians), Placed().Forward.X, 0.001f);

        // Searches anew at each call, since a choice replaces the model. Single throws unless
        // exactly one is there, which also proves that the last one went.
        Transform Placed() => _game.World.Scenes.FindComponents<ModelRenderer>().Single().Transform;
    }

    private void ShowSurface()
    {
        var ui = _game.Get<UiService>();
        ui.Show(ScreenType.PlayerControls);
        _game.StepUntil(() => ui.IsVisible(ScreenType.PlayerControls));
        _game.Step();
        // The values are turned into text at once because the message object is used again for the
        // finger's next event.
        _game.Broker.Sub<UiPointerEvent>(pointer => _heard.Add($"{pointer.TouchId} {pointer.Type} {pointer.Position.X}"));
    }
}
