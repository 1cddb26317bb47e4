/*
 * Checks how asset files become objects: values, references, placed templates, faults, pictures
 * and the release of assets. Most tests write their files with Ship, which also replaces the
 * World, and then load through World.Resources. Dwelling and the small types at the end exist so
 * that the XML has fields of many kinds to fill. Faults are read either from AssetSurvey or from
 * the logged errors, which a test must take, or else Dispose fails it.
 */
using System.Runtime.CompilerServices;

namespace SceneEngine.Tests;

public sealed class AssetFileTests : EngineTest
{
    /// <summary>
    /// An id with a hash refers to an object in the same file, while a plain path names another
    /// asset. The hut and its plan refer to each other, so loading has to cope with a circle.
    /// </summary>
    private const string Hut = """
        <object id="root" tag="Camp" layer="Units" position="1 2 3">
          <Dwelling Rooms="3" Tint="#FF000080" Days="Monday Friday" Door="#door" Plan="plans/Hut.v2" Secret="7"
                    Knocked="#door.Note(knock)">
            <Guests>
              <Guest Bed="#door"/>
              <HonouredGuest Title="Captain"/>
            </Guests>
          </Dwelling>
          <object name="Door" id="door"><Probe/></object>
        </object>
        """;

    private const string Plan = """<Blueprint Slope="0 0, 2 10" Builds="templates/Hut"/>""";

    [Fact]
    public void ACopyHasTheDesignersValuesItsOwnInsidesAndSharedAssets()
    {
        Ship(("templates/Hut.xml", Hut), ("plans/Hut.v2.xml", Plan));
        var template = World.Resources.Require<Dwelling>("templates/Hut");

        var hut = template.Instantiate();

        var door = hut.Transform.GetChild(0).RequireComponent<Probe>();
        // The root has no name of its own, so it takes the file's, and the copy adds its ending.
        Assert.Equal(("Hut(Clone)", "Camp", new Vector3(1, 2, 3)), (hut.Name, hut.GameObject.Tag, hut.Transform.Position));
        // Height is not in the file and keeps the default from the class. ToHex leaves out the
        // alpha of 80.
        Assert.Equal((3, 2.5f, 7, "FF0000"), (hut.Rooms, hut.Height, hut.Told, hut.Tint.ToHex()));
        Assert.Equal([DayOfWeek.Monday, DayOfWeek.Friday], hut.Days);
        // References inside the file must lead to the copy's own door, not to the template's,
        // while the plan below is one shared object.
        Assert.Same(door, hut.Door);
        Assert.Same(door.Transform, hut.Guests[0].Bed);
        Assert.Equal("Captain", Assert.IsType<HonouredGuest>(hut.Guests[1]).Title);
        Assert.Same(template.Plan, hut.Plan);
        Assert.Same(template.GameObject, hut.Plan!.Builds);
        Assert.Equal(5, hut.Plan.Slope.Evaluate(1));
        // The template's own probe has had no callbacks, not even the one for being created.
        Assert.Empty(template.Door!.Diary);
    }

    [Fact]
    public void RemovingAllListenersKeepsWhatTheFileHasWired()
    {
        Ship(("templates/Hut.xml", Hut), ("plans/Hut.v2.xml", Plan));
        var hut = World.Resources.Require<Dwelling>("templates/Hut").Instantiate();
        // The diary is handed over after the copy is made, so the door's first callbacks are not
        // in it.
        hut.Door!.Diary = Diary;
        hut.Knocked.AddListener(() => Diary.Add("code"));

        hut.Knocked.Invoke();
        hut.Knocked.SetListener(null);
        hut.Knocked.Invoke();

        AssertDiary("Door knock, code, Door knock");
    }

