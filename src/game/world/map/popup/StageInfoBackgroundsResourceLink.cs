using ORV.Proto;

namespace ORV.ResourceLinking;

/// <summary>The pictures behind a stage's popup.</summary>
public class StageInfoBackgroundsResourceLink : Asset
{
    public Sprite? DefaultBackground;
    public Sprite? BeachBackground;
    public Sprite? JungleBackground;
    public Sprite? DesertBackground;
    public Sprite? RuinBackground;

    /// <summary>For the regions whose coast and inland look other than a beach and a jungle.</summary>
    public List<RegionBackgrounds> Regions = [];

    public Sprite? GetBackground(string region, Biome biome) =>
        Regions.Find(backgrounds => backgrounds.Region == region) is { } own
            ? biome == Biome.BEACH ? own.Coast : own.Inland
            : GetBackgroundForBiome(biome);

    public Sprite? GetBackgroundForBiome(Biome biome) => biome switch
    {
        Biome.BEACH => BeachBackground,
        Biome.JUNGLE => JungleBackground,
        Biome.DESERT => DesertBackground ?? DefaultBackground,
        Biome.RUIN => RuinBackground ?? DefaultBackground,
        _ => DefaultBackground,
    };

    /// <summary>The pictures of the two landscapes that a region's stages are generated in.</summary>
    [Inline]
    public class RegionBackgrounds
    {
        public string Region = "";
        public Sprite? Coast;
        public Sprite? Inland;
    }
}
