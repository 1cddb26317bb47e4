/*
 * SetStageData fills in what belongs to the stage and then calls UpdateCoopPartnerPanel, which
 * also runs when the friend list changes or an arrow is pressed. That method fetches the free
 * friends, settles on a partner, stores the choice in _selectedFriend and in the stage model, and
 * refreshes the enemies and the start button, which depend on it. While all friends are busy, a
 * timer looks every second whether one has come free. Starting takes the price first and then runs
 * the action that came with the view data.
 */
using ORV.Helpers;
using static ORV.Models.FriendListModel;

namespace ORV.Views;

/// <summary>Tells what a challenge for two holds, lets the player choose a friend for it, and takes its price.</summary>
public sealed class CoopChallengeInfoPopup : BaseDataView<BaseStageInfoPopupData>
{
    private const string NotEnoughCoinsLocaKey = "CoopChallengeInfoPopup.NotEnoughCoins";
    public const string DefaultCurrency = "coop_coins";
    private const string ItemActionsFlag = "coop_action";
    private const int ThreatWhenAlone = 3;

    /// <summary>How much the weaker of the two adds to the level of the stronger.</summary>
    private const float WeakerShare = 0.3f;

    /// <summary>How far the champion may be above a friend who is to last beside the player.</summary>
    private const int MostLevelsBelowChampion = 5;

    public CurrencyHudView CoopCoinCurrencyHud = null!;
    public Image Background = null!;
    public Text BossStageText = null!;
    public List<CoopUiObjective> EnemySlots = [];
    public ObjectPool LootContainer = null!;
    public ClickableDisabledButton StartButton = null!;
    public Text CostsText = null!;
    public Button CloseButton = null!;
    public GameObject CoopAvailable = null!;
    public Image CoopImage = null!;
    public Text CoopLevel = null!;
    public Text CoopName = null!;
    public StageInfoIcon CoopSkill = null!;
    public GameObject CoopTooWeak = null!;
    public Button CoopSelectButton = null!;
    public Button PrevFriendButton = null!;
    public Button NextFriendButton = null!;
    public Text AvailableFriendCount = null!;
    public GameObject CoopAllBusy = null!;
    public Text NextAvailableInText = null!;
    public GameObject CoopNoFriends = null!;
    public Button CoopInviteButton = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly FriendListService _friendListService = null!;
    [Inject] private readonly JobService _jobService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;

    private BaseStageInfoPopupData _data = null!;
    /// <summary>
    /// The free friends as of the last refresh. Partner, the arrows and the counter all read this
    /// one list, so they agree with each other until it is renewed.
    /// </summary>
    private List<Friend> _available = [];

    /// <summary>Outlasts the popup's closing, so that the list can change it and the next visit finds it.</summary>
    private int _selectedFriend;

    /// <summary>
    /// A stage that names no currency of its own is paid for in DefaultCurrency, while the amount
    /// comes from the region.
    /// </summary>
    private string Currency => _data.StageDefinition.Currency?.Type ?? DefaultCurrency;

    private int Cost => _data.RegionDefiniton.WaterCosts;

    /// <summary>
    /// Enemies puts a leader first, so this is the leader's level even if another enemy has a
    /// higher one. It is 0 in a stage without enemies.
    /// </summary>
    private int ChampionLevel => Enemies.FirstOrDefault()?.Level ?? 0;

    /// <summary>The champion and then the strongest: there may be more kinds than lines.</summary>
    private IEnumerable<BalancingModel.EnemyDefinition> Enemies =>
        _data.StageModel.EnemyGroups.SelectMany(group => group.Enemies).Select(enemy => enemy.Definition)
            .Distinct()
            .OrderByDescending(enemy => enemy.CombatRole == BalancingModel.EnemyDefinition.CombatRoleType.Leader)
            .ThenByDescending(enemy => enemy.Level);

    /// <summary>
    /// Looked up afresh at each use: null while nobody is chosen, and null again once a renewed
    /// _available no longer holds the chosen id.
    /// </summary>
    private Friend? Partner => _available.Find(friend => friend.TavrinId == _selectedFriend);

    public override void OnScreenHide() => CoopCoinCurrencyHud.HideView();

