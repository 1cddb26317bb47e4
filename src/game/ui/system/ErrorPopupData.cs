namespace ORV.Views;

/// <summary>What the error popup says; both texts are translated already.</summary>
public sealed record ErrorPopupData(bool HideCloseButton) : IModel
{
    public string LocalizedHeadline { get; init; } = "";

    public string LocalizedErrorMessage { get; init; } = "";
}
