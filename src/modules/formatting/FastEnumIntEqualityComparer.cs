using System.Runtime.CompilerServices;

namespace CoreModules;

/// <summary>Compares and hashes the values of a 32-bit enumeration by their numbers, without boxing them.</summary>
public sealed class FastEnumIntEqualityComparer<TEnum> : IEqualityComparer<TEnum> where TEnum : struct, Enum
{
    public bool Equals(TEnum x, TEnum y) => ToInt(x) == ToInt(y);

    public int GetHashCode(TEnum value) => ToInt(value);

    private static int ToInt(TEnum value) => Unsafe.BitCast<TEnum, int>(value);
}
