/*
 * Draws a pet's badge from its definition, its resources and, if it is owned, the pet itself. Init
 * sets the shards, the icon, the rank and the click handler in one go, and can be called again for
 * another pet. Icon and stars follow the pet passed in, whereas alive, equipped and ready to rank
 * up are asked of PetService by type.
 */
namespace ORV.Views;

/// <summary>A pet's badge: its picture, its rank in stars and its shards; a shadow while nothing of it has been found.</summary>
public sealed class PetListItem : Component
{
    public Image PetIcon = null!;
    public PetProgressSlider ProgressSlider = null!;
    public Toggle Toggle = null!;
    public List<Toggle> StarToggle = [];
    public GameObject Lock = null!;
    public GameObject StarsRoot = null!;
    public GameObject EquippedImage = null!;
    public GameObject ArrowImage = null!;
    public GameObject DeadImage = null!;
    public Image PetShardIcon = null!;

    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;

    /// <param name="pet">None shows the kind as not summoned.</param>
    public void Init(PetDefinitionModel definition, Action<PetDefinitionModel>? onClick, PetResourceLink? link, PetModel? pet)
    {
        ProgressSlider.Init(definition);
        SetIcon(definition, link, pet);
        SetRank(definition, pet?.Rank ?? 0);
        // Switching off raises this event as well, when another badge of the group is picked, so
        // only switching on counts as a choice. Popups pass no handler.
        Toggle.OnValueChanged.SetListener(isOn =>
        {
            if (isOn)
                onClick?.Invoke(definition);
        });
    }

    /// <summary>
    /// Init sets this from the rank, so a caller that wants another state must call it after Init.
    /// </summary>
    public void SetLocked(bool isLocked)
    {
        Lock.SetActive(isLocked);
        PetIcon.Greyscale = isLocked ? 1 : 0;
    }

    private void SetIcon(PetDefinitionModel definition, PetResourceLink? link, PetModel? pet)
    {
        // One shard is enough to show the real picture, which is then the one for rank 0.
        bool isKnown = pet is not null || _petService.GetAmountOfPetShards(definition) > 0;
        PetIcon.Sprite = isKnown ? link?.GetPetIcon(pet?.Rank ?? 0) : link?.PetUnknownIcon;
        bool isAlive = _petService.IsPetAlive(definition.Type);
        EquippedImage.SetActive(_petService.IsPetEquipped(definition.Type));
        DeadImage.SetActive(!isAlive);
        ArrowImage.SetActive(isAlive && _petService.CanPetRankUp(definition.Type));
        PetShardIcon.Sprite = _resourceLinkingService.Get<CurrencyResourceLink>(definition.ShardCurrency)?.CurrencyIcon;
        // Must follow the arrow's update, whose state it reads. Of the three marks one shows:
        // dead, else the arrow when a rank-up is possible, else the shard.
        PetShardIcon.GameObject.SetActive(isAlive && !ArrowImage.ActiveSelf);
    }

    private void SetRank(PetDefinitionModel definition, int rank)
    {
        foreach (var (index, star) in StarToggle.Index())
        {
            // The definition has one attribute entry for each star: with 5 entries and rank 2, the
            // first five stars show and the first two of them are lit.
            star.GameObject.SetActive(index < definition.BasePlayerAttributes.Count);
            star.IsOn = index < rank;
        }

        StarsRoot.SetActive(rank > 0);
        // Rank 0 stands for a pet that is not summoned.
        SetLocked(rank == 0);
    }
}
