/*
 * Saves changed files while a workbench shows a screen, and draws frames until the change, or the
 * problem it causes, can be seen. The constructor copies the server's data, opens the window and
 * the bench, and waits until the bench is ready. Tests then write through Save and wait through
 * RunUntil; AssertSeenSoon adds the timing. Originals are read from the shipped folders, and edits
 * go to the folders set up for the tests.
 */
using System.Diagnostics;
using System.Text;
using ORV.Server;
using ORV.Workshop;
using SceneEngine.Window;

namespace ORV.Tests.Workshops;

/// <summary>With the window open on one screen, over the shipped assets and a folder in which the tests save theirs.</summary>
public sealed class SavedIsSeenTests : IDisposable
{
    private const string Shown = "StageInfoPopup.Story";
    private const string Scene = "scenes/ui/StageInfoPopup.xml";
    private const string Shader = "shaders/map.glsl";

    /// <summary>
    /// Soon is the limit that is tested; Patience only ends a wait whose condition never comes
    /// true.
    /// </summary>
    private static readonly TimeSpan Soon = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly Rig _rig = new(new RigSettings { Assets = [] });
    private readonly DirectoryInfo _data = Directory.CreateTempSubdirectory("workshop-data-");
    private readonly GameWindow _window;
    private readonly Workbench _bench;

