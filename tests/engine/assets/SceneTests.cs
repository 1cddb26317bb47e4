/*
 * Tests how scenes load and unload by name, and in what order their callers hear of it. The
 * constructor ships three small scene files; each test asks World.Scenes for some of them and
 * calls Step, after which the diary, the load's Result and the logged errors are checked.
 */
namespace SceneEngine.Tests;

public sealed class SceneTests : EngineTest
{
    public SceneTests() => Ship(
        ("scenes/Beach.xml", """
            <scene>
              <object name="root"><Probe/>
                <object name="asleep" active="false"><Probe/></object>
              </object>
              <object name="other"/>
            </scene>
            """),
        ("scenes/ui/Hud.xml", "<scene/>"),
        ("scenes/Broken.xml", "<scene>\n<object>\n</scene>"));

    [Fact]
    public void ASceneIsEnabledThenInjectedByItsCallerThenStarted()
    {
        var load = World.Scenes.Load("Beach");
        // The callback runs after enabling and before the start. Injection reaches the inactive
        // child too, whose diary holds nothing else.
        load.WhenDone(() => new Container().InjectHierarchy(load.Result!.Roots[0]));
        Step();

        var probes = load.Result!.Roots[0].GetComponentsInChildren<Probe>(includeInactive: true);
        Assert.Equal(["root created", "root enabled", "root injected", "root started", "root late"], probes[0].Diary);
        Assert.Equal(["asleep injected"], probes[1].Diary);
    }

    [Fact]
    public void LoadsReportInOrderAndAMissingOrBrokenSceneReportsToo()
    {
        foreach (string name in (string[])["Beach", "Nowhere", "Broken", "Hud"])
        {
            var load = World.Scenes.Load(name);
            load.WhenDone(() => Diary.Add($"{name} {(load.Failed ? "failed" : "came")}"));
        }
        Step();
        AssertDiary("Beach came, Nowhere failed, Broken failed, Hud came");
        // A missing scene shows only in Failed; just the broken one logs an error.
        Assert.StartsWith("scenes/Broken.xml:3:", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void UnloadingHidesTheSceneAtOnceAndSparesRootsThatMovedOut()
    {
        World.Scenes.Load("Hud");
        var load = World.Scenes.Load("Beach");
        Step();
        var (root, other) = (load.Result!.Roots[0], load.Result.Roots[1]);
        var newcomer = new GameObject();
        // Below a parent outside Beach, this former root no longer belongs to that scene, so the
        // unload must pass it by.
        other.Transform.SetParent(newcomer.Transform);

        World.Scenes.Unload("Beach");
        Assert.Null(World.Scenes.Find("Beach"));
        Step();

        Assert.False(root.Exists());
        Assert.True(other.ActiveInHierarchy);
        Assert.Equal("Hud", other.Scene?.Name);
    }

    [Fact]
    public void AnUnloadAskedDuringTheLoadTakesEffectAfterItsReport()
    {
        var load = World.Scenes.Load("Beach");
        load.WhenDone(() => Diary.Add($"came with {load.Result!.Roots.Count} roots"));
        // The unload is asked while the load is pending. It must neither cancel the load nor
        // overtake its report, which still counts both roots.
        World.Scenes.Unload("Beach").WhenDone(() => Diary.Add("gone"));
        Step();
        AssertDiary("came with 2 roots, gone");
        Assert.Empty(World.Scenes.Roots());
    }
}
