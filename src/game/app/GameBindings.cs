/*
 * Registers the game's services in a dependency injection container, group by group, and ties
 * three lasting modules to it. BasicInstaller.Created calls Install for its new container, after
 * binding itself as ICoroutineProvider and before the SetupContainer hook, Build and the injection
 * of the scene. The groups register classes or pass the container to another installer;
 * BindCoreModules goes further and resolves the payment adapter while registration is still under
 * way, so what that adapter needs must be bound in an earlier group.
 */
using Com.Quillmoor.Core.AssetProviderService;
using Com.Quillmoor.Core.Engine.Notifications;
using Com.Quillmoor.Core.Engine.SingleSignOn;
using Com.QuillMoor.Core.Engine.Module;
using ORV.ActionButton;
using ORV.Builder;
using ORV.Hazards.Base;
using ORV.Helpers;
using ORV.Infrastructure.State;
using ORV.Notification;
using ORV.Objectives.Notifications;
using ORV.SceneStates;
using ORV.StageGenerator;
using ORV.StoryStage;
using Payment;

namespace ORV.Game.Installers;

/// <summary>Every service of the game, each made once.</summary>
/// <remarks>
/// The order matters: it is the order of <c>Initialize</c>, <c>Tick</c> and <c>Dispose</c>, and so, in reverse, the order in
/// which the model builders hear a payload. A class with none of these is made when first needed, unless it is marked eager.
/// </remarks>
internal static class GameBindings
{
    /// <summary>
    /// A new service goes below those whose Initialize or Tick has to run before its own. Dispose
    /// runs from the top as well, so the foundation goes first: a Dispose in a later group cannot
    /// count on the services above it still working.
    /// </summary>
    public static void Install(Container container)
    {
        BindFoundation(container);
        BindSession(container);
        BindPlayerServices(container);
        BindWorldServices(container);
        BindStates(container);
        BindLateServices(container);
        BindCoreModules(container);
        BindModuleUsers(container);
        BindModelBuilders(container);
    }

    private static void BindFoundation(Container container)
    {
        container.Bind<AssetProviderService>();
        // ORVMessageBusAdapter and CampService ask for the class itself, others may ask for the
        // interface. Both must lead to this one broker, or messages published on one would miss
        // the subscribers of the other.
        container.Bind<ORVMessageBroker>().As<Proto.IMessageBroker>();
        // Must be bound before BindCoreModules, which resolves it during Install and thereby also
        // needs the broker that its constructor takes.
        container.Bind<ORVMessageBusAdapter>();
        container.Bind<StateMachine>();
        container.Bind<UpdateManager>();
        container.Bind<ModelCache>();
        container.Bind<FeatureFlagService>();
        container.Bind<EngineApplicationWrapper>();
        container.Bind<ConfigurationService>();
        container.Bind<ResourceLinkingService>();
        container.Bind<GameObjectLookupService>();
        container.BindComponent<AudioService>().Eager();
        container.BindComponent<InstantiationService>();
        container.Bind<PoolingService>();
    }

    private static void BindSession(Container container)
    {
        // Eager makes the class at the start. Without it, a class that has no Initialize, Tick or
        // Dispose would not exist, and so would do nothing, until another one asks for it.
        container.Bind<BalancingService>().Eager();
        container.Bind<LocalizationService>();
        container.Bind<ObjectiveService>().Eager();
        container.Bind<NotificationManager>();
        // Whatever NetworkBindings registers takes its place in the order here, after
        // NotificationManager and before the player services; moving the call moves it all.
        NetworkBindings.Install(container);
    }

