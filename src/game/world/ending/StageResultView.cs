/*
 * Shows the outcome of the stage in the model cache: experience gained, goals met, co-op partner,
 * and notes on wounds and lore. OnScreenShow fills in what is set up once and calls Open;
 * OnScreenActive draws the player and starts FillLines, which reveals one goal at a time and ends
 * in ShowNotes. Both may run again after another screen has covered this one, so _filledLines and
 * _animatedStars keep the progress and FillLines goes on from there. Open, ShowPlayer, Light,
 * Sound and FillLines can be overridden for a different staging. BackToMap is the way out and
 * first sends the friend request if the toggle is on.
 */
using ORV.SceneStates;
using static ORV.Helpers.SfxConstants;
using static ORV.Objectives.StageObjective;

namespace ORV.Views;

/// <summary>
/// Goes through the objectives of the stage just finished, star by star, and shows what it has brought. The player stands
/// beside it, over a picture of the region.
/// </summary>
public class StageResultView : BaseView
{
    protected const string StarAppear = "StarAppear";

    private const string StarFlyIn = "StarLeftFlyIn";
    private const string AddFriend = "AddFriend";
    /// <summary>
    /// Wait before the first goal; later goals wait SecondsPerLine. Three goals therefore stand
    /// complete after 0.3 + 1 + 1 = 2.3 seconds.
    /// </summary>
    private const float SecondsToFirstLine = 0.3f;
    private const float SecondsPerLine = 1;

    public OpenMotion Panel = null!;
    public Text Headline = null!;
    public Image Picture = null!;
    public List<UiObjective> Objectives = [];
    [Animates(StarFlyIn, StarAppear)] public List<Animator> Stars = [];
    public Button BackToMapButton = null!;
    public Text ExpDisplay = null!;
    public ExpBar ExpBar = null!;
    public FriendSubView CoopBox = null!;
    public Toggle AddToGameToggle = null!;
    public LivePortrait PlayerCamImage = null!;
    public Text PlayerName = null!;

    /// <summary>Tells what a meal has done for the player's wounds, or would have done.</summary>
    public GameObject Recovery = null!;
    public Text RecoveryText = null!;

    /// <summary>Tells that there is lore which the player has not found.</summary>
    public GameObject LoreNote = null!;

    [Inject] private readonly StateMachine _stateMachine = null!;
    [Inject] private readonly IslandMapState _islandMapState = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly FriendListService _friendListService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly ObjectiveService _objectiveService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly LevelUpService _levelUpService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;

    // Another screen may cover this one half-way; it then goes on where it was.
    private bool _wasShown;
    /// <summary>
    /// Index of the next goal to reveal, and so also the number of rows already filled. It survives
    /// hiding, so a new FillLines starts at the right row.
    /// </summary>
    private int _filledLines;
    /// <summary>
    /// Counts achieved goals, not goals looked at. It can run past the number of star animators,
    /// which Take and ElementAtOrDefault both tolerate.
    /// </summary>
    private int _animatedStars;

    protected StageModel Stage => ModelCache.Get<StageModel>();

    /// <summary>A stage without goals is won by getting through it.</summary>
    private bool HasWonStars =>
        Stage.Objectives is [] || Stage.Objectives.Exists(goal => goal.Status == ObjectiveStatus.Successful);

    public override void OnScreenShow()
    {
        // Stands before the _wasShown check because OnScreenHide hides the bar each time; below
        // the check it would stay hidden on the second showing.
        ExpBar.ShowView();
        Subscribe<UiService>().BindButton(BackToMapButton, BackToMap).Finish();
        if (_wasShown)
            return;

        // From here on everything happens once per view. Running it again would spawn the
        // experience a second time through Open.
        _wasShown = true;
        _levelUpService.DontShowLevelUps();
        foreach (var line in Objectives.Skip(Stage.Objectives.Count))
            line.Disable();

        // Reckoned from the region's definition for display and for Open; no experience is
        // credited to the character here.
        int experience = _characterService.GetModifiedExperience(_balancingService.GetRegionDefinition(Stage.Definition.Region));
        ExpDisplay.Value = experience.ToString();
        ShowCoopBox(Stage.CoopPartnerModel);
        Open(experience);
    }

    public override void OnScreenActive()
    {
        PlayerName.Value = ModelCache.Get<CharacterModel>().CharacterName;
        ShowPlayer();
        // Lights the stars that were earned before the screen was covered, without their sounds.
        // It has to come before FillLines, which only lights stars from _animatedStars onwards.
        Stars.Take(_animatedStars).ToList().ForEach(Light);
        StartRoutine(FillLines());
    }

    public override void OnScreenHide()
    {
        ExpBar.HideView();
        PlayerCamImage.Clear();
    }

