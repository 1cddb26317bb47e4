namespace ORV.ActionButton;

/// <summary>A place that looks different when it has been used.</summary>
public interface IWornPlace
{
    /// <summary>Gives what stands there now; none if it has been carried off.</summary>
    GameObject? ShowUsesLeft();
}