    private static void BindPlayerServices(Container container)
    {
        container.Bind<TutorialService>();
        container.Bind<DailyLoginService>();
        container.Bind<AttributeService>();
        container.Bind<CharacterService>();
        container.Bind<PlayerExperience>();
        container.Bind<PlayerEquipment>();
        container.Bind<PlayerLife>();
        container.Bind<PlayerPerks>();
        container.Bind<ItemUse>();
        container.Bind<FreeUses>();
        container.Bind<BuffService>();
        container.Bind<PlayerHunger>();
        container.Bind<HealthOverTime>();
        container.Bind<PetService>();
        container.Bind<PetUnlockNotice>();
        container.Bind<BlimpService>();
        container.Bind<PetRenderTextureService>();
        container.Bind<SkillService>();
        container.Bind<KnowledgepointService>();
        container.Bind<InventoryService>();
        container.Bind<ItemService>();
        container.Bind<RequiredItemsService>();
        container.Bind<CraftingService>();
        container.Bind<CurrencyService>();
        container.Bind<FreeDailyWaterService>();
        container.Bind<DailyAllowances>().Eager();
        container.Bind<TraderService>();
        container.Bind<MysteryChestService>().Eager();
        // Three classes are bound under one interface, so a request for a single
        // IItemSearchProvider would not say which of them is meant.
        container.Bind<ItemSearchCraftingProvider>().As<IItemSearchProvider>();
        container.Bind<ItemSearchChestProvider>().As<IItemSearchProvider>();
        container.Bind<ItemSearchStageProvider>().As<IItemSearchProvider>();
        container.Bind<ItemSearchService>();
        container.Bind<ItemSearchTrip>();
        container.Bind<EngineAdsService>().As<IAdsService>();
        container.Bind<CampService>();
        container.Bind<NewsFeedService>();
        container.Bind<JobService>();
        container.Bind<PaymentOfferService>();
        container.Bind<TooltipHelper>();
        container.Bind<ItemHelper>();
        container.Bind<LevelUpService>();
        container.Bind<LootFeedbackService>();
    }

    private static void BindWorldServices(Container container)
    {
        container.Bind<TimeManager>();
        container.Bind<UiService>();
        container.Bind<StageService>().Eager();
        container.Bind<IslandMapService>();
        container.Bind<JourneyService>();
        container.Bind<PathfindingService>();
        container.Bind<StageGraphFinder>();
        GeneratorBindings.Install(container);
        container.Bind<FarmingService>();
        container.Bind<FarmingTooltips>();
        container.Bind<TimedTaskService>();
        container.Bind<ClockWatch>().Eager();
        container.Bind<FlowService>().Eager();
        // Needed to the very end: BasicInstaller resolves it when the application quits and saves
        // it, so it must stay bound even if no other service uses it.
        container.Bind<RemarkMemory>();
        container.Bind<QuestsService>();
        container.Bind<QuestlineService>();
        container.Bind<RewardsToCollect>();
    }

    /// <summary>
    /// StateMachine is bound in BindFoundation, so where these classes have an Initialize or a
    /// Tick, it runs after that of the machine.
    /// </summary>
    private static void BindStates(Container container)
    {
        container.Bind<GameStateServices>();
        container.Bind<IslandMapPopupQueue>();
        container.Bind<IslandMapState>();
        container.Bind<LevelState>();
        container.Bind<StageResultState>();
        container.Bind<CombatGameState>();
        container.Bind<StateRecovery>();
        container.Bind<ClosingQuestion>();
    }

    private static void BindLateServices(Container container)
    {
        container.Bind<DeveloperConsole>();
        container.Bind<CheatService>();
        container.Bind<CombatService>();
        container.Bind<Combat.ActionResolver>();
        container.Bind<CombatEffectService>();
        container.Bind<CombatTargetingService>();
        container.Bind<RandomService>();
        container.Bind<CombatPreparationService>();
        container.Bind<Injuries>();
        container.Bind<CombatCalculationService>();
        container.Bind<PoiService>();
        container.Bind<CoopPartnerService>();
        container.Bind<MinimapService>().Eager();
        container.Bind<PlayerActionButtonUser>();
        container.Bind<ActionButtonManager>().Eager();
        container.Bind<CrashReportFile>().As<ICrashReporter>();
        container.Bind<LogListenerService>();
        container.Bind<CastawayCircle>();
        container.Bind<SocialPictures>();
        container.Bind<FacebookService>();
        container.Bind<QuillCoreSocialService>();
        container.Bind<GameCenterService>();
        container.Bind<FriendListService>();
        container.Bind<FriendErrandsService>();
        container.Bind<InboxService>();
        container.Bind<LetterTexts>();
        container.Bind<TrackingService>().As<ITrackingService>();
    }

