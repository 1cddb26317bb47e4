namespace ORV.Builder;

/// <summary>Keeps what the start has paid back until the island map tells the player.</summary>
public sealed class StageRefundModelBuilder : BaseModelBuilder<StageRefundModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.Identifier>(Update);

    private StageRefundModel Update(Proto.Identifier wire)
    {
        var refund = GetOrInit<StageRefundModel>();
        refund.StageId = wire.id;
        return refund;
    }
}
