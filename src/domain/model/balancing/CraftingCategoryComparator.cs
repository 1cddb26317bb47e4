/*
 * Compares categories by value and hashes each to its underlying number, so equal categories share
 * a hash.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>For tables keyed by crafting category.</summary>
public sealed class CraftingCategoryComparator : IEqualityComparer<CraftingCategory>
{
    public bool Equals(CraftingCategory x, CraftingCategory y) => x == y;

    public int GetHashCode(CraftingCategory obj) => (int)obj;
}