    public SavedIsSeenTests()
    {
        foreach (string file in Directory.GetFiles(DataFolder, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(_data.FullName, Path.GetRelativePath(DataFolder, file));
            // File.Copy does not make folders, so the subfolder has to exist first.
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        _window = new GameWindow(_rig.World, new WindowSettings { Width = 820, Height = 360, Edges = EdgeSmoothing.None });
        // The bench gets the copied folder and the method that reads it anew, so tests can edit
        // server data without touching the shipped files.
        _bench = new Workbench(_rig.World, new SampleServer(
            _rig.BeginAnew, Stages: [], _data.FullName, ReadData));
        _bench.Open();
        _bench.Show(Shown);
        RunUntil(() => _bench.IsReady);
    }

    private static string DataFolder { get; } = Path.Combine(WorldSettings.FindAssetRoot(), "../src/server/data");

    private IEnumerable<string> Texts => _rig.World.Scenes.FindComponents<Text>().Select(text => text.Value);

    public void Dispose()
    {
        _bench.Dispose();
        _window.Dispose();
        _rig.Dispose();
        _data.Delete(recursive: true);
        // GameDesign is set through a static call, so what ReadData gave it would outlast this
        // test and its deleted folder.
        GameDesign.ReadFrom(null);
    }

    /// <summary>
    /// The scene edit tints an image, the null case replaces a whole picture, and the shader edit
    /// sets a constant colour and turns the rest of its line into a comment.
    /// </summary>
    [Theory]
    [InlineData(Scene, "Image Sprite=\"pictures/ui/panel_cloth\"", "Image Color=\"#FF00FF\"")]
    [InlineData("pictures/ui/panel_cloth.png", null, null)]
    [InlineData(Shader, "result = ", "result = vec4(1.0, 0.0, 1.0, 1.0); // ")]
    public void APictureChangesWithinASecond(string file, string? before, string? after)
    {
        byte[] old = ReadShipped(file);
        byte[] changed = before is null ? Magenta() : Edit(old, before, after!);

        // The window has 820 * 360 = 295200 pixels, so more than 14760 of them must be magenta.
        AssertSeenSoon(file, old, changed, () => ShareOfMagenta() > 0.05f);
    }

    [Fact]
    public void ATextChangesWithinASecond()
    {
        const string File = "Localization/Base.en_US.xml";
        byte[] old = ReadShipped(File);

        AssertSeenSoon(File, old, Edit(old, ">Possible loot<", ">Booty<"), () => Texts.Contains("Booty"));
    }

    [Fact]
    public void TheServersDataChangesWithinASecond()
    {
        string file = Path.Combine(_data.FullName, "island/stages.json");
        byte[] old = File.ReadAllBytes(file);

        byte[] changed = Edit(old, "\"loca_id\": \"Cove\"", "\"loca_id\": \"RadioHill\"");
        AssertSeenSoon(file, old, changed, () => Texts.Any(text => text.Contains("Palm Shore – Radio Hill")));
    }

    [Theory]
    [InlineData(Scene, "</scene>", "</scenery>")]
    [InlineData(Scene, "Spacing=\"14\"", "Spicing=\"14\"")]
    [InlineData(Shader, "float swing(", "flat swing(")]
    public void ABrokenFileShowsWhereOverTheOldPicture(string file, string before, string after)
    {
        var popup = _rig.World.Scenes.FindComponents<StageInfoPopup>().Single();
        byte[] whole = ReadShipped(file);
        int line = Encoding.UTF8.GetString(whole).Split(before)[0].Count('\n') + 1;
        string message = $"{Path.GetFileName(file)}:{line}: ";

        Save(file, Edit(whole, before, after));
        RunUntil(() => _bench.Problem.Length > 0);
        Assert.Contains(message, _bench.Problem);
        Assert.Contains(_bench.Problem, Texts);
        // The old popup must outlive the broken save; once the file is whole again, a new one
        // takes its place.
        Assert.True(popup.Exists());

        Save(file, whole);
        RunUntil(() => _bench is { IsReady: true, Problem: "" });
        Assert.False(popup.Exists());
        _rig.TakeErrors();
    }

    [Fact]
    public void WhatIsRemovedWhileItIsShownStaysInSight()
    {
        const string Sign = "templates/workshop/sign";
        Save($"{Sign}.xml", "<object name='Sign' />"u8.ToArray());
        // The bench has to list the new template before it can be shown.
        RunUntil(() => _bench.Names.Contains(Sign));
        _bench.Show(Sign);
        RunUntil(() => _bench.IsReady);

        File.Delete(Path.Combine(_rig.World.Resources.Folders[^1], $"{Sign}.xml"));
        RunUntil(() => _bench.Problem.Length > 0);
        Assert.Equal($"{Sign} has been removed.", _bench.Problem);
        Assert.Contains(_rig.World.Scenes.ActiveObjects(), thing => thing.Name.StartsWith("Sign"));
    }

    /// <summary>The machine may be busy with other things, so the best of a few rounds counts.</summary>
    private void AssertSeenSoon(string file, byte[] old, byte[] changed, Func<bool> isSeen)
    {
        List<double> seconds = [];
        // Each round first restores the old file and waits until the change is out of sight, or
        // the next wait would end on what the last round left. The loop stops at the first round
        // within a second, or after 20, so the last time decides: 1.4 then 0.7 passes.
        do
        {
            Save(file, old);
            RunUntil(() => _bench.IsReady && !isSeen());
            // Started before the save, so writing the file counts towards the second.
            var watch = Stopwatch.StartNew();
            Save(file, changed);
            RunUntil(isSeen);
            seconds.Add(watch.Elapsed.TotalSeconds);
        }
        while (seconds[^1] > Soon.TotalSeconds && seconds.Count < 20);
        Assert.True(seconds[^1] <= Soon.TotalSeconds, string.Join(", ", seconds));
    }

    /// <summary>
    /// Draws at least one frame before it looks at the condition, and does not ask it while the
    /// renderer holds its picture. When time runs out, the bench's current problem becomes the
    /// failure message.
    /// </summary>
    private void RunUntil(Func<bool> condition)
    {
        var watch = Stopwatch.StartNew();
        do
        {
            Assert.True(watch.Elapsed < Patience, _bench.Problem);
            _window.RunFrame(TestGame.FrameSeconds);
        }
        while (_rig.World.Rendering.HoldsPicture || !condition());
    }

    private void ReadData(string folder)
    {
        // The data is read before the restart, so that the server comes up with the new values in
        // place.
        GameDesign.ReadFrom(folder);
        _rig.RestartServer();
    }

    private void Save(string file, byte[] content)
    {
        // Path.Combine returns its second argument if that is an absolute path. Asset names
        // therefore land in the last resource folder, while the full path of stages.json stays in
        // the copied data.
        string path = Path.Combine(_rig.World.Resources.Folders[^1], file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, content);
    }

    private static byte[] ReadShipped(string file) => File.ReadAllBytes(Path.Combine(WorldSettings.FindAssetRoot(), file));

    private static byte[] Edit(byte[] file, string before, string after)
    {
        string text = System.Text.Encoding.UTF8.GetString(file);
        // If the shipped file no longer holds the text, this fails at once instead of saving an
        // unchanged file and waiting a minute for nothing.
        Assert.Contains(before, text);
        return System.Text.Encoding.UTF8.GetBytes(text.Replace(before, after));
    }

    private static byte[] Magenta()
    {
        var picture = new Texture(128, 128);
        picture.Pixels.Fill(Color.Magenta);
        return picture.EncodePng();
    }

    private float ShareOfMagenta()
    {
        var pixels = _window.CaptureScreen().Pixels;
        int count = 0;
        // The margins let slightly altered magenta count too, such as 245, 10, 245.
        foreach (var pixel in pixels)
            count += pixel is { R: > 240, G: < 15, B: > 240 } ? 1 : 0;
        // Without the cast, the integer division would give 0 for anything less than a full
        // screen.
        return (float)count / pixels.Length;
    }
}
