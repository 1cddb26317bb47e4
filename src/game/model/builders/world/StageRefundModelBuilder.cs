namespace ORV.Builder;

/// <summary>Keeps what the start has paid back until the island map tells the player.</summary>
public sealed class StageRefundModelBuilder : BaseModelBuilder<StageRefundModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.StageRefund>(Update);

    private StageRefundModel Update(Proto.StageRefund wire)
    {
        int coins = wire.price?.amount ?? throw new InvalidDataException("A refund has no price.");

        var refund = GetOrInit<StageRefundModel>();
        (refund.StageId, refund.Coins) = (wire.stage, coins);
        return refund;
    }
}
