using ORV.Services;
using UIAutomation.Screenplay;

namespace UIAutomation.TestModule;

/// <summary>A generated stage.</summary>
public sealed class StagePage(EngineDriver driver) : BasePage(driver)
{
    public const string StageSceneName = "StageGeneratorScene";

    public static readonly By CharacterSpawnPoint = By.Id("GAME::POI_PlayerSpawnPoint_Clone__index1");

    public static SceneNameQuestion GetSceneName() => new(StageSceneName);

    /// <summary>None outside a stage, and until a cheat has given the player one.</summary>
    public static CheatModule? GetCheatModule() =>
        GameObject.Find("POI PlayerSpawnPoint(Clone)")?.GetComponentInChildren<CheatModule>();

    public override By GetMandatoryDisplayElement() => CharacterSpawnPoint;
}
