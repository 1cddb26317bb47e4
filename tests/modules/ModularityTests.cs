/*
 * Checks the life of modules in Modularity: installing with dependencies, verifying, receiving
 * engine events, uninstalling and tearing down. Small modules derived from Probe write what
 * happens to them into the static list Calls, and the tests compare that list in exact order.
 * Events reach modules only after Initialize, so tests of events install first, initialize, clear
 * the list and then drive the world. Wrong use is checked through the message of the exception.
 */
using Com.QuillMoor.Core.Engine.Module;
using Com.QuillMoor.Core.Engine.Module.Api;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Application;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Game;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Scene;
using Com.QuillMoor.Core.Engine.Module.Data;
using Com.QuillMoor.Core.Engine.Module.SceneEventDispatcher;
using Package.Engine;

namespace Modules.Tests;

public sealed class ModularityTests : WorldTest
{
    /// <summary>
    /// Static because Modularity creates modules from their type alone, which leaves no way to hand
    /// them a list. The constructor has to clear it, since it outlives each test.
    /// </summary>
    private static readonly List<string> Calls = [];

    public ModularityTests()
    {
        Calls.Clear();
        // The line break after the first version must not end up in the parsed version. The second
        // text has another name in front, which AModuleOfAnotherGenerationInstallsWithAWarning
        // needs.
        StartWith(("version.txt", "Battleship-1.2.3\n"), ("old.txt", "Arkanoid-0.1.0"));
    }

    /// <summary>
    /// Read anew on each use, because TearDown puts a different object behind Instance.
    /// </summary>
    private static Modularity Modules => Modularity.Instance;

    [Fact]
    public void DependenciesAreInstalledOnceBeforeAnythingIsVerified()
    {
        // Bottom is asked for by both Top and Middle, yet may appear only once. No module may be
        // verified before the last one is installed.
        Modules.Install<Top>();
        Modules.OnReady += () => Calls.Add("ready");
        Modules.Initialize();

        Assert.Equal(
            ["Top installed", "Middle installed", "Bottom installed",
             "Top verified", "Middle verified", "Bottom verified", "ready"],
            Calls);
        Assert.Equal("Battleship-1.2.3", Modules.Get<Bottom>().Version!.ToString());
    }

    [Fact]
    public void EventsArriveFromInitialisationOnInTheOrderOfInstallation()
    {
        Modules.Install<Bottom>();
        Modules.Install<Middle>();
        // Pausing before Initialize must go unheard. It also makes the later SetPaused(false) a
        // real change that raises an event.
        World.Application.SetPaused(true);
        Modules.Initialize();
        Assert.DoesNotContain(Calls, call => call.Contains("paused"));

        Calls.Clear();
        World.Application.SetPaused(false);
        Assert.Equal(["Bottom paused False", "Middle paused False"], Calls);
    }

    [Fact]
    public void ADispatcherLivesAsLongAsAModuleNeedsIt()
    {
        Modules.Install<Bottom>();
        Modules.Install<Middle>();
        Modules.Uninstall<Bottom>();
        // The step lets the removal of components take effect before they are counted.
        Step();
        // Both modules handle the pause event but share one dispatcher, which has to survive while
        // Middle still needs it.
        Assert.IsType<SceneApplicationDispatcher>(Assert.Single(Modularity.ModularityGO!.GetComponents<ISceneDispatcher>()));

        Modules.Uninstall<Middle>();
        Step();
        Assert.Empty(Modularity.ModularityGO.GetComponents<ISceneDispatcher>());
    }

    [Fact]
    public void AModuleReplacedWithinAFrameHearsEachEventOnce()
    {
        Modules.Install<Ticking>();
        Modules.Initialize();
        // No step lies between removing and installing, so whatever the first module used may
        // still be there. If both were served, each event would appear twice per step.
        Modules.Uninstall<Ticking>();
        Modules.Install<Ticking>();
        Calls.Clear();

        Step(2);

        Assert.Equal(["fixed", "update", "late", "fixed", "update", "late"], Calls);
    }

    [Fact]
    public void InstallingAClassAgainKeepsTheFirstObject()
    {
        var first = Modules.Install<Bottom>();

        Assert.Same(first, Modules.Install(new Bottom()));
        // The second Install call is noted as well, although Get and the return value stay with
        // the first object. The note holds only the class name, so it does not tell which object
        // was called.
        Assert.Equal(["Bottom installed", "Bottom installed"], Calls);
    }

    [Fact]
    public void MisuseThrowsWithTheNamesInvolved()
    {
        Assert.Equal("No module installed.", Refusal(Modules.Initialize));
        Assert.Equal("The type System.Object is not an IModule.", Refusal(() => Modules.Install(typeof(object))));
        Assert.Equal("The module version file (nowhere) was not found", Refusal(() => Modules.Install<Lost>()));
        Assert.Equal($"No Module of type {typeof(Top).FullName} was found.", Refusal(() => Modules.Uninstall<Top>()));
        // Bottom derives from Probe, so asking for Probe shows that a base class does not find an
        // installed module.
        Modules.Install<Bottom>();
        Assert.Equal($"No module of this {typeof(Probe).FullName} type installed.", Refusal(() => Modules.Get<Probe>()));
        Assert.False(Modules.IsReady);
    }

