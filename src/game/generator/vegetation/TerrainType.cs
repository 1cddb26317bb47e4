namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>What a piece of ground is like: blocked, under water, and which of the five layers it mostly shows.</summary>
[Flags]
public enum TerrainType
{
    Collision = 1,
    Water = 2,
    Material0 = 4,
    Material1 = 8,
    Material2 = 16,
    Material3 = 32,
    Material4 = 64,
}

/// <summary>Questions about sets of terrain types.</summary>
public static class TerrainTypeExtension
{
    public const TerrainType MaterialFlags = (TerrainType)124;

    public static bool HasAllFlags(this TerrainType mask, TerrainType flag) => (mask & flag) == flag;

    public static bool HasOneFlag(this TerrainType mask, TerrainType flag) => (mask & flag) != 0;

    public static TerrainType SetFlag(this TerrainType mask, TerrainType flag) => mask | flag;

    public static TerrainType[] GetEnumArray() => Enum.GetValues<TerrainType>();

    public static TerrainType[] GetDefinedTypes(this TerrainType types) =>
        Array.FindAll(GetEnumArray(), type => types.HasAllFlags(type));

    /// <summary>They share a layer, and agree on being blocked and on being under water.</summary>
    public static bool Matches(this TerrainType a, TerrainType b) =>
        (a & b).HasOneFlag(MaterialFlags) && !(a ^ b).HasOneFlag(TerrainType.Collision | TerrainType.Water);
}
