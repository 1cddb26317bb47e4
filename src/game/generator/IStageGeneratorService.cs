namespace ORV.StageGenerator;

/// <summary>Turns a random state and a setting into a stage, in the objects that a loader hands it.</summary>
/// <remarks>Outdoors that takes several frames where somebody watches.</remarks>
public interface IStageGeneratorService
{
    /// <param name="prepareContent">Fills the setting with what is to be placed, while the ground is made.</param>
    /// <exception cref="InvalidSettingException">The setting was refused, or its tiles could not be laid.</exception>
    IEnumerator<Wait> GenerateStage(
        RandomState randomState, StageGeneratorSetting setting, SceneHeightMap terrain, GameObject poiRoot,
        GameObject vegetationRoot, IEnumerator<Wait>? prepareContent = null);

    /// <inheritdoc cref="GenerateStage"/>
    void GenerateIndoorStage(
        RandomState randomState, IndoorStageGeneratorSetting setting, IndoorMap indoorMap, GameObject poiRoot,
        GameObject vegetationRoot);
}
