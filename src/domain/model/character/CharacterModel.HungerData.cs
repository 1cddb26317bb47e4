using static ORV.Models.BalancingModel;

namespace ORV.Models;

public sealed partial class CharacterModel
{
    /// <summary>How hungry the character is; suffering starts when <see cref="Current"/> reaches <see cref="Max"/>.</summary>
    public sealed class HungerData : IModel
    {
        public const float Tolerance = 0.001f;
        public const string SufferingBuffType = "Suffering";

        public bool HasFoodBuff { get; set; }
        public bool IsSuffering { get; set; }
        public float Current { get; set; }
        public float Max { get; set; } = 100;
        public BuffDefinition? CurrentFoodBuff { get; set; }

        public BuffDefinition Suffering { get; set; } =
            new() { Type = SufferingBuffType, Category = BuffCategory.Debuff, Duration = 10 };

        public static bool operator ==(HungerData? left, HungerData? right) => Equals(left, right);

        public static bool operator !=(HungerData? left, HungerData? right) => !Equals(left, right);

        /// <summary>Compares exactly, where the operators allow for <see cref="Tolerance"/>.</summary>
        public bool Equals(HungerData? other) =>
            other is not null && HasSameFlags(other) && Current == other.Current && Max == other.Max;

        public override bool Equals(object? obj) =>
            obj is HungerData other
            && HasSameFlags(other)
            && Math.Abs(Current - other.Current) < Tolerance
            && Math.Abs(Max - other.Max) < Tolerance;

        // The numbers stay out: records that are equal within the tolerance must hash alike.
        public override int GetHashCode() => HashCode.Combine(HasFoodBuff, IsSuffering);

        private bool HasSameFlags(HungerData other) => HasFoodBuff == other.HasFoodBuff && IsSuffering == other.IsSuffering;
    }
}
