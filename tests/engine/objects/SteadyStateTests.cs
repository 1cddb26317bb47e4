/*
 * Guards against garbage in the frame loop: once a busy world has warmed up, its frames may
 * allocate nothing on the thread that runs them. The test fills a world with moving objects,
 * waiting routines, animated characters and widgets, lets Run go through some frames and then
 * measures many more. The last checks prove that work was really done.
 */
namespace SceneEngine.Tests;

public sealed class SteadyStateTests
{
    [Fact]
    public void ABusyFrameAllocatesNothing()
    {
        using var world = new World(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot() });
        var busy = Enumerable.Range(0, 5000).Select(_ => new GameObject().AddComponent<Busy>()).ToList();
        busy.Take(500).ToList().ForEach(host => host.StartRoutine(WaitForEver()));
        var hands = Enumerable.Range(0, 50).Select(place => AddCharacter(world, place)).ToList();
        AddWidgets(world, 1000);
        // The warm-up lets buffers grow and code run for the first time, neither of which should
        // count below.
        Run(world, frames: 30);
        var handBefore = hands[0].LocalPosition;

        long before = GC.GetAllocatedBytesForCurrentThread();
        Run(world, frames: 250);
        // The sum is taken before the assertions, since these may allocate themselves.
        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;

        Assert.Equal(0, allocated);
        // The 30 frames of the warm-up and the 250 measured ones.
        Assert.Equal(280, busy[^1].Frames);
        Assert.NotEqual(handBefore, hands[0].LocalPosition);
    }

    private static void Run(World world, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            world.Step(1 / 60f);
            // The ray moves on by 1 in each frame, so that a query among moving colliders is
            // measured too.
            world.Physics.Raycast(new Ray(new Vector3(i, 100, 0), Vector3.Down), out _);
        }
    }

    private static IEnumerator<Wait> WaitForEver()
    {
        while (true)
        {
            // The two kinds of wait take turns, so both are covered.
            yield return Wait.Seconds(0.1f);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>It walks inside its neighbours' triggers; the machete in its hand makes the engine work out its pose.</summary>
    private static Transform AddCharacter(World world, int place)
    {
        var character = world.Resources.Require<GameObject>("templates/showcase/castaway").Instantiate();
        character.Transform.Position = new Vector3(place, 0, 0);
        character.AddComponent(new SphereCollider { IsTrigger = true, Radius = 2 });
        character.AddComponent<Busy>();
        // If the template lost parts, the test would go on passing while measuring less; this
        // count prevents that.
        Assert.Equal(5, character.GetComponentsInChildren<SkinnedRenderer>().Count);
        return character.GetComponentInChildren<BoneSocket>()!.Transform;
    }

    private static void AddWidgets(World world, int count)
    {
        var canvas = GameObject.Create<RectTransform>("Canvas");
        canvas.AddComponent<Canvas>();
        canvas.AddComponent<GridLayout>();
        // The canvas counts as well, and the last template may take the total above the count.
        while (canvas.SelfAndDescendants().Count() < count)
            world.Resources.Require<GameObject>("templates/kit/currency_pill").Instantiate(canvas.Transform);
    }

    private sealed class Busy : Component
    {
        public int Frames { get; private set; }

        protected override void Update()
        {
            Frames++;
            Transform.Translate(new Vector3(0, 0, 0.01f));
        }
    }
}
