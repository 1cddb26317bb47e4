/*
 * Gives HUD tests a logged-in game with the HUD on screen, and substitutes that stand in for its
 * sound, banner and window services. The constructor binds the substitutes, logs in, then shows
 * the sprite layer and the HUD and steps until nothing is loading. Derived tests change models,
 * publish them through the broker, let frames pass, and then read widgets or what the substitutes
 * noted. Disposing the test disposes its game.
 */
using ORV.Helpers;
using ORV.Msgs.GameStateManager;
using ORV.Objectives.Notifications;
using ORV.Rules;

namespace ORV.Tests.Screens;

/// <summary>A veteran who has logged in and looks at the HUD of a stage, with all experience counted.</summary>
public abstract class HudTest : IDisposable
{
    protected HudTest()
    {
        Game = new Rig(new RigSettings
        {
            Bind = container =>
            {
                container.Bind<AudioService>().To<Ear>();
                container.Bind<NotificationManager>().To<Banners>();
                container.Bind<UiService>().To<NotingUi>();
            },
        }).LogIn();
        // With the shown experience equal to the real one, the bar has nothing left to count up
        // when a test begins.
        Game.Models.Get<LevelUpModel>().CurrentShownExp = Character.CurrentExperience;
        Ui.Show(ScreenType.SpriteLayer);
        Ui.Show(ScreenType.Hud);
        // Loading takes frames, and the view can be null until it is done, which the
        // null-forgiving operator below would hide.
        Game.StepUntil(() => !Ui.HasLoadingElements());
        Hud = Ui.GetLoadedBaseView<HudView>(ScreenType.Hud)!;
    }

    protected Rig Game { get; }

    protected HudView Hud { get; }

    protected UiService Ui => Game.Get<UiService>();

    protected CharacterModel Character => Game.Models.Get<CharacterModel>();

    protected BalancingModel Balancing => Game.Models.Get<BalancingModel>();

    protected List<SfxConstants.SfxResource> Sounds => ((Ear)Game.Get<AudioService>()).Heard;

    protected HashSet<int> PendingBanners => ((Banners)Game.Get<NotificationManager>()).Pending;

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static bool IsShown(Component widget) => widget.GameObject.ActiveInHierarchy;

    protected T Part<T>()
        where T : Component => Hud.GetComponentInChildren<T>(includeInactive: true)!;

    /// <summary>
    /// Rounds to whole frames, so a wait may be half a frame off the time asked for.
    /// </summary>
    protected void Pass(float seconds) => Game.Step(Maths.RoundToInt(seconds / TestGame.FrameSeconds));

    /// <summary>
    /// Changes the live model first and publishes it afterwards, so listeners see the new values.
    /// </summary>
    protected void Change(Action<CharacterModel> change)
    {
        change(Character);
        Game.Broker.Pub(Character);
    }

    /// <summary>As for a battle.</summary>
    protected void HideAndShowAgain()
    {
        Ui.Hide(ScreenType.Hud);
        Game.Step();
        Ui.Show(ScreenType.Hud);
        Game.Step();
    }

    protected StageModel EnterStage(int id)
    {
        var island = Game.Models.Get<IslandModel>();
        Game.Get<IslandMapService>().RequestStageDataFromBackend(id);
        Game.PlayUntil(() => island.GetStageModel(id) is not null);
        var stage = island.GetStageModel(id)!;
        Game.Broker.Pub(new StageLoadRequest(stage, stage.Definition));
        return stage;
    }

    protected InventoryItemModel Stack(string item, int count = 1) =>
        new() { ItemDefinition = Balancing.GetItem(item), Count = count };

    /// <summary>Lets one icon pop out.</summary>
    protected LootItem Drop(LootItem.LootTypeEnum kind)
    {
        var pool = Ui.GetLoadedBaseView<SpriteLayerView>(ScreenType.SpriteLayer)!.LootItemPool;
        var icon = pool.AcquirePooled().RequireComponent<LootItem>();
        icon.Init(null, kind, pool);
        return icon;
    }

    /// <summary>
    /// The count starts in the constructor and is not reset, so a second request for the same
    /// screen within a test needs times: 2.
    /// </summary>
    protected void AssertAskedFor(ScreenType screen, int times = 1) =>
        Assert.Equal(times, ((NotingUi)Ui).Asked.Count(asked => asked == screen));

    private sealed class NotingUi : UiService
    {
        public List<ScreenType> Asked { get; } = [];

        /// <summary>
        /// Notes the request before passing it on, so it counts even while the window is still
        /// loading.
        /// </summary>
        public override void Show(ScreenType screenType, object? viewData = null)
        {
            Asked.Add(screenType);
            base.Show(screenType, viewData);
        }
    }

    private sealed class Ear : AudioService
    {
        public List<SfxConstants.SfxResource> Heard { get; } = [];

        /// <summary>
        /// Does not call the base, so the sound is noted instead of played.
        /// </summary>
        public override void PlaySfxFromUiResourceLink(SfxConstants.SfxResource identifier) => Heard.Add(identifier);
    }

    private sealed class Banners(ObjectiveService objectives, ICoroutineProvider routines, ORVMessageBroker broker)
        : NotificationManager(objectives, routines, broker)
    {
        public HashSet<int> Pending { get; } = [];

        public override bool HasPending(int objectiveIndex) => Pending.Contains(objectiveIndex);
    }
}
