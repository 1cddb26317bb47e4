/*
 * Celebrates a rank that the pet has already reached. ShowPet, called by the base class when the
 * screen is shown, reads the new rank and fills in the badge, the bonus, the unlock panel and the
 * shards. OnScreenActive then starts the reveal, and its end brings up the confirmation button
 * through OnRevealEnded. The rank is kept in a field, because OnScreenHide must clean up the
 * texture of that same rank.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>Celebrates a pet's new rank with what it brings: a bonus, a perk or a combat action.</summary>
public sealed class PetRankUpPopupView() : PetCelebrationView<PetDefinitionPopupData>(ScreenType.PetRankUp)
{
    private const string RankUpTrigger = "skillunlock";
    private const string ShowButtonTrigger = "showButton";

    public Image PetShard = null!;
    public ModifierComponent ModifierComponent = null!;
    public LivePortrait PetImage = null!;
    public GameObject UnlockPanel = null!;
    public Image UnlockIcon = null!;
    public Text UnlockLabel = null!;
    [Animates(ShowButtonTrigger)] public Animator ConfirmButtonAnimator = null!;

    [Inject] private readonly PetRenderTextureService _petRenderTextureService = null!;

    private int _petRank;

    public override void OnScreenActive()
    {
        // Set before the trigger, so that the end of the reveal finds its handler. Without it the
        // confirmation button would not appear.
        AnimationClipCallbackHelper.AnimationStateEndedCallback = OnRevealEnded;
        Animator.SetTrigger(RankUpTrigger);
    }

    public override void OnScreenHide()
    {
        // Hidden again, so the next celebration starts without it.
        ConfirmationButton.GameObject.SetActive(false);
        _petRenderTextureService.CleanRenderTexture(Definition.Type, _petRank);
        PetImage.Clear();
    }

    protected override void ShowPet()
    {
        var pet = PetService.GetPet(Definition.Type) ?? throw new InvalidOperationException($"No {Definition.Type} is owned.");
        _petRank = pet.Rank;
        LockedPetEntry.Init(Definition, onClick: null, Link, pet);
        PetShard.Sprite = LockedPetEntry.PetShardIcon.Sprite;
        // The list starts with rank 1, so the bonus of rank 3 is at index 2. The pet must have at
        // least rank 1.
        var bonus = PetService.GetModifierListByRankForPet(Definition, pet.Level)[_petRank - 1];
        ModifierComponent.DisplayPetPlayerAttributeBonuses(bonus);
        ShowUnlock();
        // The price of the rank just reached is added to the shards still held, to show the count
        // from before the payment: a price of 40 with 5 left reads 45 / 40.
        int cost = PetService.GetShardsForNextRank(_petRank - 1);
        ShowProgress(cost + Shards, cost);
    }

    /// <summary>A new combat action comes before a perk.</summary>
    private void ShowUnlock()
    {
        // Actions known from the rank before are taken out, so what remains is new: Bite and Howl
        // after Bite alone leaves Howl. ConvertAll makes a new list, so the removal does not touch
        // the definition's.
        var actions = Definition.GetCombatActions(_petRank).ConvertAll(action => action.Type);
        foreach (var known in Definition.GetCombatActions(_petRank - 1))
            actions.Remove(known.Type);
        // The first perk of this rank, without a comparison to the rank before.
        var perk = Definition.GetPerkChances(_petRank).FirstOrDefault()?.Definition.Perk;

        UnlockPanel.SetActive(actions.Count > 0 || perk is not null);
        // The portrait and the icon share the panel: the pet is shown with a new action, the icon
        // with a perk.
        PetImage.GameObject.SetActive(actions.Count > 0);
        UnlockIcon.GameObject.SetActive(actions.Count == 0);
        if (actions is [var action, ..])
        {
            UnlockLabel.Value = Translate($"CombatAction.{action}");
            _petRenderTextureService.RenderPetOnTexture(Definition.Type, _petRank, PetImage.Target);
        }
        else if (perk is not null)
        {
            UnlockLabel.Value = Translate($"Perks.Type_{perk}");
            UnlockIcon.Sprite = ResourceLinkingService.Get<PerkResourceLink>($"{perk}")?.PerkIcon;
        }
    }

    private void OnRevealEnded(int state)
    {
        AudioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.PetGenericUnlock);
        ConfirmationButton.GameObject.SetActive(true);
        ConfirmButtonAnimator.SetTrigger(ShowButtonTrigger);
    }
}
