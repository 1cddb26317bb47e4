/*
 * Shows the progress of a blueprint and follows its own animation to the end. Init must run before
 * the host switches the object on, since it stores the recipe and hooks up BlueprintClipHelper.
 * The helper's state changes are passed on to the host's callbacks; when the idle state starts,
 * the notice switches itself off and, for a recipe that has just become whole, opens the unlock
 * popup.
 */
using ORV.Combat;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Tells of a found part of a blueprint. Its host fills it and switches it on; it switches itself off.</summary>
public sealed class RecipeUnlockNotificationSubview : Component
{
    private const string IdleState = "BluePrintNotificationIdle";

    public Text RecipeUnlockName = null!;
    public Text RecipeUnlockValue = null!;
    public Slider ProgressSlider = null!;
    public CanvasGroup NotificationCanvasGroup = null!;
    public ParticleEffect ParticleSystem = null!;
    public ParticleMagnet Magnet = null!;
    public AnimationClipCallbackHelper BlueprintClipHelper = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly CraftingService _craftingService = null!;

    private RecipeDefinition _recipe = null!;

    /// <summary>For the host: hears the id of each state that the notice's animator enters.</summary>
    [Transient]
    public Action<int>? ExternalAnimationStateStartedCallback { get; set; }

    /// <summary>For the host: hears the id of each state that the notice's animator leaves.</summary>
    [Transient]
    public Action<int>? ExternalAnimationStateEndedCallback { get; set; }

    public void Init(RecipeDefinition recipe, bool showFloatingBlueprint)
    {
        _recipe = recipe;
        // Assigned, not added, so filling the notice again replaces the handlers instead of
        // doubling them.
        BlueprintClipHelper.AnimationStateStartedCallback = AnimationStateStartedCallback;
        // The property is read when a state ends, so the host may set or change its callback after
        // Init.
        BlueprintClipHelper.AnimationStateEndedCallback = stateId => ExternalAnimationStateEndedCallback?.Invoke(stateId);
        NotificationCanvasGroup.Alpha = 0;
        ParticleSystem.GameObject.SetActive(showFloatingBlueprint);
        Magnet.Init(ParticleSystem, Magnet.Transform.Position);

        // Without an entry in the book the notice shows one part, the one it tells of.
        int collected = _craftingService.GetRecipe(recipe)?.CollectedParts ?? 1;
        // The first result gives the name; a recipe without results gets an empty one instead of
        // an exception.
        RecipeUnlockName.Value = recipe.Result is [var made, ..]
            ? _localizationService.GetTranslation($"Items.Type_{made.ItemDefinition.Type}")
            : "";
        RecipeUnlockValue.Value = $"{collected} / {recipe.RequiredParts}";
        // The maximum goes first: a slider that clamps to its range would cut 4 of 5 down to 3 if
        // an earlier recipe had needed only 3.
        ProgressSlider.MaxValue = recipe.RequiredParts;
        ProgressSlider.Value = collected;
    }

    private void AnimationStateStartedCallback(int stateId)
    {
        // The host hears of the state first, while the notice is still switched on and no popup
        // has been requested.
        ExternalAnimationStateStartedCallback?.Invoke(stateId);
        if (stateId != Animator.IdOf(IdleState))
            return;

        GameObject.SetActive(false);
        // A blueprint that still lacks parts ends here without a popup. The recipe is not marked
        // as told at this point; that takes a call to SetCompleted.
        if (_craftingService.IsNewlyUnlocked(_recipe))
            _uiService.Show(ScreenType.UnlockBlueprint, new UnlockBlueprintPopupView.PopupData(_recipe));
    }
}
