namespace ORV.Views;

/// <summary>Sells a hamper of pet food.</summary>
public sealed class PremiumPetFoodSalePopupView : BasePremiumSalePopupView;
