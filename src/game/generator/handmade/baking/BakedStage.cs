/*
 * Turns a hand-made plan into what a scene loads: an XML template and, outdoors, a packed terrain.
 * Bake parses the plan and goes indoors if its head has a kit, outdoors otherwise; both ways
 * return a record that lives only in memory. Save writes it under the asset folder unless
 * IsSavedIn finds the same content there already. StaleBakeCheck bakes anew and asks IsSavedIn
 * too, to find plans whose stored bake is out of date.
 */
using System.Xml.Linq;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StageGenerator.Modules.TerrainMaterial;
using static ORV.StageGenerator.Modules.HeightMap.HeightMap;

namespace ORV.StoryStage;

/// <summary>What a plan is baked into: the template that its scene starts from, and outdoors the stored terrain.</summary>
public sealed record BakedStage(string Name, string Template, byte[]? Terrain)
{
    /// <summary>
    /// Names both the directory on disk and the path in the template's BinaryFile, so the two stay
    /// in step.
    /// </summary>
    public const string Folder = "stages";

    private const string PlanFolder = "../art/stages";
    private const int IndoorCellSize = 2;

    /// <summary>
    /// Ground that falls by more metres within a cell is the face of a cliff. Whoever stepped on it would sink behind the rim.
    /// </summary>
    private const float DeepestStep = 1.5f;

    private static readonly string[] AtlasFields =
        ["GroundTexture", "Material1Texture", "Material2Texture", "Material3Texture", "Material4Texture"];

    /// <summary>None where the game is shipped without its art scripts.</summary>
    public static string[] FindPlans(string assetFolder) =>
        Path.Combine(assetFolder, PlanFolder) is var folder && Directory.Exists(folder)
        ? [.. Directory.GetFiles(folder, "*.plan").Order(StringComparer.Ordinal)]
        : [];

    /// <exception cref="FormatException">The plan is faulty, or names what does not exist.</exception>
    public static BakedStage Bake(string planFile, Resources resources)
    {
        string name = Path.GetFileNameWithoutExtension(planFile);
        var plan = new GroundPlan(File.ReadAllText(planFile));
        try
        {
            return plan.IsIndoors ? BakeIndoors(name, plan) : BakeOutdoors(name, plan, resources);
        }
        catch (Exception problem) when (problem is FileNotFoundException or StageGenerator.InvalidSettingException)
        {
            // StaleBakeCheck catches only FormatException, so a missing file or a refused setting
            // must become one to be reported as a problem of the plan.
            throw new FormatException(problem.Message, problem);
        }
    }

    public void Save(string assetFolder)
    {
        if (IsSavedIn(assetFolder))
            return;
        Directory.CreateDirectory(Path.Combine(assetFolder, Folder));
        File.WriteAllText(FileIn(assetFolder, ".xml"), Template);
        if (Terrain is not null)
            File.WriteAllBytes(FileIn(assetFolder, ".bytes"), Terrain);
    }

    public bool IsSavedIn(string assetFolder)
    {
        try
        {
            // The terrain is compared unpacked, so a file packed differently but of equal content
            // still counts as current. Indoors the template alone decides.
            return File.ReadAllText(FileIn(assetFolder, ".xml")) == Template && (Terrain is null
                || TerrainFile.Unpack(File.ReadAllBytes(FileIn(assetFolder, ".bytes"))).SequenceEqual(
                    TerrainFile.Unpack(Terrain)));
        }
        catch (Exception problem) when (problem is IOException or InvalidDataException)
        {
            // A missing file or folder is an IOException and means "not saved";
            // InvalidDataException is not derived from it and has to be named.
            return false;
        }
    }

