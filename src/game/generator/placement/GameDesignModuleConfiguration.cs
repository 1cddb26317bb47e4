using ORV.StageGenerator.Modules.SetPieces;

namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>What is to be placed on a stage. The loader fills a copy of it from the server's data.</summary>
public sealed class GameDesignModuleConfiguration : Asset, ICheckedSetting
{
    public int VerticesPerCollisionPixel;
    public PointOfInterest? PlayerSpawn;
    public PointOfInterest? ExitPoint;
    public PointOfInterest? StageLoot;
    public List<PointOfInterest> KnowledgePoints = [];
    public List<PointOfInterest> PointsOfInterest = [];
    public List<EnemyGroup> EnemyGroups = [];
    public List<PointOfInterest> Hazards = [];
    public string Region = "";

    public PointOfInterest? CoopStagePartnerSpawn;

    /// <summary>What there is to look at between all that. Each stage of the story has been dealt its own.</summary>
    public SetPieceCollection? SetPieces;

    /// <summary>What the stage is remembered by. Each stage of the story has its own.</summary>
    public Wonder? Wonder;

    /// <summary>What leads through it.</summary>
    public List<LaidLine> Lines = [];

    /// <summary>The places along its paths that tell who has been there. Neighbouring stages share none.</summary>
    public List<Tableau> Tableaux = [];

    public void Check(SettingCheck check)
    {
        check.AtLeast(VerticesPerCollisionPixel, 1);
        if (SetPieces.Exists())
            check.Part(SetPieces);
    }
}

/// <summary>Enemies that stand together.</summary>
[Inline]
public sealed class EnemyGroup
{
    public int Level;
    public List<PointOfInterest> Enemies = [];
}
