using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.Maze;

namespace ORV.StageGenerator;

/// <summary>Where one can walk in a generated stage, outdoors or indoors: its maze, and the tiles laid on it.</summary>
public sealed record StagePlan(MazeGrid Maze, CollisionTileMap Tiles)
{
    /// <summary>Checks the whole setting, then runs the first two steps.</summary>
    /// <exception cref="InvalidSettingException">The setting was refused, or its tiles could not be laid.</exception>
    public static StagePlan Generate(RandomState randomState, StageSetting setting)
    {
        SettingCheck.Require(setting);
        var maze = new MazeModule().Generate(randomState, setting.MazeModuleConfiguration);
        var tiles = new CollisionTileModule().Generate(randomState, maze, setting.CollisionTileModuleConfiguration);
        return new StagePlan(maze, tiles ?? throw new InvalidSettingException($"The tiles of {setting.Name} could not be laid."));
    }
}
