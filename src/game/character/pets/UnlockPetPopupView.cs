namespace ORV.Views;

/// <summary>Announces that the shards for a new pet are together.</summary>
public sealed class UnlockPetPopupView : BaseDataView<UnlockPetPopupView.ScreenData>
{
    public sealed record ScreenData(PetDefinitionModel PetDefiniton, Action? HideScreenCallback = null)
        : PetDefinitionPopupData(PetDefiniton);
}