    /// <summary>The modules outlive an in-app restart: they are installed once and bound in each new container.</summary>
    private static void BindCoreModules(Container container)
    {
        var modules = Modularity.Instance;
        // At an in-app restart the modules are ready and this block is skipped; the lines below it
        // still run, since the new container knows nothing of the modules yet.
        if (!modules.IsReady)
        {
            modules.Install<NotificationsModule>();
            modules.Install<PaymentModule>();
            modules.Install<SingleSignOnModule>();
            // Comes last so that all three modules are installed when it runs.
            modules.Initialize();
        }

        // Bound as instances because Modularity makes the modules, not the container; the services
        // are bound too, so a class can ask for one without knowing its module.
        container.BindInstance(modules.Get<NotificationsModule>());
        container.BindInstance(modules.Get<NotificationsModule>().NotificationsService);
        container.BindInstance(modules.Get<PaymentModule>());
        container.BindInstance(modules.Get<PaymentModule>().PaymentService);
        container.BindInstance(modules.Get<SingleSignOnModule>().SingleSignOnService);
        // Has to be repeated for each container: the payment module stays, but the broker behind
        // the adapter is a new one. Without this, after a restart the module would still post to
        // the broker of the old container, where the new services do not listen.
        modules.Get<PaymentModule>().SetMessageBusAdapter(container.Resolve<ORVMessageBusAdapter>());
    }

    private static void BindModuleUsers(Container container)
    {
        container.Bind<Store.StoreCounter>().Eager();
        container.Bind<PaymentWrapper>().As<IPaymentWrapper>();
        container.Bind<PaymentErrorHandlingService>();
        container.Bind<PurchaseBook>();
        container.Bind<OfferWatch>().Eager();
        container.Bind<SubscriptionService>();
        container.Bind<NotificationScheduler>();
    }

    /// <summary>
    /// As payloads are heard in reverse, PetsModelBuilder comes first and InventoryModelBuilder
    /// near the end. A builder that reads what another one has just filled in must therefore stand
    /// above it: bound below, it would run first and see the old model.
    /// </summary>
    private static void BindModelBuilders(Container container)
    {
        container.Bind<CoopPartnerConverter>();
        container.Bind<InventoryModelBuilder>();
        container.Bind<CampModelBuilder>();
        container.Bind<BalancingModelBuilder>();
        container.Bind<IslandModelBuilder>();
        container.Bind<PlayerCredentialsModelBuilder>();
        container.Bind<SettingsModelBuilder>();
        container.Bind<StageModelBuilder>();
        container.Bind<StageRefundModelBuilder>();
        container.Bind<CharacterModelBuilder>();
        container.Bind<QuestModelBuilder>();
        container.Bind<IndicatorsModelBuilder>();
        container.Bind<JourneyModelBuilder>();
        container.Bind<CraftingModelBuilder>();
        container.Bind<InboxModelBuilder>();
        container.Bind<FriendListModelBuilder>();
        container.Bind<JobsModelBuilder>();
        container.Bind<FarmingModelBuilder>();
        container.Bind<PaymentProductListModelBuilder>();
        container.Bind<LootResultModelBuilder>();
        container.Bind<FeatureFlagModelBuilder>();
        container.Bind<SubscriptionModelBuilder>();
        container.Bind<TradersModelBuilder>();
        container.Bind<FriendErrandsModelBuilder>();
        container.Bind<PetsModelBuilder>();
    }
}
