/*
 * Checks what happens to loaded assets when their files change, and what is left after
 * World.Clear. Save writes or deletes a file and has the resources take up the change, while Write
 * alone only touches the disk. Tests load a template before and after, and compare which objects
 * are new and which are still the same.
 */
namespace SceneEngine.Tests;

/// <summary>Files that change while the world runs, and a world that is cleared for something else.</summary>
public sealed class SavedFileTests : EngineTest
{
    private const string Hut = "<object name=\"Hut\"><object use=\"props/door\" /></object>";

    [Fact]
    public void WhatRefersToASavedFileIsReadAnewAndTheLivingKeepWhatTheyHave()
    {
        Ship(("props/hut.xml", Hut), ("props/door.xml", "<object name=\"Old\" />"), ("props/tree.xml", "<object />"));
        var (hut, tree) = (Load("props/hut"), Load("props/tree"));
        var living = hut.Instantiate();

        Save("props/door.xml", "<object name=\"New\" />");

        // The hut's own file has not changed, but it uses the door, so it must be read again. The
        // copy made earlier keeps its old door, and the tree, which has no link to the door, stays
        // the same object.
        Assert.NotNull(Load("props/hut").Transform.Find("New"));
        Assert.NotNull(living.Transform.Find("Old"));
        Assert.Same(tree, Load("props/tree"));
    }

    [Fact]
    public void AFileThatWasMissedCanBeAddedAndOneThatIsRemovedIsGone()
    {
        Ship(("props/hut.xml", "<object><MeshRenderer Material=\"paint/red\" /></object>"));
        Load("props/hut");
        Assert.Single(TakeErrors());

        Save("paint/red.xml", "<Material />");
        Assert.Equal("red", Load("props/hut").RequireComponent<MeshRenderer>().Material!.Name);

        // Once the file is gone, loading the hut must log the missing material again, although it
        // was found in between.
        Save("paint/red.xml", null);
        Assert.Null(World.Resources.Load<Material>("paint/red"));
        Load("props/hut");
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void ABrokenFileIsToldByItsLineAndChangesNothing()
    {
        Ship(("props/door.xml", "<object name=\"Old\" />"));
        var door = Load("props/door");

        // Write is used without Save, so the fault is found by checking the file while the loaded
        // door stays in use.
        string file = Write("props/door.xml", "<object>\n<Dor />\n</object>");

        Assert.Equal("props/door.xml:2: There is no Component 'Dor'.", $"{Assert.Single(World.Resources.FindProblems(file))}");
        Assert.Same(door, Load("props/door"));
    }

    [Fact]
    public void AClearedWorldKeepsItsAssetsAndWhatSurvivesARestart()
    {
        Ship(("props/door.xml", "<object />"), ("scenes/Yard.xml", "<scene><object name=\"Gate\" /></scene>"));
        var door = Load("props/door");
        var (lost, kept) = (NewProbe("lost"), NewProbe("kept"));
        // Only this probe is marked to outlive the clearing; the other is there to be destroyed.
        kept.GameObject.AddComponent<SurvivesRestart>();
        kept.GameObject.MakePersistent();
        World.Routines.Start(Write("lost"));
        kept.StartRoutine(Write("kept"));
        World.Scenes.Load("Yard");
        World.Post(() => Diary.Add("a late answer"));
        World.Clock.SetFactor("pause", 0);
        Diary.Clear();

        World.Clear();
        // The callbacks have run by the time Clear returns, before any further frame, and the
        // surviving probe has none.
        AssertDiary("lost disabled, lost destroyed");
        Step();

        Assert.True(kept.Exists());
        Assert.Empty(World.Scenes.Loaded);
        Assert.Equal(1, World.Clock.TimeScale);
        Assert.Same(door, Load("props/door"));
        // The bare word can only come from the routine, as the probe's own entries have a second
        // word, such as "kept update".
        Assert.Contains("kept", Diary);
        Assert.DoesNotContain("lost", Diary);
        Assert.DoesNotContain("a late answer", Diary);

        // Within this test the name means this routine, not the file helper below. Its word is
        // written only after a frame has passed, so Clear comes in between.
        IEnumerator<Wait> Write(string word)
        {
            yield return Wait.NextFrame;
            Diary.Add(word);
        }
    }

    private GameObject Load(string path) => World.Resources.Require<GameObject>(path);

    private string Write(string path, string? text)
    {
        string file = Path.Combine(World.Resources.Root!, path);
        // The folder must exist before the next line, since File.Delete ignores a missing file but
        // throws on a missing folder, such as "paint" at first. With a null text the file just
        // stays deleted.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.Delete(file);
        if (text is not null)
            File.WriteAllText(file, text);
        return file;
    }

    /// <summary>
    /// The path is passed on even when the file was deleted, which is how the resources learn that
    /// it is gone.
    /// </summary>
    private void Save(string path, string? text) => World.Resources.TakeUp([Write(path, text)]);
}
