namespace ORV.ActionButton;

/// <summary>A place that looks different when it has been used.</summary>
public interface IWornPlace
{
    /// <summary>Nothing is left. Not yet while it answers the last use: the next click may have been meant for it.</summary>
    bool IsSpent { get; }

    /// <summary>Gives what stands there now; none if it has been carried off.</summary>
    GameObject? ShowUsesLeft();
}
