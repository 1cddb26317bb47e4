/*
 * Fills the screen before a battle and loads the combat state once the player confirms.
 * OnScreenShow takes a list of the enemies, binds the buttons, then draws the party and the first
 * page; the pager buttons go back through SetEnemyPage, which redraws cards and pager together.
 * The partner's action is written to the CombatModel as soon as it is chosen, so starting the
 * fight passes nothing along. Cards are matched to fighters by their order in the layout.
 */
using ORV.Combat;
using ORV.Controller;
using ORV.Infrastructure.State;

namespace ORV.Views;

/// <summary>Shows who is about to fight, three enemies a page, and lets the player choose the partner's action.</summary>
public sealed class BattleStartView : BaseView
{
    private const int MaxVisibleEnemies = 3;
    private const string EnemyNameLocaPrefix = "Enemy.";

    public SfxResourceLink BattleStartSfx = null!;
    public Button StartButton = null!;
    public Text StartButtonText = null!;
    public GameObject EnemyPagerContainer = null!;
    public Text EnemyPagerHeader = null!;
    public Text EnemyPagerText = null!;
    public Button PreviousEnemyPageButton = null!;
    public Button NextEnemyPageButton = null!;

    /// <summary>The layouts for one, two and three enemies, each with that many cards.</summary>
    public GameObject[] EnemyLayoutContainer = [];

    /// <summary>Holds the player's card.</summary>
    public GameObject SinglePlayerContainer = null!;

    /// <summary>Holds the player's card and the partner's.</summary>
    public GameObject CoopContainer = null!;

    [Inject] private readonly StateMachine _stateMachine = null!;
    [Inject] private readonly CombatGameState _combatGameState = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;
    [Inject] private readonly AudioService _audioService = null!;

    private List<MonsterCombatParticipant> _enemies = [];
    private int _enemyPageIndex;

    private CombatModel Combat => ModelCache.Get<CombatModel>();

    public override void OnScreenShow()
    {
        I10n("Combat").Translate(StartButtonText, "Start").Translate(EnemyPagerHeader, "Target_Enemies");
        // Taken once per showing: the paging and the "seen / all" text both count on this list
        // staying the same while the screen is open.
        _enemies =
            [.. Combat.Participants.OfType<MonsterCombatParticipant>().Where(enemy => enemy.Faction == CombatFaction.Enemies)];
        Subscribe<CombatModel>()
            .BindButton(StartButton, OnStartButtonStartCombat)
            .BindButton(PreviousEnemyPageButton, () => SetEnemyPage(_enemyPageIndex - 1))
            .BindButton(NextEnemyPageButton, () => SetEnemyPage(_enemyPageIndex + 1));
        ShowParty();
        SetEnemyPage(0);
        _audioService.PlaySfx(BattleStartSfx.AudioClip);
    }

    /// <summary>A chest that the player reaches for lies on the cards until it is empty, or the battle would hide it.</summary>
    public override void OnScreenActive() => _lookupService.GetPlayer()?.GetComponent<Handiwork>()?.LeaveOff();

    public override void OnScreenHide() => CardsOf(GameObject).ForEach(card => card.Clear());

    /// <summary>
    /// Inactive cards are included because SetEnemyPage and OnScreenHide also have to clear layouts
    /// that are switched off at that moment.
    /// </summary>
    private static List<BattleStartCard> CardsOf(GameObject layout) =>
        layout.GetComponentsInChildren<BattleStartCard>(includeInactive: true);

