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

    public Sprite? GetBackgroundForBiome(Biome biome) => biome switch
    {
        Biome.BEACH => BeachBackground,
        Biome.JUNGLE => JungleBackground,
        Biome.DESERT => DesertBackground ?? DefaultBackground,
        Biome.RUIN => RuinBackground ?? DefaultBackground,
        _ => DefaultBackground,
    };
}
