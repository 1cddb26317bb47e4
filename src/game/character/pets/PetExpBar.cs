using ORV.Models;
using ORV.Services;

namespace ORV.Views;

/// <summary>A pet's level and how far it is to the next. Counting up and the feed button come with the pets' screens.</summary>
public sealed class PetExpBar : Component
{
    public Slider ExpSlider = null!;
    public Text LevelText = null!;

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly PetService _petService = null!;

    public void UpdateWithPetModel(PetModel? pet)
    {
        LevelText.Value = (pet?.Level ?? 0).ToString();
        ExpSlider.Value = pet switch
        {
            null => 0,
            _ when pet.Level >= _petService.GetMaxLevel() => 1,
            _ => Maths.InverseLerp(RequiredFor(pet.Level), RequiredFor(pet.Level + 1), pet.Experience),
        };
    }

    private int RequiredFor(int level) => _balancingService.GetLevelDefinition(level).RequiredExperience;
}
