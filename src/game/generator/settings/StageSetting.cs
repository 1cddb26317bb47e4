using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.Maze;

namespace ORV.StageGenerator;

/// <summary>What the recipes of outdoor and indoor stages have in common: the plan and the arena.</summary>
public abstract class StageSetting : Asset, ICheckedSetting
{
    public MazeModuleConfiguration MazeModuleConfiguration = null!;
    public CollisionTileModuleConfiguration CollisionTileModuleConfiguration = null!;
    public CombatStageResourceLink? CombatStage;

    /// <summary>Every shipped setting. Outdoor ones are links, since a stage asks for them by name.</summary>
    public static List<StageSetting> LoadAll(Resources resources) =>
    [
        .. resources.LoadAll<StageSetting>($"ResourceLinks/{nameof(StageGeneratorSetting)}/"),
        .. resources.LoadAll<StageSetting>("generator/indoors/"),
    ];

    public virtual void Check(SettingCheck check)
    {
        check.Part(MazeModuleConfiguration);
        check.Part(CollisionTileModuleConfiguration);

        var rooms = MazeModuleConfiguration.OrNull()?.CollisionTileCollection;
        var tiles = CollisionTileModuleConfiguration.OrNull()?.CollisionTileCollection;
        if (rooms.Exists() && tiles.Exists() && rooms != tiles)
        {
            check.Refuse(
                $"{nameof(MazeModuleConfiguration)}.{nameof(CollisionTileCollection)}", $"'{rooms.Name}'",
                $"the maze is laid with the tiles and rooms of '{tiles.Name}'");
        }
    }
}