    [Fact]
    public void AModuleOfAnotherGenerationInstallsWithAWarning()
    {
        Modules.Install<Old>();

        // A different name in the version only warns, while a missing version file throws.
        Assert.EndsWith(": Arkanoid instead of Battleship.", Assert.Single(Warnings));
        Assert.Equal(["Old installed"], Calls);
    }

    [Fact]
    public void AModuleHearsHowACameraDrawsUntilItIsUninstalled()
    {
        Modules.Install<Drawing>();
        Modules.Initialize();
        var camera = new GameObject("Eye").AddComponent(new Camera { Target = new Texture(2, 2) });
        camera.Transform.Position = new(0, 0, -5);
        Calls.Clear();

        camera.Render();
        // Two steps of zero seconds follow the drawing, so an event that they repeated would show
        // up in the list too.
        World.Step(0);
        World.Step(0);

        Assert.Equal(["cull", "visible", "will", "pre", "object", "post", "image", "invisible"], Calls);
        Modules.Uninstall<Drawing>();
        Calls.Clear();
        camera.Render();
        Assert.Empty(Calls);
    }

    [Fact]
    public void TearDownReachesEveryModuleAndMakesRoomForAnEmptySystem()
    {
        // The old object is held here, because Modules returns a new, empty system after TearDown.
        var old = Modules;
        old.Install<Middle>();
        old.Initialize();
        Calls.Clear();

        old.TearDown();

        // Bottom was installed only as a dependency of Middle and still has to hear the end.
        Assert.Equal(["Middle uninstalled", "Bottom uninstalled"], Calls);
        Assert.False(old.IsReady);
        Assert.False(GameObject.Find(Modularity.ObjectName).Exists());
        Assert.Empty(Modules.Configurator.ModuleGetter.GetAll<IModule>());
    }

    /// <summary>
    /// A version reads name-number.number.number. The first three texts break that shape, so the
    /// whole version is blamed; the others have the right shape and one bad part. The name is
    /// matched with its case, and a number does not pass for a name.
    /// </summary>
    [Theory]
    [InlineData("Battleship", "The module version")]
    [InlineData("Battleship-1-2.3", "The module version")]
    [InlineData("Battleship-1.2", "The module version")]
    [InlineData("battleship-1.2.3", "The \"Modularity\" part of the module version")]
    [InlineData("1-1.2.3", "The \"Modularity\" part of the module version")]
    [InlineData("Battleship-1.x.3", "The \"Minor\" part of the module version")]
    public void ABadVersionTextIsRefused(string text, string what) =>
        Assert.Equal($"{what} can not be parse : In file f.", Refusal(() => _ = new ModuleVersion(text, "f")));

    /// <summary>
    /// Assert.Throws accepts exactly ModularityException, so a derived or other exception fails the
    /// test.
    /// </summary>
    private static string Refusal(Action action) => Assert.Throws<ModularityException>(action).Message;

    /// <summary>
    /// Notes each call with the class name of the actual module. The default "version" leads to
    /// version.txt, so a subclass passes a name only when it wants another file or none.
    /// </summary>
    private abstract class Probe(string versionFile = "version") : AbsModule(versionFile), IApplicationPauseHandler
    {
        public override void Install() => Note("installed");

        public override void VerifyDependencies(IModuleGetter moduleList) => Note("verified");

        public override void Uninstall() => Note("uninstalled");

        public void OnApplicationPause(bool pauseStatus) => Note($"paused {pauseStatus}");

        private void Note(string what) => Calls.Add($"{GetType().Name} {what}");
    }

    private sealed class Top : Probe
    {
        /// <summary>
        /// Bottom is listed although Middle brings it in as well, which creates the double request
        /// that the installation test needs.
        /// </summary>
        public Top() => dependencyTypes = [typeof(Middle), typeof(Bottom)];
    }

    private sealed class Middle : Probe
    {
        public Middle() => dependencyTypes = [typeof(Bottom)];
    }

    private sealed class Bottom : Probe;

    private sealed class Old() : Probe("old");

    /// <summary>
    /// StartWith provides no text of this name, so installing the module has to fail.
    /// </summary>
    private sealed class Lost() : Probe("nowhere");

    /// <summary>
    /// Notes bare event names without the class. Installing still adds the notes of Probe, so the
    /// test clears the list before drawing.
    /// </summary>
    private sealed class Drawing : Probe, ISceneSceneCycle
    {
        public void OnPreCull() => Calls.Add("cull");

        public void OnBecameVisible() => Calls.Add("visible");

        public void OnWillRenderObject() => Calls.Add("will");

        public void OnPreRender() => Calls.Add("pre");

        public void OnRenderObject() => Calls.Add("object");

        public void OnPostRender() => Calls.Add("post");

        public void OnRenderImage(Texture src, Texture dest) => Calls.Add("image");

        public void OnBecameInvisible() => Calls.Add("invisible");
    }

    private sealed class Ticking : Probe, ISceneFixedUpdateHandler, ISceneGameCycle
    {
        public void FixedUpdate() => Calls.Add("fixed");

        public void Update() => Calls.Add("update");

        public void LateUpdate() => Calls.Add("late");
    }
}
