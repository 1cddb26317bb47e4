using ORV.Common.Controller;
using ORV.Objectives.Events;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The HUD of a stage: it adds the map, the stars, broken equipment, found blueprints and the flash of a blow.</summary>
public sealed class HudView : BaseHudView
{
    private const int LargestQuietLoss = 10;
    private const float SecondsPerRecipe = 2;

    public Button MapButton = null!;

    /// <summary>Whoever wonders what the stars are for finds it beside the map.</summary>
    public Button StarsButton = null!;
    public LootTextComponent LootTextComponent = null!;
    [Animates("Damage")] public Animator DamageAnimator = null!;
    [Animates("FlashRed")] public Animator CornerColorsAnimator = null!;
    public FogOfWarController FowController = null!;
    public AchievedObjectivesComponent AchievedObjectives = null!;
    public RecipeUnlockNotificationSubview RecipeUnlockNotification = null!;
    public DurabilityView DurabilityView = null!;

    [Inject] private readonly BalancingService _balancingService = null!;

    private readonly Queue<RecipeDefinition> _recipeDefinitionsToShow = [];
    private Routine? _showingRecipes;
    private int _oldHitpoints;

    public override void OnScreenShow()
    {
        base.OnScreenShow();
        LootTextComponent.OnScreenOpen();
        ExpBar.ShowView();
        DurabilityView.OnScreenOpen();

        _oldHitpoints = ModelCache.Get<CharacterModel>().Health;
        Listen<CharacterModel>(UpdateHitpointsAndCharDeadState);
        Listen<MiniGameFinishedMessage>(OnMiniGameFinishedCheckUnlockedRecipies);
        Listen<ObjectiveCompleteAnimationFinished>(banner => AchievedObjectives.Animate(banner.ObjectiveIndex, banner.Status));
        Subscribe<UiService>().BindButton(MapButton, ShowMiniMap).BindButton(StarsButton, ShowMiniMap).Finish();
    }

    public override void OnScreenActive()
    {
        base.OnScreenActive();
        AchievedObjectives.UpdateDisplay();
        ShowRecipeProgress();
    }

    public override void OnScreenHide()
    {
        base.OnScreenHide();
        ExpBar.HideView();
        LootTextComponent.OnScreenClosed();
        DurabilityView.OnScreenClose();
    }

    private void UpdateHitpointsAndCharDeadState(CharacterModel character)
    {
        // Whoever is still at full health has not been hurt, but took off what gave more of it.
        bool isHurt = character.Health < character.AttributeCurrent.MaxHitpoints;
        if (isHurt && _oldHitpoints - character.Health > LargestQuietLoss)
        {
            DamageAnimator.SetTrigger("Damage");
            CornerColorsAnimator.SetTrigger("FlashRed");
        }

        _oldHitpoints = character.Health;
    }

    /// <summary>A script that takes the map away means both doors to it.</summary>
    private void ShowMiniMap()
    {
        if (MapButton.IsActiveAndEnabled)
            UiService.Show(ScreenType.MiniMapPopup, FowController.GetFowTexture());
    }

    private void OnMiniGameFinishedCheckUnlockedRecipies(MiniGameFinishedMessage message)
    {
        foreach (string recipe in message.UnlockedRewards.Values.SelectMany(item => item.ItemDefinition.UnlockRecipes))
            _recipeDefinitionsToShow.Enqueue(_balancingService.GetRecipeDefinition(recipe));
        ShowRecipeProgress();
    }

    private void ShowRecipeProgress()
    {
        if (_showingRecipes is not { IsDone: false })
            _showingRecipes = StartRoutine(ShowRecipesInTurn());
    }

    private IEnumerator<Wait> ShowRecipesInTurn()
    {
        while (_recipeDefinitionsToShow.Count > 0)
        {
            // The last notice may have opened a recipe's popup, and this one would open the next over it.
            yield return Wait.Until(() => !UiService.HasLoadingElements() && !UiService.IsAnyScreenOrPopupOpen());

            // A notice that was on when the HUD went away plays again first.
            if (!RecipeUnlockNotification.GameObject.ActiveSelf)
            {
                RecipeUnlockNotification.Init(_recipeDefinitionsToShow.Dequeue(), showFloatingBlueprint: true);
                RecipeUnlockNotification.GameObject.SetActive(true);
            }

            yield return Wait.Seconds(SecondsPerRecipe);
        }
    }
}
