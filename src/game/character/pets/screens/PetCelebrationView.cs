/*
 * Shows a pet celebration in a fixed order. The sealed OnScreenShow binds the one button to hide
 * the screen named in the constructor, then calls ShowPet, which a subclass fills in. The reveal
 * comes later, when OnScreenActive sets the animator's trigger. Link, Shards and PetName all
 * derive from Definition, so they need view data to be present.
 */
using ORV.Combat;
using ORV.Helpers;

namespace ORV.Views;

/// <summary>What the popups that celebrate a pet share: its badge and shards, a reveal, and one button.</summary>
public abstract class PetCelebrationView<TData>(ScreenType screen) : BaseDataView<TData>
    where TData : PetDefinitionPopupData
{
    private const string UnlockTrigger = "unlock";

    private const float PetSoundDelay = 0.5f;

    public Text ProgressValue = null!;
    public PetListItem LockedPetEntry = null!;
    public Button ConfirmationButton = null!;
    [Animates(UnlockTrigger)] public Animator Animator = null!;
    public AnimationClipCallbackHelper AnimationClipCallbackHelper = null!;

    [Inject] protected readonly PetService PetService = null!;
    [Inject] protected readonly ResourceLinkingService ResourceLinkingService = null!;
    [Inject] protected readonly AudioService AudioService = null!;

    /// <summary>
    /// Throws without view data, and so does whatever derives from it.
    /// </summary>
    protected PetDefinitionModel Definition => ViewData?.PetDefiniton ?? throw new InvalidOperationException("No pet is named.");
    protected PetResourceLink? Link => ResourceLinkingService.Get<PetResourceLink>(Definition.Type);
    protected int Shards => PetService.GetAmountOfPetShards(Definition);
    protected string PetName => Translate($"Pets.Name_{Definition.Type}");

    public override void OnScreenActive() => Animator.SetTrigger(UnlockTrigger);

    /// <summary>
    /// Sealed, so that a subclass cannot lose the button's binding; its own set-up goes into
    /// ShowPet.
    /// </summary>
    protected sealed override void OnScreenShow(TData? viewData)
    {
        Subscribe<UiService>().BindButton(ConfirmationButton, ui => ui.Hide(screen));
        ShowPet();
    }

    protected abstract void ShowPet();

    protected void ShowProgress(int shards, int needed) => ProgressValue.Value = $"{shards} / {needed}";

    protected void PlayUnlockSounds()
    {
        AudioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.PetGenericUnlock);
        StartRoutine(PlayPetSoundDelayed(PetSoundDelay));
    }

    private IEnumerator<Wait> PlayPetSoundDelayed(float delay)
    {
        // Link is looked up after the wait, so the view data must still be there half a second
        // after the generic sound.
        yield return Wait.Seconds(delay);
        AudioService.PlaySfx(Link?.HappySound);
    }
}
