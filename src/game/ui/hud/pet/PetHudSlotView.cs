/*
 * Fills the pet slot from the equipped pet. Injection hands over the services, subscribes to the
 * stable and draws once; after that each stable change redraws everything through UpdateView.
 * Without a pet the whole object is switched off.
 */
namespace ORV.Views;

/// <summary>The portrait of the pet that is along, with its health and level; it needs no owner to start it.</summary>
public sealed class PetHudSlotView : Component
{
    public Image PetIcon = null!;
    public Button Button = null!;
    public Slider HealthSlider = null!;
    public PetReviveTimer PetReviveTimer = null!;
    public PetExpBar PetExpBar = null!;
    public GameObject RankUpIcon = null!;

    private ResourceLinkingService _resourceLinkingService = null!;
    private PetService _petService = null!;

    /// <summary>
    /// UpdateView comes last because it reads both fields set here.
    /// </summary>
    [Inject]
    public void AfterInject(
        ORVMessageBroker messageBroker,
        ResourceLinkingService resourceLinkingService,
        UiService uiService,
        PetService petService)
    {
        _resourceLinkingService = resourceLinkingService;
        _petService = petService;
        Button.OnClick.AddListener(() => uiService.Show(ScreenType.PetOverview));
        messageBroker.Sub<PetStableModel>(OnStableChanged);
        UpdateView();
    }

    private void OnStableChanged(PetStableModel stable) => UpdateView();

    private void UpdateView()
    {
        // The service's entry for that type is preferred; the equipped one serves if there is
        // none.
        var pet = _petService.GetEquippedPet() is { } equipped ? _petService.GetPet(equipped.Type) ?? equipped : null;
        GameObject.SetActive(pet is not null);
        if (pet is null)
            return;

        _resourceLinkingService.GetInCoroutine<PetResourceLink>(
            pet.Type, link => PetIcon.OrNull()?.Sprite = link?.GetPetIcon(pet.Rank));
        bool isAlive = _petService.IsPetAlive(pet);
        PetIcon.Greyscale = isAlive ? 0 : 1;
        // 30 of 120 hitpoints fill a quarter; a dead pet shows 0 whatever its health says.
        HealthSlider.Value = isAlive ? Maths.InverseLerp(0, pet.AttributeCurrent.MaxHitpoints, pet.Health) : 0;
        PetExpBar.UpdateWithPetModel(pet);
        RankUpIcon.SetActive(_petService.CanPetRankUp(pet));
        InitReviveTimer(pet, isAlive);
    }

    private void InitReviveTimer(PetModel pet, bool isAlive)
    {
        // Must come before StartTimer, which hides the timer itself if no time is left; the other
        // way round it would reappear.
        PetReviveTimer.GameObject.SetActive(!isAlive);
        if (isAlive)
            PetReviveTimer.StopTimer();
        else
            PetReviveTimer.StartTimer(pet);
    }
}
