namespace ORV.ActionButton.Implementation;

/// <summary>The exit of a stage.</summary>
public sealed class QuitStageActionButtonLocation
    : ActionButtonLocation<QuitStageActionButtonLocation.QuitStageActionButtonBehaviour>
{
    [Inject] private readonly StageService _stageService = null!;

    public sealed class QuitStageActionButtonBehaviour : ActionButtonBehaviour
    {
        public override void Trigger() => GetLocation<QuitStageActionButtonLocation>()._stageService.ExitStage();
    }
}
