/*
 * Shows a pet's shards against the number needed for its next rank. Init remembers the definition,
 * so SetProgress can be called alone to redraw the bar when just the shards have changed.
 */
namespace ORV.Views;

/// <summary>The shards that the player has of those that summon a pet or raise its rank.</summary>
public sealed class PetProgressSlider : Component
{
    public Slider CurrentPetRankSlider = null!;
    public Text CurrentPetProgressText = null!;
    public Image FillImage = null!;

    /// <summary>Runs, like <see cref="Shine"/>, while there are enough.</summary>
    public Animator? Animator;

    public GameObject? Shine;
    public Sprite BlueFill = null!;
    public Sprite GreenFill = null!;
    public Sprite RedFill = null!;

    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    private PetDefinitionModel? _definition;

    public void Init(PetDefinitionModel? definition)
    {
        _definition = definition;
        SetProgress();
    }

    public void SetProgress()
    {
        // Without a pet, the bar is empty and has no text.
        if (_definition is not { } pet)
        {
            (CurrentPetRankSlider.Value, CurrentPetProgressText.Value) = (0, "");
            return;
        }

        var (shards, needed) = (_petService.GetAmountOfPetShards(pet), _petService.GetShardsForNextRank(pet));
        bool isMaxRank = _petService.IsPetMaxRank(pet);
        // The highest rank counts as full whatever the shards. A need of 0 is full as well, which
        // keeps the division below from dividing by zero.
        bool isFull = isMaxRank || shards >= needed;
        // Red for a dead pet goes before the other colours, even with enough shards.
        FillImage.Sprite = !_petService.IsPetAlive(pet.Type) ? RedFill : isFull ? GreenFill : BlueFill;
        Animator?.IsEnabled = isFull;
        Shine?.SetActive(isFull);
        // 30 of 40 shards give 0.75; with 50 of 40 the bar stops at 1 while the text still says
        // 50/40.
        CurrentPetRankSlider.Value = isFull ? 1 : (float)shards / needed;
        CurrentPetProgressText.Value =
            isMaxRank ? _localizationService.GetTranslation("CharacterLevelUpView.MaxLevel") : $"{shards}/{needed}";
    }
}