    protected override void OnScreenShow(BaseStageInfoPopupData? viewData)
    {
        ArgumentNullException.ThrowIfNull(viewData);
        // The handlers bound below read _data through Currency and Cost, so it has to be set
        // before one of them can run.
        SetStageData(viewData);
        Listen<UiViewPopupUpdate>(OnPopupUpdate);
        Listen<FriendListModel>(_ => UpdateCoopPartnerPanel());
        Subscribe<CharacterModel>()
            .BindButton(StartButton, BeginEnterStage)
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.CoopChallengeInfoPopup))
            .BindButton(PrevFriendButton, () => SelectNeighbour(-1))
            .BindButton(NextFriendButton, () => SelectNeighbour(1))
            .BindButton(CoopSelectButton, OpenCoopPartnerSelectionScreen)
            .BindButton(CoopInviteButton, OpenFriendList)
            .BindModelChangeAction(_ => CheckStartButtonRequirements());
        _tooltipHelper.SetDisabledTooltip(StartButton, NotEnoughCoinsLocaKey);
        Listen(TriggerType.OncePerSecondRealTime, UpdateNextFriendAvailableTimer);
        CoopCoinCurrencyHud.ShowView();
        // Comes after the listener for FriendListModel is in place, so that a list arriving in
        // answer is not missed.
        _friendListService.CheckAndRequestFriendlist();
    }

    private void OnPopupUpdate(UiViewPopupUpdate update)
    {
        // The message is shared by several popups; one meant for another screen, or with other
        // data, is passed over.
        if (update is { ScreenType: ScreenType.CoopChallengeInfoPopup, Data: BaseStageInfoPopupData data })
            SetStageData(data);
    }

    private void SetStageData(BaseStageInfoPopupData data)
    {
        _data = data;
        var stage = data.StageDefinition;
        BossStageText.Value = _islandMapService.GetStageNameTranslation(stage);
        CostsText.Value = $"{Cost}";
        Background.Sprite = _resourceLinkingService.GetLandscape(stage);
        LootContainer.Show<StageInfoIcon, BalancingModel.ItemDefinition>(
            stage.PossibleLoot.Select(_balancingService.GetItemDefinition).OrderByDescending(item => item.Rarity),
            (icon, item) => icon.Show(item));
        UpdateCoopPartnerPanel();
    }

    /// <summary>A friend who was chosen and has taken a job since gives way to the strongest who is free.</summary>
    private void UpdateCoopPartnerPanel()
    {
        // Partner searches this list, so it must be renewed before the partner is settled, or a
        // friend who has left for a job would still be found.
        _available = _jobService.GetAllAvailableFriends();
        var partner = Partner ?? _friendListService.GetHighestLevelFriend(_available);
        CoopNoFriends.SetActive(!_friendListService.HasFriends());
        // With two friends who are both on a job, HasFriends is true and partner is null, so this
        // panel shows and the other two stay hidden.
        CoopAllBusy.SetActive(_friendListService.HasFriends() && partner is null);
        CoopAvailable.SetActive(partner is not null);
        if (partner is not null)
            ShowCoopPartnerInformation(partner);
        ShowNextAvailableTime();
        // This and the check below read Partner, which finds a fallback choice only after
        // ShowCoopPartnerInformation has stored its id. Run earlier on a first visit, they would
        // work as if the player were alone.
        AddPossibleEnemies();
        CheckStartButtonRequirements();
    }

    private void ShowCoopPartnerInformation(Friend friend)
    {
        // Turns a fallback choice into the selected one, so that Partner finds it from here on.
        _selectedFriend = friend.TavrinId;
        _data.StageModel.CoopPartnerModel = CreatePartner(friend);
        _friendListService.ShowFace(CoopImage, friend);
        CoopLevel.Value = $"{friend.Level}";
        CoopName.Value = friend.TavrinName;
        // Only a warning, since the start button does not look at it. Against a champion of level
        // 20 a friend of level 15 passes, and one of level 14 is marked.
        CoopTooWeak.SetActive(friend.Level < ChampionLevel - MostLevelsBelowChampion);
        // IndexOf counts from 0 and the player from 1, so the first of four reads "1 / 4".
        AvailableFriendCount.Value = $"{_available.IndexOf(friend) + 1} / {_available.Count}";
        PrevFriendButton.GameObject.SetActive(_available.Count > 1);
        NextFriendButton.GameObject.SetActive(_available.Count > 1);
        CoopSkill.GameObject.SetActive(friend.CombatAction is not null);
        if (friend.CombatAction is { } skill)
        {
            CoopSkill.Show(
                _resourceLinkingService.Get<CombatActionResourceLink>(skill.Type)?.ActiveIcon,
                position => _tooltipHelper.ShowCombatActionTooltip(position, skill));
        }
    }

    /// <summary>
    /// Builds the partner anew from the friend at each refresh. The last steps depend on their
    /// order: the current attributes are worked out from the base ones, and the health from the
    /// current ones, so the partner starts with full hitpoints.
    /// </summary>
    private CoopPartnerModel CreatePartner(Friend friend)
    {
        var partner = friend.ToCoopPartner();
        // AddRange appends, so the actions that ToCoopPartner has brought stay in front;
        // CoopPickUpView shows the first in the list.
        if (_featureFlagService.IsEnabled(ItemActionsFlag))
            partner.CombatActions.AddRange(friend.Equipment.SelectMany(item => item.GetCombatActions()));
        partner.CoopPartnerStatus = CoopPartnerModel.CoopStatus.Discovered;
        partner.LastLogin = friend.LastLogin;
        partner.EquippedPet = friend.Pet;
        partner.AttributeBase = friend.Modifier!;
        partner.AttributeCurrent = partner.AttributeBase.Apply(partner.AttributeModifier);
        partner.Health = partner.AttributeCurrent.MaxHitpoints;
        return partner;
    }

    private void SelectNeighbour(int step)
    {
        // Goes round at both ends. Adding the count keeps the remainder from turning negative:
        // with three friends, a step of -1 from index 0 gives (0 - 1 + 3) % 3 = 2, the last, and a
        // step of 1 from index 2 gives 6 % 3 = 0, the first.
        _selectedFriend = _available[(_available.IndexOf(Partner!) + step + _available.Count) % _available.Count].TavrinId;
        UpdateCoopPartnerPanel();
    }

    private void UpdateNextFriendAvailableTimer(float elapsed)
    {
        // The waiting time matters while everybody is busy; otherwise the tick ends here without
        // asking the job service.
        if (!CoopAllBusy.ActiveSelf)
            return;

        // A friend who has come free needs the whole panel, with a new partner and enemies rated
        // anew. Until then the text alone changes.
        if (_jobService.GetAllAvailableFriends().Count > 0)
            UpdateCoopPartnerPanel();
        else
            ShowNextAvailableTime();
    }

    private void ShowNextAvailableTime()
    {
        string FreeIn(string time) => LocalizationService.GetFormattedString("CoopChallengeInfoPopup.NextAvailableIn", time);

        // The cases are tried from the top. Nobody to wait for gives a question mark, and time
        // left gives a countdown. Once the time has run down to zero, a friend who still counts as
        // taking part in the job gets the text about collecting it, and whatever remains is a
        // question mark again.
        NextAvailableInText.Value = _jobService.GetNextAvailableFriend() switch
        {
            null => FreeIn("?"),
            var next when _jobService.GetNextAvailableTime(next) - _timeManager.GetCurrentServerTime() is { Ticks: > 0 } left =>
                FreeIn(LocalizationService.GetShortTimeString(left)),
            var next when _jobService.IsParticipatingInJob(next) => Translate("CoopChallengeInfoPopup.NextAvailableCollectJob"),
            _ => FreeIn("?"),
        };
    }

    private void AddPossibleEnemies()
    {
        // Zip stops at the shorter side, so lines from an earlier call could stay visible. With
        // five slots and three kinds of enemy, the last two remain off.
        EnemySlots.ForEach(slot => slot.Disable());
        foreach (var (slot, enemy) in EnemySlots.Zip(Enemies))
        {
            var icon = _resourceLinkingService.Get<ParticipantResourceLink>(enemy.Type)?.GetIcon();
            slot.SetStats(Translate($"Enemy.{enemy.Type}"), icon, GetThreat(enemy.Level));
            slot.SlotButton.OnClick.SetListener(() => _tooltipHelper.ShowEnemyTooltip(slot.EnemyImage.ScreenCenter, enemy));
        }
    }

    /// <summary>
    /// How far an enemy stands above the pair: its level less that of the stronger, less a share of
    /// the weaker's, cut to a whole number. An enemy of 20 against a player of 15 and a friend of
    /// 12 gives 20 - 15 - 3 = 2, as 3.6 is cut to 3. The result is negative when the pair is
    /// stronger.
    /// </summary>
    private int GetThreat(int enemyLevel)
    {
        if (Partner is not { Level: var friendLevel })
            return ThreatWhenAlone;

        int playerLevel = ModelCache.Get<CharacterModel>().Level;
        return enemyLevel - Math.Max(playerLevel, friendLevel) - (int)(Math.Min(playerLevel, friendLevel) * WeakerShare);
    }

    /// <summary>
    /// Called from the partner panel and on model changes, because the partner and the purse can
    /// change independently of each other.
    /// </summary>
    private void CheckStartButtonRequirements() =>
        StartButton.Interactable = Partner is not null && _currencyService.HasSufficientCurrency(Currency, Cost);

    /// <summary>
    /// The callback just stores the id; UpdateCoopPartnerPanel turns it into a partner when it next
    /// runs.
    /// </summary>
    private void OpenCoopPartnerSelectionScreen() =>
        UiService.Show(ScreenType.CoopList, new CoopListView.PopupData(_selectedFriend, id => _selectedFriend = id));

    private void OpenFriendList() => UiService.Show(ScreenType.Friendslist);

    private void BeginEnterStage()
    {
        // The payment itself decides. If the purse no longer covers the price at the click,
        // PayWithCurrency returns false and the stage does not start.
        if (_currencyService.PayWithCurrency(Currency, Cost))
            _data.StartStageAction(_data.StageModel);
    }
}
