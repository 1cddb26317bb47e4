/*
 * OnScreenActive sets the heading, the loot and the two portraits, and then starts FillLines,
 * which uncovers one enemy group after another with a sound and, unless the stage is lost, a star
 * for each one beaten. The counts of lines and stars are fields, so a second activation carries on
 * from them. Closing depends on IsLost: a defeat goes through the character's death and the
 * clean-up after battle, anything else loads the island map.
 */
using ORV.SceneStates;
using static ORV.Helpers.SfxConstants;
using static ORV.Objectives.StageObjective;

namespace ORV.Views;

/// <summary>Goes through the enemies of a challenge, won or lost, between the two who have faced them.</summary>
public sealed class CoopStageResultView : BaseView
{
    private const string EnemyLocaPrefix = "Enemy.";
    private const string StarFlyIn = "StarLeftFlyIn";
    private const float SecondsToFirstLine = 0.3f;
    private const float SecondsPerLine = 1;

    private static readonly InventoryItemSlot.ScreenData RewardLook = new()
    {
        BackgroundType = InventoryItemSlot.ItemBackground.Circle,
        ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip,
        PlayAnimation = false,
        Scale = new Vector3(0.7f, 0.7f, 1),
    };

    public Text Headline = null!;
    public Image Picture = null!;
    [Animates(StarFlyIn)] public List<Animator> Stars = [];
    public List<CoopUiObjective> ObjectiveProgress = [];
    public Button CloseScreenButton = null!;
    public Text PlayerName = null!;
    public Text CoopName = null!;
    public GameObject Rewards = null!;
    public ObjectPool RewardItemContainer = null!;
    public LivePortrait PlayerCamImage = null!;

    /// <summary>Its stand-in plays the partner, whose own figure has gone with the stage.</summary>
    public LivePortrait CoopCamImage = null!;

    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly StateMachine _stateMachine = null!;
    [Inject] private readonly IslandMapState _islandMapState = null!;
    [Inject] private readonly CombatPreparationService _combatPreparationService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly CharacterService _characterService = null!;

    // A level-up may cover the screen half-way; it then goes on where it was.
    private int _filledLines;
    /// <summary>
    /// Counts the beaten groups that earned a star, and may pass the number of stars on the screen;
    /// Take and ElementAtOrDefault both put up with that.
    /// </summary>
    private int _animatedStars;

    private StageModel Stage => ModelCache.Get<StageModel>();

    /// <summary>The last battle may have been lost in another stage, if the player has left this one without a fight.</summary>
    private bool IsLost => ModelCache.Get<CombatModel>() is { BattleEnded: true, Victory: false } battle
        && battle.StageRun == Stage;

    public override void OnScreenActive()
    {
        Headline.Value = IsLost ? Translate("CoopStageResult.Lost") : Translate("CoopStageResult.Headline");
        Picture.Sprite = _resourceLinkingService.GetLandscape(Stage.Definition);
        PlayerName.Value = ModelCache.Get<CharacterModel>().CharacterName;
        CoopName.Value = Stage.CoopPartnerModel?.CharacterName ?? "";
        Subscribe<UiService>().BindButton(CloseScreenButton, () => _stageService.WhenBackpackFits(Close));

        var loot = Stage.DefeatedEnemies.SelectMany(enemy => enemy.Loot).ToList();
        Rewards.SetActive(loot.Count > 0);
        RewardItemContainer.Show<InventoryItemSlot, InventoryItemModel>(loot, (slot, item) => slot.Init(item, RewardLook));
        PlayerCamImage.ShowCopyOf(PlayerCamImage.StandIn, playVictoryAnimation: !IsLost);
        CoopCamImage.ShowCopyOf(CoopCamImage.StandIn, playVictoryAnimation: !IsLost);

        // With five lines and three enemy groups, Skip leaves the last two to be switched off.
        foreach (var line in ObjectiveProgress.Skip(Stage.EnemyGroups.Count))
            line.Disable();
        // Stars from before an interruption are set off again here, because FillLines triggers
        // just those that are still to come.
        foreach (var star in Stars.Take(_animatedStars))
            star.SetTrigger(StarFlyIn);
        StartRoutine(FillLines());
    }

    public override void OnScreenHide()
    {
        // OnScreenActive makes both copies anew, so they need not outlast the screen.
        PlayerCamImage.Clear();
        CoopCamImage.Clear();
    }

    private IEnumerator<Wait> FillLines()
    {
        // Stops at the shorter of the two, so groups beyond the last line are not shown.
        while (_filledLines < Math.Min(ObjectiveProgress.Count, Stage.EnemyGroups.Count))
        {
            // Three groups take 0.3 + 1 + 1 = 2.3 seconds to appear.
            yield return Wait.Seconds(_filledLines == 0 ? SecondsToFirstLine : SecondsPerLine);
            string leader = Stage.EnemyGroups[_filledLines].Leader!.Definition.Type;
            // Objectives and groups are matched by their position. A group without an objective
            // counts as not beaten.
            bool isBeaten = Stage.Objectives.ElementAtOrDefault(_filledLines)?.Status == ObjectiveStatus.Successful;
            // The count goes up after the wait, and nothing below waits again before the line is
            // complete. If the routine is stopped during a wait, the line is still uncounted and
            // comes next time.
            var line = ObjectiveProgress[_filledLines++];
            line.EnemyImage.Sprite = _resourceLinkingService.Get<ParticipantResourceLink>(leader)?.GetIcon();
            line.EnemyImage.GameObject.SetActive(true);
            line.SetStats(Translate(EnemyLocaPrefix + leader), isBeaten);
            _audioService.PlaySfxFromUiResourceLink(isBeaten ? SfxResource.ObjectivesSucceed : SfxResource.ObjectivesFailed);
            // In a lost stage the beaten groups are still marked as such, but earn no star. The
            // count rises even when no star is left to fly in.
            if (isBeaten && !IsLost)
                Stars.ElementAtOrDefault(_animatedStars++)?.SetTrigger(StarFlyIn);
        }
    }

    private void Close()
    {
        // A click while the state is already changing is dropped, so that it cannot set off a
        // second change.
        if (_stateMachine.IsInTransition)
            return;

        if (IsLost)
        {
            _characterService.Die();
            _combatPreparationService.CleanUpAfterBattle(hasWon: false);
        }
        else
        {
            _stateMachine.LoadState(_islandMapState, clearStack: true);
        }
    }
}
