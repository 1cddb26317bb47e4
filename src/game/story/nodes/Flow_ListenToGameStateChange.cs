using ORV.Infrastructure.State;
using ORV.SceneStates;

namespace ORV.Flow;

/// <summary>Waits until a kind of game state is announced as visible, and goes on right then, even if its host is off.</summary>
public sealed class Flow_ListenToGameStateChange : LatentNode
{
    private Action<GameState>? _listener;

    public Flow_ListenToGameStateChange() => StateReady = Own(new FlowOutput());

    public enum GameStateChangeType { Any, Islandmap, Level, Combat }

    public FlowOutput StateReady { get; }

    public Flow_ListenToGameStateChange In(FlowGraph graph, GameStateChangeType type)
    {
        Arm(graph);
        Action<GameState>? listener = null;

        // An announcement that is under way still calls the listeners that it began with.
        Game.StateMachine.OnGameStateVisibleEvent += _listener = listener = state =>
        {
            if (_listener == listener && Matches(type, state))
                Finish(StateReady);
        };
        return this;
    }

    protected override void Release()
    {
        Game.StateMachine.OnGameStateVisibleEvent -= _listener;
        _listener = null;
    }

    private static bool Matches(GameStateChangeType type, GameState state) => (type, state)
        is (GameStateChangeType.Any, _)
        or (GameStateChangeType.Islandmap, IslandMapState)
        or (GameStateChangeType.Level, LevelState)
        or (GameStateChangeType.Combat, CombatGameState);
}
