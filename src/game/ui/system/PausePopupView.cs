namespace ORV.Views;

/// <summary>Holds the game. In a battle it also offers a way out, once the tutorial is over.</summary>
public sealed class PausePopupView : BaseDataView<PausePopupView.PausePopupData>
{
    public Button CloseButton = null!;
    public Button QuitButton = null!;

    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly CombatPreparationService _combatPreparationService = null!;

    /// <summary>The engine's time stands whenever it shows, and then runs on at the speed that it had.</summary>
    public override void OnScreenHide() => World.Clock.EndFactor(TimeFactors.PausePopup);

    protected override void OnScreenShow(PausePopupData? viewData)
    {
        World.Clock.SetFactor(TimeFactors.PausePopup, 0);
        UiService.SetSpinnerVisible(false);
        QuitButton.GameObject.SetActive(viewData is { IsInCombat: true } && _characterService.HasCompletedTutorial());
        Subscribe<UiService>()
            .BindButton(CloseButton, ui => ui.Hide(ScreenType.Pause))
            .BindButton(QuitButton, AskToFlee);
    }

    /// <summary>Whoever flees gives up the stage. The battle stays on hold until there is an answer.</summary>
    private void AskToFlee()
    {
        var question = UiDataPopupConfirmation.LeaveStage(LocalizationService, ModelCache.Get<StageModel>().Definition, Flee);
        question.HoldsTime = true;
        UiService.Show(ScreenType.Confirmation, question);
    }

    private void Flee()
    {
        UiService.Hide(ScreenType.Pause);
        _combatPreparationService.Flee();
    }

    /// <summary>Where the game was when it was paused.</summary>
    public sealed record PausePopupData(bool IsInCombat);
}
