namespace ORV.StageGenerator.Modules.Maze;

/// <summary>The first step of generating: the stage's coarse plan.</summary>
public sealed class MazeModule
{
    private const int Attempts = 32;

    /// <summary>
    /// Rooms can wall each other in. A maze that falls apart would be a stage that cannot be finished, so it is laid out
    /// again with the draws that follow.
    /// </summary>
    /// <exception cref="InvalidSettingException">The strategy makes no maze that hangs together.</exception>
    public MazeGrid Generate(RandomState randomState, MazeModuleConfiguration configuration)
    {
        RandomStream.Shared.State = randomState;
        var rooms = MazePatchCollection.GenerateCollection(configuration.CollisionTileCollection);
        for (int attempt = 0; attempt < Attempts; attempt++)
        {
            var maze = configuration.GenerationStrategy.GenerateMaze(rooms);
            if (maze.IsConnected())
                return maze;
        }

        throw new InvalidSettingException(
            $"The {configuration.GenerationStrategy.GetType().Name} at {configuration.GenerationStrategy.Source} made "
            + $"{Attempts} mazes in a row that fall apart, from {randomState}.");
    }
}
