/*
 * Feeds made-up times and button events to the classes that pace steps and recover clicks, so no
 * test waits for a real clock or mouse. Each test makes its own object and calls it once or more
 * per picture. These objects remember earlier pictures, so the order of the inputs is part of each
 * case.
 */
namespace SceneEngine.Window.Tests;

public sealed class PacingTests
{
    [Theory]
    [InlineData(20)]
    [InlineData(24)]
    [InlineData(37.5)]
    [InlineData(60)]
    [InlineData(75)]
    [InlineData(144)]
    public void AMinuteHasTheSameStepsAtAnyRateOfPictures(double rate)
    {
        var pacer = new StepPacer();

        // At a rate of 37.5 this is 2250 pictures of 1/37.5 s, one minute in all, in which 3600
        // steps fall due. The last one may still be outstanding because of rounding.
        int steps = Enumerable.Range(0, (int)(60 * rate)).Sum(_ => pacer.TakeSteps(1 / rate));

        Assert.InRange(steps, 3599, 3600);
    }

    [Fact]
    public void ADisplayThatJittersAroundSixtyGetsOneStepAPicture()
    {
        // The fixed seed gives the same jitter on each run.
        var (pacer, random) = (new StepPacer(), new Random(1));

        // The jitter is at most 1 ms either way, so pictures last about 15.7 to 17.7 ms. Together
        // they span some 2002 sixtieths of a second, yet just 2000 steps may be taken: the pacer
        // has to absorb the difference.
        Assert.All(Enumerable.Range(0, 2000), _ =>
            Assert.Equal(1, pacer.TakeSteps(1 / 59.94 + (random.NextDouble() - 0.5) / 500)));
    }

    [Fact]
    public void ALongStallIsNotMadeUpFor()
    {
        var pacer = new StepPacer();

        // Both times go to the same pacer, so the second result shows that nothing of the five
        // seconds is carried over.
        Assert.Equal([StepPacer.MostStepsAPicture, 1], new[] { 5, 1 / 60.0 }.Select(pacer.TakeSteps));
    }

    [Fact]
    public void BelowALoadingScreenAsManyStepsAsThereIsTimeForGoIntoOnePicture()
    {
        var pacer = new LoadPacer();
        int loads = 0;

        // The three sequences share one pacer and must stay in this order. Six due steps of 1 ms
        // all fit, while steps of 10 ms are cut off after three.
        Assert.Equal([6, 3], new[] { 1, 10 }.Select(cost => CountSteps(due: 6, cost, isCovered: false)));
        // The first covered picture takes a single step; those after it go on past the one step
        // due, up to 25 ms or three steps of 10 ms.
        Assert.Equal([1, 25, 3], new[] { 1, 1, 10 }.Select(cost => CountSteps(due: 1, cost, isCovered: true)));
        Assert.Equal([1, 6], new[] { 1, 1 }.Select(cost => CountSteps(due: 6, cost, isCovered: false)));
        Assert.Equal(1, loads);

        // Plays one picture on simulated time: after each step the pacer is told steps * cost
        // milliseconds, so at least one step is counted.
        int CountSteps(int due, int cost, bool isCovered)
        {
            pacer.BeginPicture(due);
            int steps = 1;
            while (!pacer.IsPictureDue(TimeSpan.FromMilliseconds(steps * cost), isCovered))
                steps++;
            loads += pacer.EndPicture(isCovered, hasPainted: true) ? 1 : 0;
            return steps;
        }
    }

    [Fact]
    public void ALoadThatWaitsForAnotherThreadLeavesItTheProcessor()
    {
        var pacer = new LoadPacer();
        pacer.BeginPicture(steps: 1);

        // The third step in a row that takes no time turns the answer to true. The 5 ms step turns
        // it back, and a single idle step after it is not enough.
        Assert.Equal([false, false, true, false, false], new[] { 0, 0, 0, 5, 0 }.Select(milliseconds =>
        {
            pacer.NoteHurriedStep(TimeSpan.FromMilliseconds(milliseconds));
            return pacer.WaitsForOthers;
        }));
    }

    /// <summary>For each picture, the presses that the system has counted, and a "v" if the button is seen down.</summary>
    [Theory]
    [InlineData("1 0 0", 1)]
    [InlineData("2 0 0", 2)]
    [InlineData("1v 0v 0 0", 0)]
    [InlineData("1 0v 0 0", 0)]
    [InlineData("2v 0 0", 1)]
    [InlineData("1 1v 0 0", 1)]
    public void OnlyAPressThatNoPictureSawIsALostClick(string pictures, int lost)
    {
        int presses = 0;
        // The lambda reads the captured variable, so each picture below sets what the counter
        // reports next.
        var clicks = new CountedClicks(() => presses);

        Assert.Equal(lost, pictures.Split(' ').Sum(picture =>
        {
            presses = picture[0] - '0';
            return clicks.TakeLost(isSeenDown: picture.EndsWith('v')).Count;
        }));
    }

    /// <summary>
    /// For each picture, the presses (P) and releases (R) that the system has told before it, each a step further right, and a
    /// "v" if the button is seen down.
    /// </summary>
    [Theory]
    [InlineData("PR -", "1 lost")]
    [InlineData("Pv v R", "2 released")]
    [InlineData("Pv Rv -", "2 released")] // the system is a picture ahead
    [InlineData("v PR -", "2 released")] // it is behind
    [InlineData("v - - PR - PR", "3 lost")] // far behind: what was seen does not count twice
    public void AClickCountsWhereItWasMade(string pictures, string expected)
    {
        // Places pass through unchanged, so the X that comes out is the number of the press or
        // release that went in.
        var clicks = new PlacedClicks(place => place);
        List<string> found = [];
        int steps = 0;
        bool wasDown = false;
        foreach (string picture in pictures.Split(' '))
        {
            foreach (char happening in picture.Where(char.IsAsciiLetterUpper))
                clicks.Hear(isPress: happening == 'P', new Vector2(++steps, 0));

            bool isDown = picture.EndsWith('v');
            found.AddRange(clicks.TakeLost(isDown).Select(place => $"{place.X} lost"));
            // A release is asked for only in the picture where the button goes from down to up. In
            // "Pv Rv -" it is heard in the second picture and must be kept until the third.
            if (wasDown && !isDown && clicks.TakeRelease() is { } release)
                found.Add($"{release.X} released");
            wasDown = isDown;
        }

        Assert.Equal(expected, string.Join(' ', found));
    }
}
