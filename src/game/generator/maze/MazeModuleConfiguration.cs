using ORV.StageGenerator.Modules.CollisionTiles;

namespace ORV.StageGenerator.Modules.Maze;

/// <summary>How the maze of a kind of stage is laid out, and where its rooms come from.</summary>
public sealed class MazeModuleConfiguration : Asset, ICheckedSetting
{
    public CollisionTileCollection CollisionTileCollection = null!;
    public MazeGenerationStrategy GenerationStrategy = null!;

    public void Check(SettingCheck check)
    {
        check.IsSet(CollisionTileCollection);
        check.Part(GenerationStrategy);
    }
}
