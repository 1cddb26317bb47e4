/*
 * Feeds one pet while the popup is open. OnScreenShow picks the pet, binds the buttons, listens
 * for changes and has the pet rendered into the portrait. Feeding goes through PetService; the
 * experience bar then notices the pet's new figures by itself and publishes PetFeedLevelUp, which
 * sets off the particles and another cheer. Changes of the backpack or the stable lead to Refresh,
 * which decides what can still be fed.
 */
using ORV.Helpers;
using static ORV.Models.CharacterModel.Freemium;

namespace ORV.Views;

/// <summary>Feeds a pet from the backpack, or for free after a video, while its experience bar fills.</summary>
public sealed class PetFeedPopupView : BaseDataView<PetModel>
{
    public VideoAdComponent VideoAdComponent = null!;

    /// <summary>Holds the video's button, which hides itself for reasons of its own.</summary>
    public GameObject VideoOffer = null!;

    public Button CloseButton = null!;
    public PetExpBar PetExpBar = null!;
    public Text XpUntilLevelCapText = null!;
    public ParticleEffect PetLevelUpParticleSystem = null!;
    public PetFoodSlot[] Foods = [];
    public LivePortrait PetImage = null!;

    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly PetRenderTextureService _petRenderTextureService = null!;

    private PetModel _pet = null!;
    /// <summary>
    /// The rank that the texture was rendered for. Rendering, cheering and cleaning must name the
    /// same one, even if the pet's rank changes while the popup is open.
    /// </summary>
    private int _shownRank;

    private InventoryModel Backpack => ModelCache.Get<InventoryModel>();

    public override void OnScreenHide()
    {
        VideoAdComponent.HideView();
        _petRenderTextureService.CleanRenderTexture(_pet.Type, _shownRank);
        PetImage.Clear();
    }

    protected override void OnScreenShow(PetModel? viewData)
    {
        ArgumentNullException.ThrowIfNull(viewData);
        // Prefers the stable's present object for this type; the one passed in serves when the
        // stable has none.
        _pet = _petService.GetPet(viewData.Type) ?? viewData;
        // Switches on the counting, without which feeding would not move the bar.
        PetExpBar.InitView();
        PetExpBar.UpdateWithPetModel(_pet);
        var buttons = Subscribe<UiService>().BindButton(CloseButton, ui => ui.Hide(ScreenType.PetFeed));
        foreach (var slot in Foods)
            buttons.BindButton(slot.Button, () => Feed(slot.Food.Name));
        Listen<InventoryModel>(_ => Refresh());
        Listen<PetStableModel>(OnStableChanged);
        Listen<PetFeedLevelUp>(OnLevelUp);
        VideoAdComponent.ShowView();
        VideoAdComponent.UpdateView(OnVideoAddWatched);
        _petRenderTextureService.RenderPetOnTexture(_pet.Type, _shownRank = _pet.Rank, PetImage.Target);
        Refresh();
    }

    /// <summary>A stable from the server brings a new object for the same pet.</summary>
    private void OnStableChanged(PetStableModel stable)
    {
        // Passed on only when it differs, because UpdateWithPetModel jumps to the final figures
        // and would cut short a count in progress.
        if (_petService.GetPet(_pet.Type) is { } current && current != _pet)
            PetExpBar.UpdateWithPetModel(_pet = current);
        Refresh();
    }

    private void Refresh()
    {
        // At the highest level this one flag disables the foods and hides both the video offer and
        // the text about missing experience.
        bool canGrow = !_petService.IsMaxLevel(_pet);
        foreach (var slot in Foods)
            slot.Show(Backpack, canGrow);
        int cap = _petService.GetMaxLevel();
        // Both are totals: a cap at 5000 and a pet with 1200 leave 3800 to go.
        int missing = _balancingService.GetLevelDefinition(cap).RequiredExperience - _pet.Experience;
        XpUntilLevelCapText.GameObject.SetActive(canGrow);
        XpUntilLevelCapText.Value = LocalizationService.GetFormattedString("Pets.XPUntilLevelCap", missing, cap);
        VideoOffer.SetActive(canGrow);
    }

    private void Feed(string foodType)
    {
        // Relies on GetItem finding the food; the slot makes its button interactable only while
        // the backpack's count is above 0.
        _petService.FeedPet(_pet, _inventoryService.GetItem(foodType, Backpack)!, Backpack);
        Rejoice(SfxConstants.SfxResource.PetGenericFeed);
    }

    private void OnVideoAddWatched(bool success)
    {
        // The callback is handed over again before the result is checked, so that happens after a
        // failed video too.
        VideoAdComponent.UpdateView(OnVideoAddWatched);
        // Nothing is fed when the video failed, or when the balancing names no free food.
        if (!success || _balancingService.GetFreemiumDefinition(nameof(FreemiumType.PET_FEED))?.ItemDefinition is not { } food)
            return;

        _petService.FeedPetFreemium(_pet, food);
        Rejoice(SfxConstants.SfxResource.PetGenericFeed);
    }

    private void OnLevelUp(PetFeedLevelUp levelUp)
    {
        // Clears what is left of the last burst, since several level-ups can follow each other
        // within moments.
        PetLevelUpParticleSystem.Clear();
        PetLevelUpParticleSystem.Play();
        Rejoice(SfxConstants.SfxResource.PetGenericLevelUp);
    }

    private void Rejoice(SfxConstants.SfxResource sound)
    {
        _audioService.PlaySfxFromUiResourceLink(sound);
        // The sound plays regardless, but the rendered pet cheers only while the popup is active.
        if (IsActiveAndEnabled)
            _petRenderTextureService.GetProfileCameraProxy(_pet.Type, _shownRank).Cheer();
    }
}
