using System.Text;

namespace ORV.Models;

/// <summary>What the shop sells.</summary>
public sealed class PaymentProductListModel : IModel
{
    public List<PaymentProduct> Products { get; set; } = [];
    public List<PaymentBundle> Bundles { get; set; } = [];
    public List<PaymentSubscription> Subscriptions { get; set; } = [];
    public List<PaymentBuildingOffer> BuildingOffers { get; set; } = [];

    /// <summary>A product of the store; a date that the server leaves out is the Unix epoch.</summary>
    public sealed class PaymentProduct
    {
        /// <summary>Empty for what is paid in premium currency.</summary>
        public string Code { get; set; } = "";
        public DateTime StartDate { get; set; } = DateTime.UnixEpoch;
        public DateTime EndDate { get; set; } = DateTime.UnixEpoch;
        public int Amount { get; set; }

        public override string ToString() => Code;
    }

    /// <summary>An offer in the shop.</summary>
    public abstract class BasePaymentOffer
    {
        public string Type { get; set; } = "";
        public int OfferId { get; set; }
        public int PremiumCost { get; set; }

        /// <summary>The price that is shown crossed out.</summary>
        public int PremiumRegularCost { get; set; }
        public PaymentProduct Product { get; set; } = new();

        public bool IsPermanent() => Product.StartDate == DateTime.UnixEpoch && Product.EndDate == DateTime.UnixEpoch;

        public bool IsTimedOffer() => !IsPermanent();

        public bool IsOneTimeOffer() => !IsPermanent();

        public bool IsRealMoneyOffer() => Product.Code.Length > 0;

        public bool IsDiamondOffer() => PremiumCost > 0;

        public bool IsRunningOffer(DateTime now) => !IsPermanent() && now < Product.EndDate;

        public override string ToString() => $"{Type}: {Product.EndDate}";
    }

    /// <summary>A building level at a discount in percent.</summary>
    public sealed class PaymentBuildingOffer : BasePaymentOffer
    {
        public string Building { get; set; } = "";
        public int BuildingLevel { get; set; }
        public int Discount { get; set; }
    }

    /// <summary>Several items at one price.</summary>
    public sealed class PaymentBundle : BasePaymentOffer
    {
        public List<InventoryItemModel> Items { get; set; } = [];
        public InventoryItemModel? HighlightedItem { get; set; }

        public override string ToString()
        {
            var text = new StringBuilder().AppendLine(Type).AppendLine(HighlightedItem?.ToString());
            foreach (var item in Items)
                text.AppendLine(item.ToString());
            return text.ToString();
        }
    }

    /// <summary>Premium currency every day for a while, at a discount in percent.</summary>
    public sealed class PaymentSubscription : BasePaymentOffer
    {
        public int Duration { get; set; }
        public int Discount { get; set; }
    }
}