    /// <summary>
    /// Called once, from the first OnScreenShow. An override replaces headline, picture and the
    /// flying experience together.
    /// </summary>
    protected virtual void Open(int experience)
    {
        Headline.Value = Translate(HasWonStars ? "Result.Headline" : "Result.NoStars");
        Picture.Sprite = _resourceLinkingService.GetLandscape(Stage.Definition);
        _lootFeedbackService.SpawnExp(experience);
    }

    protected virtual void ShowPlayer() =>
        PlayerCamImage.ShowCopyOf(PlayerCamImage.StandIn, playVictoryAnimation: HasWonStars);

    /// <summary>
    /// Used both for a newly earned star and for bringing back earlier ones, so it must bear being
    /// called again for the same star.
    /// </summary>
    protected virtual void Light(Animator star) => star.SetTrigger(StarFlyIn);

    protected virtual void Sound(bool isAchieved) => _audioService.PlaySfxFromUiResourceLink(
        isAchieved ? SfxResource.ObjectivesSucceed : SfxResource.ObjectivesFailed);

    protected virtual IEnumerator<Wait> FillLines()
    {
        // Stops at the shorter of the two lists: with four goals and three rows the fourth goal
        // gets no row, and with two goals the third row was disabled in OnScreenShow. With no
        // goals the loop is skipped and the notes come at once.
        while (_filledLines < Math.Min(Objectives.Count, Stage.Objectives.Count))
        {
            // The wait comes before either counter moves. If the routine ends during it, the goal
            // still counts as unrevealed and the next run shows it.
            yield return Wait.Seconds(_filledLines == 0 ? SecondsToFirstLine : SecondsPerLine);
            var objective = Stage.Objectives[_filledLines];
            bool isAchieved = objective.Status == ObjectiveStatus.Successful;
            Objectives[_filledLines++].SetStats(_objectiveService.GetObjectiveTitle(objective), isAchieved);
            Sound(isAchieved);
            // Stars fill from the front of the list, whichever goals earned them: with won,
            // failed, won, the first and third goals light stars 0 and 1. The counter moves only
            // for an achieved goal, since && skips the right side otherwise.
            if (isAchieved && Stars.ElementAtOrDefault(_animatedStars++) is { } star)
                Light(star);
        }

        ShowNotes();
    }

    /// <summary>
    /// Runs after the last row, and again when the screen comes back with all rows filled, so the
    /// texts follow the present health and meal.
    /// </summary>
    private void ShowNotes()
    {
        var character = ModelCache.Get<CharacterModel>();
        int healed = _buffService.HealedByMeal;
        RecoveryText.Value = healed > 0
            ? LocalizationService.GetFormattedString("Result.MealHealed", healed)
            : Translate("Result.WoundsStay");
        // With nothing healed the note appears only for a wounded player: 80 of 100 hitpoints
        // shows that the wounds stay, 100 of 100 shows nothing.
        Recovery.SetActive(healed > 0 || character.Health < character.AttributeCurrent.MaxHitpoints);
        LoreNote.SetActive(Stage.HasLoreLeft);
    }

    private void ShowCoopBox(CoopPartnerModel? partner)
    {
        // Until the trader is unlocked, the partner is the story's companion and not another player.
        bool isStranger = _featureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.trader)
            && partner is { HasJoinedPlayer: true }
            && partner.Id != _characterService.GetPlayerId()
            && _friendListService.FindById(partner.Id) is null;
        // A true isStranger implies that the partner is not null, which is what makes the
        // null-forgiving accesses here and below hold.
        bool canBeAsked = isStranger && partner!.Id != CoopPartnerService.DarerirCharacterId && !_friendListService.IsFull();
        CoopBox.GameObject.SetActive(isStranger);
        AddToGameToggle.GameObject.SetActive(canBeAsked);
        AddToGameToggle.Interactable = canBeAsked;
        // Keeps a tick only while asking is allowed. BackToMap reads IsOn without looking at
        // visibility, so a tick left on the hidden toggle would send a request.
        AddToGameToggle.IsOn &= canBeAsked;
        if (isStranger)
            CoopBox.Init(AsFriend(partner!), FriendSubView.NoRank, yourself: false);
    }

    private static FriendListModel.Friend AsFriend(CoopPartnerModel partner) => new()
    {
        TavrinId = partner.Id,
        TavrinName = partner.CharacterName,
        Level = partner.Level,
        CombatAction = partner.CombatActions.FirstOrDefault(),
        LastLogin = partner.LastLogin,
        Equipment = partner.Equipment,
    };

    private void BackToMap()
    {
        // Ignores clicks while a state change is running; otherwise a second click could send the
        // friend request and load the map again.
        if (_stateMachine.IsInTransition)
            return;

        if (AddToGameToggle.IsOn)
        {
            _friendListService.AddStageCoopAsFriend();
            CoopBox.GetComponent<Animator>()?.SetBool(AddFriend, true);
            AddToGameToggle.Interactable = false;
        }

        // The map celebrates a new level, before it goes on with the story.
        ExpBar.FinishCounting();
        _stateMachine.LoadState(_islandMapState);
    }
}