    [Fact]
    public void APlacedTemplateChangesOnlyWhatTheFileSays()
    {
        // The child entry picks the hut's Door, renames it and puts a BrassDoor where the Probe
        // was. The Door field and the wired call, both inherited from the hut, must then lead to
        // the new component.
        Ship(("templates/Hut.xml", Hut), ("plans/Hut.v2.xml", Plan), ("templates/Villa.xml", """
            <object use="templates/Hut" name="Villa">
              <Dwelling Height="9"/>
              <child at="Door" name="Gate"><BrassDoor/></child>
            </object>
            """));

        var villa = World.Resources.Require<Dwelling>("templates/Villa");

        Assert.Equal((3, 9f), (villa.Rooms, villa.Height));
        Assert.Equal("Gate", Assert.IsType<BrassDoor>(villa.Door).Name);
        Assert.Same(villa.Door, villa.Knocked.WiredCalls[0].Target);
        Assert.Equal(2.5f, World.Resources.Require<Dwelling>("templates/Hut").Height);
    }

    [Theory]
    [InlineData("<Castle/>", "There is no Component 'Castle'")]
    [InlineData("<Dwelling Roms='1'/>", "Dwelling has no designer field 'Roms'")]
    [InlineData("<Dwelling Rooms='many'/>", "'many' is no Int32")]
    [InlineData("<Dwelling Days='2'/>", "'2' is no DayOfWeek")]
    [InlineData("<Dwelling Door='#gate'/>", "No object has the id 'gate'")]
    [InlineData("<Dwelling Door='#self'/>", "has no Probe")]
    [InlineData("<Dwelling Sign='pictures/sign'/>", "There is no Sprite 'pictures/sign'")]
    [InlineData("<Dwelling Knocked='#self.Answer'/>", "public method 'Answer'")]
    [InlineData("<object use='Bad'/>", "or it uses itself")]
    [InlineData("<ClipArea/>", "needs a <widget>")]
    [InlineData("<object layer='Cellar'/>", "There is no layer 'Cellar'")]
    [InlineData("<object position='1 2'/>", "must be 3 numbers")]
    [InlineData("<Animator><Graph><States><S><Transitions><T To='Gone'/></Transitions></S></States></Graph></Animator>",
        "no state 'Gone'")]
    [InlineData("<Animator><Graph><States><S><Events><E Call='Ring'/></Events></S></States></Graph></Animator>", "event 'Ring'")]
    [InlineData("<Animator><Graph><States><S><Events><E At='1.5' Call='Destroy'/></Events></S></States></Graph></Animator>",
        "comes after its end")]
    [InlineData("<Dwelling Chimney='#self'/><Animator><Graph/></Animator>", "no parameter or state 'Smoke'")]
    public void AFaultIsNamedWithFileAndLineAndTheRestStillStands(string line, string complaint)
    {
        Ship(("Bad.xml", $"<object>\n{line}\n<object name='Sound'/></object>"));

        // Each row must cause one problem in this file, so a fault that led to a second complaint
        // would fail here.
        var problem = Assert.Single(AssetSurvey.FindProblems(World), problem => problem.Where.File == "Bad.xml");

        Assert.Equal("Bad.xml:2", problem.Where.ToString());
        Assert.Contains(complaint, problem.Message);
        Assert.NotNull(World.Resources.Require<GameObject>("Bad").Transform.Find("Sound"));
    }

    /// <summary>
    /// A missing picture is blamed on the line that asks for it, a broken one on the picture
    /// itself.
    /// </summary>
    [Theory]
    [InlineData("other.txt", "Hut.xml:1: There is no Sprite 'sign'")]
    [InlineData("sign.png", "sign.png: This is no picture")]
    public void AMissingOrBrokenPictureShowsThePlaceholderAndLogsOneLine(string file, string line)
    {
        Ship(("Hut.xml", "<object><Dwelling Sign='sign'/></object>"), (file, "rubbish"));
        var template = World.Resources.Require<Dwelling>("Hut");

        Assert.Same(Sprite.Missing, template.Instantiate().Sign);
        // Load answers null where a field gets the placeholder, and asking again adds no second
        // error.
        Assert.Null(World.Resources.Load<Sprite>("sign"));
        Assert.StartsWith(line, Assert.Single(TakeErrors()));
    }

