namespace SceneEngine.Window;

/// <summary>
/// Turns the wall clock into even steps, so that rules which count frames keep their speed at any rate of pictures.
/// </summary>
internal sealed class StepPacer
{
    public const float StepSeconds = 1 / 60f;

    /// <summary>Further behind than this, the game slows down: catching up must not be what makes it fall behind.</summary>
    public const int MostStepsAPicture = 6;

    // A display's pictures come a little early or late, and 59.94 passes for 60; neither may drop or double a step.
    private const double Jitter = 0.1 * StepSeconds;

    private double _unspent;

    /// <summary>Seconds until a step is due.</summary>
    public double Idle => Math.Max(0, StepSeconds - _unspent);

    /// <summary>How many steps the time since the last call has made due; none on most pictures of a fast display.</summary>
    public int TakeSteps(double passed)
    {
        double whole = Math.Round(passed / StepSeconds) * StepSeconds;
        _unspent += whole > 0 && Math.Abs(passed - whole) < Jitter ? whole : passed;

        int due = (int)((_unspent + 1e-6) / StepSeconds);
        _unspent -= due * StepSeconds;
        return Math.Min(due, MostStepsAPicture);
    }
}
