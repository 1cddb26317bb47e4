/*
 * Loading pauses the clock, and unloading starts it again, so the two must come in pairs. Which
 * result screen is shown depends on the previous stage.
 */
using ORV.StageGenerator.Modules.Lighting;

namespace ORV.SceneStates;

/// <summary>Shows the result of the stage just left, with the game's clock paused.</summary>
public class StageResultState(
    GameStateServices services, TimeManager timeManager, StageService stageService, ResourceLinkingService links)
    : GameStateExtension(services, new GameStateInformations("", loadSceneWithState: false))
{
    public override IEnumerator<Wait> Load(Action? containerSceneLoadedCallback = null)
    {
        timeManager.PauseGame();
        GlobalShaderHelper.ResetAmbientLightTexture();
        yield return Wait.For(base.Load());
        // Runs only once the base load has finished, and names Result even when the co-op or story
        // screen is shown.
        BasicInformations.Scene = nameof(ScreenType.Result);
    }

    public override IEnumerator<Wait> Resume()
    {
        Report("Stage result state resume: Result");
        yield return Wait.For(base.Resume());
    }

    /// <summary>
    /// Without a yield this is no iterator: the clock restarts at the call itself, before anyone
    /// steps through the returned waits.
    /// </summary>
    public override IEnumerator<Wait> Unload()
    {
        // The scene is a screen: the UI service unloads it.
        BasicInformations.Scene = "";
        timeManager.UnpauseGame();
        Services.Flow.ClearReferences();
        return base.Unload();
    }

    protected override void LoadUiElements()
    {
        var stage = stageService.GetPreviousStage();
        // Co-op is tested first, so it wins over a story headline; without a previous stage, the
        // plain result is shown.
        ShowScreens(
            ScreenType.SpriteLayer,
            stage is { Definition.CoopOnly: true } ? ScreenType.CoopStageResult
            : stage is not null && links.GetStageResourceLink(stage.Id) is { StoryHeadline: not "" } ? ScreenType.StoryResult
            : ScreenType.Result);
    }

    /// <summary>
    /// The choice made on loading is not stored, so all three candidates are named.
    /// </summary>
    protected override void UnloadUiElements() =>
        UnloadScreens(ScreenType.SpriteLayer, ScreenType.Result, ScreenType.StoryResult, ScreenType.CoopStageResult);
}