    [Fact]
    public void APictureThatCodeMissesIsLoggedOnce()
    {
        Assert.All([1, 2], _ => Assert.Same(Texture.Missing, World.Resources.PlaceholderFor<Texture>("tile")));
        Assert.Contains("'tile'", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void BrokenSlicesAreNamedWithTheirLineAndLeaveThePicturesWhole()
    {
        Ship(("slices.json", "{\n oops }"), ("a.png", ""), ("b.png", ""));
        // Ship writes only text, so the pictures start out empty and get real PNG bytes before
        // anything loads them.
        foreach (var file in World.Resources.Files.Where(file => file.Extension == ".png"))
            File.WriteAllBytes(file.FullPath, Texture.White.EncodePng());

        Assert.Equal(2, World.Resources.LoadAll<Sprite>("").Count);
        Assert.StartsWith("slices.json:2:", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void AFontWithoutItsAtlasIsFoundByTheCheck()
    {
        Ship(("text.font", """{"em":1,"capHeight":1,"spread":1,"atlasSize":[1,1],"glyphs":{},"kerning":{}}"""));
        // The atlas is looked for under the font's own name with an ending added.
        Assert.Contains("'text_atlas'", Assert.Single(AssetSurvey.FindProblems(World)).Message);
    }

    /// <summary>
    /// Only the last extension is cut from a file name, so "Hut.v2" keeps its dot. Paths are
    /// compared as written, without resolving the two dots, and the hut exists but is no Blueprint.
    /// </summary>
    [Theory]
    [InlineData("plans/Hut.v2", true)]
    [InlineData("plans/Hut", false)]
    [InlineData("plans/../plans/Hut.v2", false)]
    [InlineData("templates/Hut", false)]
    public void ResourcesAreFoundByExactPathAndTypeOnly(string path, bool isFound)
    {
        Ship(("templates/Hut.xml", Hut), ("plans/Hut.v2.xml", Plan));
        Assert.Equal(isFound, World.Resources.Load<Blueprint>(path).Exists());
    }

    [Fact]
    public void ReleasingFreesWhatNobodyUsesAndNothingElse()
    {
        Ship(("kept.txt", "kept"), ("dropped.txt", "dropped"));
        var kept = World.Resources.Require<TextAsset>("kept");
        LoadAndForget("dropped");

        World.Resources.UnloadUnused();
        Step();
        GC.Collect();

        // The use of kept down here also keeps it reachable during the collection above.
        Assert.Equal([kept], World.Resources.Loaded);
        Assert.Same(kept, World.Resources.Load<TextAsset>("kept"));
    }

    /// <summary>
    /// Loading happens in a method that may not be inlined, so that no leftover reference in the
    /// test's own frame keeps the asset alive.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void LoadAndForget(string path) => World.Resources.Require<TextAsset>(path);

    private sealed class Dwelling : Component
    {
        /// <summary>
        /// The attribute opens a private field to the file, under its name without the underscore.
        /// Told lets the test read it.
        /// </summary>
        [Designer]
        private readonly int _secret = 0;

        public int Rooms { get; set; }

        public float Height { get; set; } = 2.5f;

        public Color Tint { get; set; }

        public DayOfWeek[] Days { get; set; } = [];

        public Probe? Door { get; set; }

        public Sprite? Sign { get; set; }

        public Blueprint? Plan { get; set; }

        /// <summary>
        /// An animator put here must have a parameter or state called Smoke, or the survey
        /// complains, as the row with the empty graph shows.
        /// </summary>
        [Animates("Smoke")]
        public Animator? Chimney { get; set; }

        /// <summary>
        /// There is no setter, so the file's entries are added to this list, each as the type its
        /// element names.
        /// </summary>
        public List<Guest> Guests { get; } = [];

        public Signal Knocked { get; } = new();

        public int Told => _secret;
    }

    private sealed class BrassDoor : Probe;

    /// <summary>
    /// Guests are written inside their owner and copied with it, unlike Blueprint, which has a file
    /// of its own and is shared.
    /// </summary>
    [Inline]
    private class Guest
    {
        public Transform? Bed { get; set; }
    }

    private sealed class HonouredGuest : Guest
    {
        public string Title { get; set; } = "";
    }

    private sealed class Blueprint : Asset
    {
        public Curve Slope { get; set; } = Curve.Linear;

        public GameObject? Builds { get; set; }
    }
}