    private static BakedStage BakeOutdoors(string name, GroundPlan plan, Resources resources)
    {
        var baker = new GroundBaker(plan, resources.Require<HeightMapModuleConfiguration>(plan["relief"]));
        var ground = baker.Bake(
            int.Parse(plan["seed"]),
            resources.Require<TerrainMaterialModuleConfiguration>("generator/handmade/materials"),
            resources.Require<SplatmapModuleConfiguration>("generator/handmade/tint"));
        // Pairs by position and stops at the shorter list: three pictures set GroundTexture,
        // Material1Texture and Material2Texture, and the other two fields get no attribute.
        var atlas = new XElement("Atlas", AtlasFields.Zip(
            plan["atlas"].Split(' ', StringSplitOptions.RemoveEmptyEntries),
            (field, picture) => new XAttribute(field, $"pictures/ground/{picture}")));

        string template = $"""
            {Heading(name)}
            <object use="templates/handmade/outdoors">
              <SerializedStageLoader BinaryFile="{Folder}/{name}">
                {atlas}
              </SerializedStageLoader>
              <child at="Terrain/Water">
                <WaterPlaneInitializer Size="{-baker.Side / 2} {-baker.Side / 2} {baker.Side} {baker.Side}" />
              </child>
              <child at="Vegetation"><StageScatter Plants="{plan["plants"]}" Seed="{plan["seed"]}" /></child>
              <child at="Ways">
                <PlanGrid>{RowsOf(plan, first: -GroundBaker.Margin, baker.Side, IsCliff)}</PlanGrid>
              </child>
            </object>

            """;
        return new BakedStage(name, template, TerrainFile.Write(SerializableHeightMapData.CreateFromHeightMap(ground, null)));

        // Asks the finished ground, ledges included. The terrain begins Margin metres before the
        // plan, so plan cell (0, 0) has its corners at 12 and 13.
        bool IsCliff(int x, int z)
        {
            var corners = from side in (int[])[0, 1]
                          from end in (int[])[0, 1]
                          select ground.GetWorldYForWorldCoordinates(x + GroundBaker.Margin + side, z + GroundBaker.Margin + end);
            // Corners at 0, 0, 1 and 1.6 differ by 1.6, which closes the cell; a difference of
            // exactly 1.5 leaves it open.
            return corners.Max() - corners.Min() > DeepestStep;
        }
    }

    internal static BakedStage BakeIndoors(string name, GroundPlan plan)
    {
        // The grid is made square: a plan of 10 by 14 cells gets 14 by 14 and a map side of 28.
        // The added cells come out closed, since FormAt gives nothing walkable beyond the edges.
        int side = Math.Max(plan.Width, plan.Length);
        string template = $"""
            {Heading(name)}
            <object use="templates/handmade/indoors">
              <IndoorStageLoader MapSideWith="{side * IndoorCellSize}" />
              <child at="Ways">
                <PlanGrid CellSize="{IndoorCellSize}" Kit="{plan["kit"]}">{RowsOf(plan, first: 0, side)}</PlanGrid>
              </child>
            </object>

            """;
        return new BakedStage(name, template, null);
    }

    /// <summary>
    /// Belongs to Template, which IsSavedIn compares as text, so another wording makes saved bakes
    /// stale.
    /// </summary>
    private static string Heading(string name) => $"<!-- Baked from art/stages/{name}.plan by \"art/build stages\". -->";

    private static string RowsOf(GroundPlan plan, int first, int side, Func<int, int, bool>? isClosed = null)
    {
        // Runs z downwards, so the northern row comes first, as in the plan's text. With first -12
        // and side 48, both axes go from -12 to 35. Only walkable cells are put to isClosed.
        var rows = Enumerable.Range(first, side).Reverse().Select(z => string.Concat(Enumerable.Range(first, side)
            .Select(x => GroundPlan.IsWalkable(plan.FormAt(x, z)) && isClosed?.Invoke(x, z) != true
                ? PlanGrid.Open
                : PlanGrid.Closed)));
        return $"<Rows>\n      {string.Join(",\n      ", rows)}\n    </Rows>";
    }

    private string FileIn(string assetFolder, string extension) => Path.Combine(assetFolder, Folder, Name + extension);
}