    private void ShowParty()
    {
        // A partner who exists but has not joined counts as none, which selects the single layout
        // and skips ShowPartner.
        var partner = ModelCache.Get<StageModel>().CoopPartnerModel is { HasJoinedPlayer: true } joined ? joined : null;
        SinglePlayerContainer.SetActive(partner is null);
        CoopContainer.SetActive(partner is not null);

        // The order in the hierarchy matters: the first card is the player's, and the co-op
        // container needs a second one for the partner.
        var cards = CardsOf(partner is null ? SinglePlayerContainer : CoopContainer);
        var player = ModelCache.Get<CharacterModel>();
        cards[0].Show(
            player.CharacterName,
            player.Level,
            _lookupService.GetPlayer(),
            [.. CharacterCombatParticipant.FindActions(player, isPlayer: true).Distinct().Order(new ActionComparer())],
            ResourceLinkingService.PlayerCharacterKey);
        cards[0].ShowPet(player.EquippedPet is { Alive: true } pet && pet.CanParticipateInCombat() ? pet : null);
        if (partner is not null)
            ShowPartner(cards[1], partner);
    }

    private void ShowPartner(BattleStartCard card, CoopPartnerModel partner)
    {
        // His role and his gear may teach the same.
        var actions = partner.CombatActions.DistinctBy(static action => action.Type).ToList();
        var slots = card.Show(
            partner.CharacterName, partner.Level, _lookupService.GetCoop(), actions, ResourceLinkingService.CoopCharacterKey);
        // The index is shared: slot n has to stand for actions[n], since Choose uses it for both.
        // The listener is added, not set, so whatever the button already does on a click still
        // happens.
        foreach (var (index, slot) in slots.Index())
            slot.ActionButton.OnClick.AddListener(() => Choose(index));

        // Preselects the first action, so a partner with any slots enters the battle with a choice
        // even if the player taps nothing. Without slots the model's selection is left as it was.
        if (slots.Count > 0)
            Choose(0);

        void Choose(int chosen)
        {
            Combat.SelectedCoopAction = actions[chosen];
            // With a single action there is nothing to choose between, so its outline stays off.
            foreach (var (index, slot) in slots.Index())
                slot.Outline.GameObject.SetActive(index == chosen && slots.Count > 1);
        }
    }

    /// <summary>
    /// Pages count from zero and are not checked here; the range holds because ShowPager hides the
    /// button that would lead out of it.
    /// </summary>
    private void SetEnemyPage(int page)
    {
        _enemyPageIndex = page;
        var visible = _enemies.Skip(page * MaxVisibleEnemies).Take(MaxVisibleEnemies).ToList();
        // Passes how many enemies have been seen up to and including this page. With seven
        // enemies, page 2 skips six, shows one and passes 7.
        ShowPager(page * MaxVisibleEnemies + visible.Count);
        foreach (var (index, layout) in EnemyLayoutContainer.Index())
        {
            CardsOf(layout).ForEach(card => card.Clear());
            // The layout at index 0 is for one enemy, so two visible enemies switch on index 1.
            // With none visible, all layouts stay off.
            layout.SetActive(index + 1 == visible.Count);
        }

        // Relies on the loop above having switched on just the matching layout, whose cards are
        // then paired with the enemies in order.
        foreach (var (enemy, card) in visible.Zip(EnemyLayoutContainer.Where(layout => layout.ActiveSelf).SelectMany(CardsOf)))
        {
            var figure = enemy.ParticipantBehaviour;
            card.Show(
                Translate(EnemyNameLocaPrefix + enemy.Type),
                enemy.MonsterModel.Definition.Level,
                figure.GameObject,
                enemy.PossibleActions,
                enemy.Type);
            figure.StartAnimation(CharacterAnimationStates.Win, RandomStream.Shared.NextValue());
        }
    }

    private void ShowPager(int seen)
    {
        EnemyPagerContainer.SetActive(_enemies.Count > MaxVisibleEnemies);
        // The first page can reach 3 at most and the second starts at 4, so more than 3 means
        // there is a page to go back to.
        PreviousEnemyPageButton.GameObject.SetActive(seen > MaxVisibleEnemies);
        NextEnemyPageButton.GameObject.SetActive(seen != _enemies.Count);
        EnemyPagerText.Value = $"{seen} / {_enemies.Count}";
    }

    private void OnStartButtonStartCombat()
    {
        UiService.HideAllPopups();
        _stateMachine.LoadState(_combatGameState, currentStateToStackAndPauseIt: true);
    }
}
