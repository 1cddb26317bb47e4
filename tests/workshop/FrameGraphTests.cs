/*
 * Opens and closes the frame graph with F3 around ten frames, one of which a component slows down
 * on purpose. The world's Meter must be null before the graph is opened and after it is closed.
 */
using ORV.Workshop;
using SceneEngine.Window;

namespace ORV.Tests.Workshops;

/// <summary>What a developer sees of the frames at F3.</summary>
public sealed class FrameGraphTests
{
    [Fact]
    public void ItNamesWhoTookTheTimeAndCostsNothingWhenClosed()
    {
        using var world = new World(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot() });
        using var window = new GameWindow(world, new WindowSettings { Width = 640, Height = 360 });
        FrameGraph.Add(world);
        var dawdler = new GameObject("Sloth").AddComponent<Dawdler>();
        window.RunFrame(0.1f);
        Assert.Null(world.Meter);

        world.Input.PressKey(Key.F3);
        for (int frame = 0; frame < 10; frame++)
        {
            // Only the sixth frame sleeps for two seconds. Four quick ones follow, so the figures
            // must still name the culprit after the slow frame has passed.
            dawdler.Milliseconds = frame == 5 ? 2000 : 0;
            window.RunFrame(0.1f);
        }
        string figures = world.Scenes.FindComponents<FrameGraph>()[0].Figures.Value;
        // The figures double as the failure message.
        Assert.True(figures.Contains("Dawdler on 'Sloth'"), figures);

        world.Input.PressKey(Key.F3);
        window.RunFrame(0.1f);
        Assert.Null(world.Meter);
    }

    private sealed class Dawdler : Component
    {
        public int Milliseconds { get; set; }

        protected override void Update() => Thread.Sleep(Milliseconds);
    }
}
