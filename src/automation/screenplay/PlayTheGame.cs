/*
 * Gives an actor's tasks and questions their driver: Actor.Can stores the ability, and As fetches
 * it or throws if the actor lacks it.
 */
using UIAutomation.TestModule;

namespace UIAutomation.Screenplay;

/// <summary>The ability to reach the game, through a driver.</summary>
public sealed class PlayTheGame(EngineDriver driver) : IAbility
{
    public EngineDriver Driver => driver;

    public Actor? Actor { get; private set; }

    public static PlayTheGame With(EngineDriver driver) => new(driver);

    public static PlayTheGame As(Actor actor) =>
        actor.AbilityTo<PlayTheGame>() ?? throw new ActorDoesNotHaveTheAbilityException($"{actor.Name} can not play the game.");

    /// <summary>
    /// An instance given to two actors remembers the last one.
    /// </summary>
    public IAbility AsActor(Actor actor)
    {
        Actor = actor;
        return this;
    }
}
