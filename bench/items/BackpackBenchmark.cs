/*
 * Measures how long the inventory screen takes to open with a full backpack, and what scrolling it
 * costs in time and garbage. Measure fills the model, opens the screen once untimed, times the
 * reopenings and then drags the list twice, judging only the second drag. The verdict rests on the
 * opening times and on the number of scrolling frames that allocate; the scrolling time is only
 * printed.
 */
using System.Diagnostics;
using ORV.Models;
using ORV.Services;
using ORV.Ui;
using ORV.UI;
using ORV.Views;

namespace Bench;

/// <summary>Opens a backpack of 200 stacks again and again, and drags it up and down. Nothing is painted.</summary>
internal sealed class BackpackBenchmark : IBenchmark
{
    private const float FrameSeconds = 1 / 60f;
    private const int Stacks = 200;
    private const int Openings = 21;
    private const int FramesOfOneLeg = 120;
    private const double MostMilliseconds = 16;

    public string Name => "backpack";

    public bool Run() => OnTheIslandMap.Measure(Measure);

    private static bool Measure(World world, Container container)
    {
        var ui = container.Resolve<UiService>();
        Fill(container.Resolve<ModelCache>());

        // Its countdown for water writes a new text each second.
        ui.Hide(ScreenType.IslandMapHud);
        ui.Show(ScreenType.Inventory);
        while (!ui.IsVisible(ScreenType.Inventory))
            world.Step(FrameSeconds);

        // The screen has already been opened once above, so openings[0] is the second opening.
        // ToList makes the reopenings happen here, once and in order.
        var openings = Enumerable.Range(0, Openings).Select(_ => Reopen(world, ui)).ToList();
        double median = openings.Order().ElementAt(Openings / 2);
        Console.WriteLine($"opening {Stacks} stacks, with the frame that follows: {median:F1} ms in the middle, "
            + $"{openings[0]:F1} ms the second time, {openings.Max():F1} ms at worst");

        var scroller = ui.GetLoadedBaseView<InventoryView>(ScreenType.Inventory)!.InventorySlotList.Scroller;
        // This first drag is a warm-up whose frames are thrown away.
        Drag(world, scroller);
        var frames = Drag(world, scroller);
        int wasteful = frames.Count(frame => frame.Bytes > 0);
        Console.WriteLine($"scrolling: {frames.Average(frame => frame.Milliseconds):F2} ms a frame; "
            + $"{wasteful} of {frames.Count} frames allocate, {frames.Sum(frame => frame.Bytes)} bytes in all");


        // The runtime recompiles in the background now and then, and the rest of the game goes on ticking.
        Console.WriteLine($"(at most {MostMilliseconds} ms the second time and in 9 of 10; garbage in at most 1 frame of 100)");
        // Index 21 * 9 / 10 = 18 is the 19th of the sorted times, so the two slowest may exceed
        // the limit, but not the second opening, which is checked by itself. With 240 frames, 240
        // / 100 allows 2 that allocate.
        return Math.Max(openings[0], openings.Order().ElementAt(Openings * 9 / 10)) <= MostMilliseconds
            && wasteful <= frames.Count / 100;
    }

    private static void Fill(ModelCache models)
    {
        var kinds = models.Get<BalancingModel>().Items.Values.Where(kind => !kind.AutoConsume).ToList();
        var backpack = models.Get<InventoryModel>();
        backpack.Items.Clear();
        for (int id = 1; id <= Stacks; id++)
        {
            // Goes round the kinds, so they repeat if there are fewer than 200: with 60, id 60
            // takes index 0 and id 61 index 1 again.
            var kind = kinds[id % kinds.Count];
            var (count, durability) = (kind.MaxStackSize, kind.MaxDurability);
            backpack.Items.Add(new() { Id = id, ItemDefinition = kind, Count = count, Durability = durability });
        }
    }

    private static double Reopen(World world, UiService ui)
    {
        // The rests keep the frames after the last opening and after the hiding out of the
        // measured time.
        Rest(world);
        ui.Hide(ScreenType.Inventory);
        Rest(world);

        // Processor time, unless the process's other threads make it more than the time that has passed.
        var (start, work) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
        ui.Show(ScreenType.Inventory);
        world.Step(FrameSeconds);
        work = Environment.CpuUsage.TotalTime - work;
        return Math.Min(work.TotalMilliseconds, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    private static List<(double Milliseconds, long Bytes)> Drag(World world, ScrollArea scroller)
    {
        List<(double, long)> frames = [];
        var finger = scroller.RectTransform.ScreenRect.Center;
        world.Input.Press(0, finger);
        Rest(world);
        for (int frame = 0; frame < 2 * FramesOfOneLeg; frame++)
        {
            // By now the finger has moved 120 * 20 = 2400 pixels. A list that stayed put would
            // give good but meaningless figures, so this throws.
            if (frame == FramesOfOneLeg && scroller.VerticalPosition > 0.5f)
                throw new InvalidOperationException("The grid does not follow the finger.");

            // The finger moves before the counters are read, so only the frame itself is measured.
            world.Input.Move(0, finger += new Vector2(0, frame < FramesOfOneLeg ? 20 : -20));
            var (bytes, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            world.Step(FrameSeconds);
            // Counts this thread's allocations only, and is read before frames.Add, so that the
            // list's own growth is not charged to the frame.
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            frames.Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds, bytes));
        }

        world.Input.Cancel(0, finger);
        Rest(world);
        return frames;
    }

    private static void Rest(World world)
    {
        // 30 frames of 1/60 s are half a second of game time, however fast they run.
        for (int frame = 0; frame < 30; frame++)
            world.Step(FrameSeconds);
    }
}
