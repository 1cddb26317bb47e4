/*
 * Checks how the asset provider keeps track of who holds which resource, and how scenes are loaded
 * and unloaded. Loads and unloads are routines that move on only when a test calls Step, so a test
 * can act while one is still pending. Found assets are collected in a list, and the provider's own
 * printed report shows who still holds what.
 */
using Com.Quillmoor.Core.AssetProviderService;

namespace Modules.Tests;

public sealed class AssetProviderTests : WorldTest
{
    private readonly AssetProviderService _provider = new();
    private readonly List<TextAsset?> _answers = [];

    /// <summary>
    /// Resources are asked for without their last extension, so a.b.txt is known as a.b.
    /// </summary>
    public AssetProviderTests() => StartWith(
        ("notes/a.b.txt", "first"), ("notes/c.txt", "second"),
        ("scenes/One.xml", "<scene />"), ("scenes/Two.xml", "<scene />"), ("scenes/Three.xml", "<scene />"));

    [Fact]
    public void AResourceIsSharedAndGoesWithItsLastHolder()
    {
        Load("A");
        Load("B");
        // The second load by A brings another answer but no second hold, so a single unload by A
        // is enough later.
        Load("A");
        Step(2);
        var note = Assert.Single(_answers.Distinct());
        Assert.Equal((3, "first"), (_answers.Count, note!.Text));
        Assert.Equal(["Loaded Resources:", "   notes/a.b (A, B)"], Report());

        Run(_provider.UnloadResourceAsync("A", note));
        // Releasing under a name that holds nothing leaves the resource with B.
        _provider.UnloadResourceNow("stranger", note);
        // The resource is still loaded, so this load finishes without a step.
        Assert.True(Load("B").IsDone);
        Assert.Equal(["Loaded Resources:", "   notes/a.b (B)"], Report());

        _provider.UnloadResourceNow("B", note);
        Assert.Empty(Report());
    }

    [Fact]
    public void APathThatIsBeingUnloadedCanBeNeitherLoadedNorReleased()
    {
        var note = _provider.GetResource<TextAsset>("A", "notes/a.b");
        Run(_provider.UnloadResourceAsync("A", note));

        // The unload has started but not finished, so this load is given up with a warning and
        // never answers.
        Load("B");
        Run(_provider.UnloadResourceAsync("A", note));
        Step(2);

        Assert.Equal(["Aborting pending resource load", "Resource is already about to be unloaded"], Warnings);
        Assert.Empty(_answers);
        Assert.Empty(Report());
    }

    [Fact]
    public void ALoadThatIsStoppedDoesNotBlockLaterOnes()
    {
        // Stopped while pending; the load by B for the same path must still get its answer.
        Load("A").Stop();
        Load("B");
        Step(2);

        Assert.Single(_answers);
    }

    [Fact]
    public void AMissingResourceEndsTheLoadWithoutAnAnswer()
    {
        var load = Load("A", "notes/none");
        Step();

        // The callback is not called for a missing resource, so only the finished routine shows
        // that the load is over.
        Assert.True(load.IsDone);
        Assert.Empty(_answers);
        Assert.Empty(Report());
    }

    [Fact]
    public void AFolderIsTrackedAsAWhole()
    {
        EngineObject[]? all = null;
        Run(_provider.LoadAllResourcesAsync("A", "notes/", found => all = found));
        Step();
        Assert.Equal(["a.b", "c"], all!.Select(asset => asset.Name));

        // The folder is held as one unit, so a single asset from it is unknown to the provider.
        // Only the whole array releases it.
        Run(_provider.UnloadResourceAsync("A", all![0]));
        Run(_provider.UnloadAllResourcesAsync("A", all));
        Step();
        Assert.Equal(["Resource is unknown to assetprovider"], Warnings);
        Assert.Empty(Report());
    }

    [Fact]
    public void AMissingSceneFailsTheLoad()
    {
        var load = Run(_provider.LoadSceneAsync("Nowhere", _ => Assert.Fail("There is no such scene.")));
        Step();

        // The error ends up on the routine and is logged once as well, so the log has to be
        // emptied too.
        Assert.Equal("Scene Nowhere is invalid!", load.Error?.Message);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void ScenesAreUnloadedNewestFirstExceptThoseToKeep()
    {
        foreach (string name in new[] { "One", "Two", "Three" })
            Run(_provider.LoadSceneAsync(name));
        Step();

        Run(_provider.UnloadAllScenesExcluding("Two"));
        // The newest scene is already gone before any step, while One follows only after the next
        // steps.
        Assert.Equal(["One", "Two"], World.Scenes.Loaded.Select(scene => scene.Name));
        Step(2);
        Assert.Equal(["Two"], World.Scenes.Loaded.Select(scene => scene.Name));
    }

    private static Routine Run(IEnumerator<Wait> steps) => World.Routines.Start(steps);

    private Routine Load(string loader, string path = "notes/a.b") =>
        Run(_provider.LoadResourceAsync<TextAsset>(loader, path, _answers.Add));

    private List<string> Report()
    {
        // Remembers how many lines were logged before, then skips those and the first line of the
        // printout. With nothing loaded the result is empty.
        int heading = Lines.Count;
        _provider.PrintAllLoadedAssetsToConsole();
        return [.. Lines.Skip(heading + 1).Select(line => line.Message)];
    }
}
