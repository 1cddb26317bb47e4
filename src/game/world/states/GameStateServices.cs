/*
 * Bundles shared services into one constructor argument and adds no logic: GameStateExtension
 * hands Coroutines and Assets to its base and offers the whole bundle to its subclasses as
 * Services.
 */
using Com.Quillmoor.Core.AssetProviderService;

namespace ORV.SceneStates;

/// <summary>The services that each of the game's states needs.</summary>
public sealed class GameStateServices(
    ICoroutineProvider coroutines,
    AssetProviderService assets,
    InstantiationService instantiation,
    ORVMessageBroker broker,
    ResourceLinkingService links,
    UiService ui,
    LootFeedbackService lootFeedback,
    FlowService flow)
{
    public ICoroutineProvider Coroutines => coroutines;

    public AssetProviderService Assets => assets;

    public InstantiationService Instantiation => instantiation;

    public ORVMessageBroker Broker => broker;

    public ResourceLinkingService Links => links;

    public UiService Ui => ui;

    public LootFeedbackService LootFeedback => lootFeedback;

    /// <summary>
    /// Holds references to scene objects, so LevelState and IslandMapState clear them when they
    /// unload.
    /// </summary>
    public FlowService Flow => flow;
}
