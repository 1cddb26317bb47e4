namespace ORV.Views;

/// <summary>Names the kind of pet that a popup celebrates.</summary>
public record PetDefinitionPopupData(PetDefinitionModel PetDefiniton);
