using ORV.StageGenerator.Modules.Lighting;

namespace ORV.SceneStates;

/// <summary>Shows the result of the stage just left, with the game's clock paused.</summary>
public class StageResultState(GameStateServices services, TimeManager timeManager, StageService stageService)
    : GameStateExtension(services, new GameStateInformations("", loadSceneWithState: false))
{
    public override IEnumerator<Wait> Load(Action? containerSceneLoadedCallback = null)
    {
        timeManager.PauseGame();
        GlobalShaderHelper.ResetAmbientLightTexture();
        yield return Wait.For(base.Load());
        BasicInformations.Scene = nameof(ScreenType.Result);
    }

    public override IEnumerator<Wait> Resume()
    {
        Report("Stage result state resume: Result");
        yield return Wait.For(base.Resume());
    }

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
        bool wasCoop = stageService.GetPreviousStage() is { Definition.CoopOnly: true };
        ShowScreens(ScreenType.SpriteLayer, wasCoop ? ScreenType.CoopStageResult : ScreenType.Result);
    }

    protected override void UnloadUiElements() =>
        UnloadScreens(ScreenType.SpriteLayer, ScreenType.Result, ScreenType.CoopStageResult);
}
