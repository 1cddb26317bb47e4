namespace ORV.Msgs.GameStateManager;

/// <summary>The server has accepted the start of a stage; the level state comes next.</summary>
public sealed record StageLoadRequest(StageModel StageModel, StageDefinitionModel StageDefinitionModel);
