using System.Diagnostics;
using ORV.Samples;
using ORV.Tests;
using ORV.Workshop;
using SceneEngine.Window;

namespace Bench;

/// <summary>Leafs through all samples in the workshop for an hour, and saves a file at random every few samples.</summary>
/// <remarks>
/// By hand, a round is an hour's work. So what counts is how much the last eight rounds, a working day, have added; the first
/// two do not count, since they still compile code. <c>WORKSHOP_MINUTES</c> is another length than the hour.
/// </remarks>
internal sealed class WorkshopBenchmark : IBenchmark
{
    private const string LoneModel = "models/enemies/enemy_crab";
    private const double MostGrowthADay = 0.1;
    private const int RoundsADay = 8;
    private const int RoundsToWarmUp = 2;
    private const int SamplesBetweenSaves = 4;
    private const int FramesToLook = 2;
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    private readonly TimeSpan _length = TimeSpan.FromMinutes(Setting.Read("WORKSHOP_MINUTES", 60));
    private readonly Random _random = new(1);

    public string Name => "workshop";

    public bool Run()
    {
        using var rig = new Rig(new RigSettings { Assets = [] });
        using var window = new GameWindow(
            rig.World, new WindowSettings { LimitsFrameRate = false, Edges = EdgeSmoothing.Filter });
        using var workbench = new Workbench(
            rig.World, new SampleServer(rig.BeginAnew, Stages: [], DataFolder: null, ReadData: _ => { }));
        workbench.Open();

        var watch = Stopwatch.StartNew();
        int errors = 0;
        List<double> memory = [];
        for (int round = 1; round <= RoundsToWarmUp + 1 || watch.Elapsed < _length; round++)
        {
            foreach (var (number, sample) in Sample.All.Index())
            {
                workbench.Show(sample.Name);
                errors += Watch(rig, window, workbench, sample.Name);
                if (number % SamplesBetweenSaves == 0)
                    errors += Watch(rig, window, workbench, $"{sample.Name} after {SaveAny(rig.World.Resources)}");
            }

            errors += ComeToRest(rig, window, workbench);
            memory.Add(Environment.WorkingSet / (double)(1 << 20));
            Console.WriteLine(
                $"round {round}, {watch.Elapsed:h\\:mm\\:ss}: {memory[^1]:F0} MiB, "
                + $"{GC.GetTotalMemory(false) >> 20} of them managed, {window.ResourceCount} in the window, {errors} errors");
        }

        double growth = memory[^1] / memory[Math.Max(memory.Count - RoundsADay, RoundsToWarmUp) - 1] - 1;
        Console.WriteLine($"a day has added {growth:P0} (no error, and at most {MostGrowthADay:P0})");
        return errors == 0 && growth <= MostGrowthADay;
    }

    private static int Watch(Rig rig, GameWindow window, Workbench workbench, string what)
    {
        var watch = Stopwatch.StartNew();
        for (int rest = FramesToLook; rest > 0; rest -= workbench.IsReady && !rig.World.Rendering.HoldsPicture ? 1 : 0)
        {
            window.RunFrame(TestGame.FrameSeconds);
            if (watch.Elapsed < Patience)
                continue;
            Console.WriteLine($"{what} never opens");
            return 1;
        }

        rig.Line.Forget();
        var errors = rig.TakeErrors();
        errors.ForEach(error => Console.WriteLine($"{what}: {error}"));
        return errors.Count;
    }

    /// <summary>As it is, but its date changes.</summary>
    private string SaveAny(Resources resources)
    {
        var file = resources.Files[_random.Next(resources.Files.Count)];
        string copy = Path.Combine(resources.Folders[^1], file.Path + file.Extension);
        Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
        File.WriteAllBytes(copy, File.ReadAllBytes(file.FullPath));
        return file.Path;
    }

    /// <summary>
    /// Samples differ by a hundred mebibytes, and a round may end at any of them. So what counts is always the first one, opened
    /// twice after a model, which shares no pictures with the others: by then these have been collected, and the window has
    /// returned their memory behind a load, as it does wherever somebody leafs on.
    /// </summary>
    private static int ComeToRest(Rig rig, GameWindow window, Workbench workbench)
    {
        int errors = 0;
        string first = Sample.All[0].Name;
        foreach (string name in (string[])[LoneModel, first, first])
        {
            workbench.Show(name);
            errors += Watch(rig, window, workbench, $"{name} at the end of a round");
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
            for (int frame = 0; frame < 60; frame++)
                window.RunFrame(TestGame.FrameSeconds);
        }
        return errors;
    }
}
