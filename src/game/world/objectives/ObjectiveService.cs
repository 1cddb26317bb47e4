namespace ORV.Services;

/// <summary>Runs the objectives of the current stage.</summary>
public class ObjectiveService
{
    public void StartObjectives() => Unbuilt.Reached("Tracking objectives");
}
