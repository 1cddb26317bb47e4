/*
 * Checks Wait.ForCalculation, which runs an action beside the frames and may step a second routine
 * meanwhile, and the mipmaps, which are plain arithmetic on an array. The routine tests start
 * Calculate in the world and let the window run frames until it is over.
 */
namespace SceneEngine.Window.Tests;

/// <summary>What long waits do beside the frames, which only a window has them do.</summary>
public sealed class CalculationTests : IDisposable
{
    private readonly World _world = new();
    private readonly GameWindow _window;

    public CalculationTests() => _window = new GameWindow(_world, new WindowSettings { Width = 100, Height = 100 });

    public void Dispose()
    {
        _window.Dispose();
        _world.Dispose();
    }

    [Fact]
    public void FramesGoOnAndTheSharedNumbersStayAsTheyAre()
    {
        using var mayEnd = new ManualResetEventSlim();
        var before = RandomStream.Shared.State;
        var routine = _world.Routines.Start(Calculate(() =>
        {
            // Blocks until the test allows it to go on. On the thread of the frames it would hold
            // up RunFrame before mayEnd could be set.
            mayEnd.Wait();
            RandomStream.Shared.NextValue();
        }));

        _window.RunFrame(0);
        _window.RunFrame(0);
        Assert.False(routine.IsDone);

        mayEnd.Set();
        RunUntilOver(routine);
        Assert.False(routine.Failed);
        Assert.Equal(before, RandomStream.Shared.State);
    }

    [Fact]
    public void OtherWorkIsDoneMeanwhile()
    {
        using var isDone = new ManualResetEventSlim();
        // The calculation waits for a signal that only Work gives, so it succeeds only if both
        // advance at the same time.
        var routine = _world.Routines.Start(Calculate(() => Assert.True(isDone.Wait(TimeSpan.FromSeconds(10))), Work()));
        RunUntilOver(routine);
        Assert.False(routine.Failed);

        IEnumerator<Wait> Work()
        {
            yield return Wait.NextFrame;
            isDone.Set();
        }
    }

    [Fact]
    public void AFailureIsTheRoutines()
    {
        // The exception must end up in the routine's Error and not escape from RunFrame.
        var routine = _world.Routines.Start(Calculate(() => throw new InvalidDataException()));
        RunUntilOver(routine);
        Assert.IsType<InvalidDataException>(routine.Error);
    }

    /// <summary>
    /// The sum lists the levels: 4 × 2 has 8 pixels, then 2 × 1 and 1 × 1.
    /// </summary>
    [Theory]
    [InlineData(4, 2, 8 + 2 + 1)]
    [InlineData(5, 1, 5 + 2 + 1)]
    public void EachMipmapIsTheMeanOfTheOneBefore(int width, int height, int pixels)
    {
        var levels = new Color32[Mipmaps.CountPixels(width, height)];
        // Columns alternate, so each pair averages to (150, 25, 100, 128). With a width of 5 the
        // second level has two pixels, and the odd last column must stay out of them to keep that
        // mean.
        for (int i = 0; i < width * height; i++)
            levels[i] = i % width % 2 == 0 ? new Color32(200, 0, 100, 255) : new Color32(100, 50, 100, 1);

        Mipmaps.Fill(levels, width, height);

        Assert.Equal(pixels, levels.Length);
        Assert.All(levels[(width * height)..], pixel => Assert.Equal(new Color32(150, 25, 100, 128), pixel));
    }

    private static IEnumerator<Wait> Calculate(Action calculate, IEnumerator<Wait>? meanwhile = null)
    {
        yield return Wait.ForCalculation(calculate, meanwhile);
    }

    private void RunUntilOver(Routine routine)
    {
        for (int frame = 0; !routine.IsDone && frame < 1000; frame++)
        {
            // Time stands still for the world, while the sleep gives the other thread real time to
            // finish.
            _window.RunFrame(0);
            Thread.Sleep(1);
        }
    }
}
