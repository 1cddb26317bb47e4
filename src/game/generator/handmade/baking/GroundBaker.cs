using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StoryStage;

/// <summary>Makes the ground of an outdoor plan with the generator's own steps, so that both kinds of stage look alike.</summary>
public sealed class GroundBaker
{
    /// <summary>Metres of land or water around the plan: as far as the camera sees.</summary>
    public const int Margin = 12;

    private const float LedgeHeight = 1;
    private const int SteepLayer = 4;

    private readonly GroundPlan _plan;
    private readonly HeightMapModuleConfiguration _relief;
    private readonly char[,] _forms;

    /// <exception cref="InvalidSettingException">The relief was refused.</exception>
    public GroundBaker(GroundPlan plan, HeightMapModuleConfiguration relief)
    {
        SettingCheck.Require(relief);
        if (relief.SegmentLength * relief.SegmentsPerCollisionField != 1)
            throw new InvalidSettingException($"A pixel of the relief {relief.Name} must be one metre.");

        (_plan, _relief) = (plan, relief);
        int patch = relief.TerrainPatchResolution / relief.SegmentsPerCollisionField;
        Side = (Math.Max(plan.Width, plan.Length) + 2 * Margin + patch - 1) / patch * patch;
        _forms = new char[Side, Side];
        foreach (var (x, z) in _forms.Positions())
            _forms[x, z] = plan.FormAt(x - Margin, z - Margin);
    }

    /// <summary>Of the whole terrain, in metres.</summary>
    public int Side { get; }

    private int Segments => _relief.SegmentsPerCollisionField;

    public HeightMap Bake(int seed, TerrainMaterialModuleConfiguration rules, SplatmapModuleConfiguration tint)
    {
        var state = new RandomStream(seed).State;
        bool[,] blocked = PerVertex(_forms, form => !GroundPlan.IsWalkable(form));
        var map = new HeightMapModule().Generate(state, blocked, _relief, PerVertex(_forms, form => form == GroundPlan.Water));

        // The rules go by height, and would take a way on a ledge for a bank. So only the steep ground is asked again.
        var material = new TerrainMaterialModule().Generate(state, map, Side * Segments, rules);
        AddLedges(map);
        Paint(material.GetMaterialWeights(), new TerrainMaterialModule().Generate(state, map, Side * Segments, rules));
        map.SetSplatmapData(new SplatmapModule().Generate(state, material, map.heightMapResolution, tint));
        Trail.Tread(map.GetSplatmapData()!.GetVertexColors()!, blocked);
        return map;
    }

    private void AddLedges(HeightMap map)
    {
        float[,] rise = PerVertex(Terraces.LevelsOf(_forms), level => level * LedgeHeight / map.scaleY);
        Smoother.Smooth(rise, ArrayMaskTool.SMOOTH_MATRIX_3x3, rounds: 1);
        ArrayMaskTool.AddMask(map.Heights, rise);
    }

    /// <summary>Strokes are softened, so that their corners come out round.</summary>
    private void Paint(float[,,] weights, TerrainMaterialData withLedges)
    {
        int layers = weights.GetLength(2);
        float[,,] strokes = new float[Side * Segments, Side * Segments, layers];
        foreach (var (x, z) in ArrayMaskTool.Positions(Side * Segments, Side * Segments))
        {
            if (_plan.PaintAt(x / Segments - Margin, z / Segments - Margin) is { } layer && layer < layers)
                strokes[x, z, layer] = 1;
            else if (layers > SteepLayer)
                strokes[x, z, SteepLayer] = withLedges.GetMaterialWeights()[x, z, SteepLayer];
        }
        Smoother.Smooth(strokes, ArrayMaskTool.SMOOTH_MATRIX_5x5);

        for (int cell = 0; cell < weights.Length; cell += layers)
        {
            var stroke = strokes.Cells().Slice(cell, layers);
            float left = MathF.Max(1 - stroke.ToArray().Sum(), 0);
            for (int layer = 0; layer < layers; layer++)
                weights.Cells()[cell + layer] = weights.Cells()[cell + layer] * left + stroke[layer];
        }
    }

    private TVertex[,] PerVertex<TCell, TVertex>(TCell[,] cells, Func<TCell, TVertex> convert)
    {
        var vertices = new TVertex[Side * Segments + 1, Side * Segments + 1];
        foreach (var (x, z) in vertices.Positions())
            vertices[x, z] = convert(cells[Math.Min(x / Segments, Side - 1), Math.Min(z / Segments, Side - 1)]);
        return vertices;
    }
}
