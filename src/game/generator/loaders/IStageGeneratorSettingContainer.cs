namespace ORV.StageGenerator;

/// <summary>Picks the recipe of a generated stage.</summary>
public interface IStageGeneratorSettingContainer
{
    StageGeneratorSetting GetRandomSetting(int seed, Proto.Biome biome, string region);
}
