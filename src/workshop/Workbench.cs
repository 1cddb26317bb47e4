using System.Diagnostics;

namespace ORV.Workshop;

/// <summary>
/// Shows one thing after the other in the open window, and opens it anew when a file is saved that it may be made of.
/// </summary>
public sealed class Workbench : ISubject, IDisposable
{
    private const string Panel = "templates/workshop/panel";

    /// <summary>What takes longer is seen as it comes.</summary>
    private static readonly TimeSpan LongestHold = TimeSpan.FromSeconds(1.5);

    /// <summary>For what fades and glides when it opens.</summary>
    private const int FramesToComeToRest = 30;

    private readonly World _world;
    private readonly SampleServer _server;
    private readonly SavedFiles _saved;
    private ISubject? _subject;
    private long _openedAt;
    private int _framesSinceReady;

    public Workbench(World world, SampleServer server)
    {
        (_world, _server) = (world, server);
        Names = ListNames();
        Shown = Names[0];
        ChangedCode.TakenUp += OnCodeChanged;
        _saved = new SavedFiles([.. world.Resources.Folders, .. server.DataFolder is { } data ? [data] : Array.Empty<string>()]);
    }

    /// <summary>All that it can show.</summary>
    public IReadOnlyList<string> Names { get; private set; }

    public string Shown { get; private set; }

    /// <summary>What is wrong with the files that were saved last, or has gone wrong since.</summary>
    public string Problem { get; private set; } = "";

    public bool IsReady => _subject is { IsReady: true };

    public void Open()
    {
        Log.Written += NoteError;
        _world.Resources.Require<GameObject>(Panel).Instantiate().RequireComponent<WorkshopPanel>().Bench = this;
        Show(Shown);
    }

    public void Dispose()
    {
        Log.Written -= NoteError;
        ChangedCode.TakenUp -= OnCodeChanged;
        _saved.Dispose();
    }

    /// <summary>Takes the old one down and opens this one between two frames.</summary>
    public void Show(string name)
    {
        if (name != Shown)
            _world.Resources.UnloadUnused();
        Shown = name;
        _subject = null;
        _world.Post(() =>
        {
            // Somebody may have leafed on since.
            if (name != Shown)
                return;

            _world.Clear();
            _server.BeginAnew();
            Problem = "";
            (_openedAt, _framesSinceReady) = (Stopwatch.GetTimestamp(), 0);
            _world.Rendering.HoldsPicture = true;
            _subject = Subjects.Find(name, _world);
            _subject.Open();
        });
    }

    /// <summary>Called in every frame.</summary>
    internal void Update()
    {
        if (_world.Rendering.HoldsPicture)
            AwaitRest();
        if (_saved.Take() is { Count: > 0 } saved)
            TakeUp(saved);
    }

    private void AwaitRest()
    {
        _framesSinceReady += IsReady ? 1 : 0;
        bool isSettled = _framesSinceReady > FramesToComeToRest || _framesSinceReady > 1 && _world.IsAtRest;
        _world.Rendering.HoldsPicture = !isSettled && Stopwatch.GetElapsedTime(_openedAt) < LongestHold;
    }

    private void TakeUp(IReadOnlyCollection<string> saved)
    {
        // Whoever has saved a broken file goes on seeing the old picture.
        var data = saved.Where(IsData).ToList();
        var assets = saved.Except(data).ToList();
        Problem = string.Join('\n', assets.Where(File.Exists).SelectMany(_world.Resources.FindProblems));
        if (Problem.Length > 0)
            return;

        try
        {
            if (data.Count > 0)
                _server.ReadData(_server.DataFolder!);
        }
        catch (InvalidDataException problem)
        {
            Problem = problem.Message;
            return;
        }

        _world.Resources.TakeUp(assets);
        ShowAnew();
    }

    /// <summary>What was read of the assets lacks the new fields, and knows nothing of new classes.</summary>
    private void OnCodeChanged() => _world.Post(() =>
    {
        var files = _world.Resources.Files.Where(file => file.Extension == ".xml");
        _world.Resources.TakeUp([.. files.Select(file => file.FullPath)]);
        ShowAnew();
    });

    /// <summary>What can be shown may have changed, too.</summary>
    private void ShowAnew()
    {
        if (ListNames() is var names && !names.SequenceEqual(Names))
            Names = names;
        if (Names.Contains(Shown))
            Show(Shown);
        else
            Problem = $"{Shown} has been removed.";
    }

    private bool IsData(string path) =>
        _server.DataFolder is { } folder && path.StartsWith(folder, StringComparison.Ordinal);

    private IReadOnlyList<string> ListNames() => Subjects.ListNames(_world.Resources, _server.Stages);

    private void NoteError(LogEntry entry)
    {
        if (entry.IsError && Problem.Length == 0)
            Problem = entry.Message;
    }
}
