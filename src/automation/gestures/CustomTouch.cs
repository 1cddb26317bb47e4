namespace UIAutomation.Engine3d;

/// <summary>One of the agent's fingers; its points are pixels from the bottom left.</summary>
public sealed class CustomTouch(int finger)
{
    public int FingerId => finger;

    public TouchPhase Phase { get; set; }

    public Vector2 Position { get; set; }

    /// <summary>Of the last step.</summary>
    public Vector2 DeltaPosition { get; set; }

    public Vector2 MoveEndposition { get; set; }

    /// <summary>The steps still to come.</summary>
    public int MovesCount { get; set; }

    /// <summary>What the input has last heard of it.</summary>
    internal (TouchPhase Phase, Vector2 Position)? Reported { get; set; }

    /// <summary>Takes an equal share of the way that is left, or rests at its end.</summary>
    internal void Advance()
    {
        Phase = MovesCount > 0 ? TouchPhase.Moved : TouchPhase.Stationary;
        DeltaPosition = MovesCount > 0 ? (MoveEndposition - Position) / MovesCount-- : Vector2.Zero;
        Position += DeltaPosition;
    }
}
