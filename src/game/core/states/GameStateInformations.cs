namespace Com.Quillmoor.Core.StateMachine;

/// <summary>What the state machine knows of a state's scene.</summary>
public class GameStateInformations(string scene, bool loadSceneWithState)
{
    /// <summary>Hidden while the state lies on the stack, and unloaded with the state; empty when there is none.</summary>
    public string Scene { get; set; } = scene;

    /// <summary>Whether the default load loads <see cref="Scene"/>.</summary>
    public bool LoadSceneWithState { get; } = loadSceneWithState;
}
