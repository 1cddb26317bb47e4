/*
 * Lets the player leave the stage at the press of the exit's button. Trigger calls Leave, which
 * exits at once if no goals are open and otherwise shows a confirmation that names them.
 */
namespace ORV.ActionButton.Implementation;

/// <summary>The exit of a stage. Whoever could still do something there is asked first.</summary>
public sealed class QuitStageActionButtonLocation
    : ActionButtonLocation<QuitStageActionButtonLocation.QuitStageActionButtonBehaviour>
{
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly ObjectiveService _objectiveService = null!;
    [Inject] private readonly PoiService _poiService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    private void Leave()
    {
        // The pattern needs at least one goal, so null and an empty list both lead straight out.
        // ExitStage is only handed to the popup here, not called.
        if (_objectiveService.NameOpenGoals(_poiService) is [_, ..] goals)
        {
            _uiService.Show(
                ScreenType.Confirmation,
                UiDataPopupConfirmation.LeaveGoals(_localizationService, goals, _stageService.ExitStage));
        }
        else
        {
            _stageService.ExitStage();
        }
    }

    public sealed class QuitStageActionButtonBehaviour : ActionButtonBehaviour
    {
        /// <summary>
        /// ActionButtonView skips final behaviours when it looks for the thing under the mouse, so
        /// a click on the exit itself does not stand for its button.
        /// </summary>
        public override bool IsFinal => true;

        public override void Trigger() => GetLocation<QuitStageActionButtonLocation>().Leave();
    }
}
