using ORV.Helpers;
using ORV.Mapping;
using ORV.Objectives;

namespace ORV.Views;

/// <summary>Shows what a victory has brought. Showing it is what hands out the rewards, once in a battle.</summary>
public sealed class BattleEndView : BaseView
{
    private const string MinusPrefix = "-";
    private const string PlusPrefix = "+";

    /// <summary>The panel has come to rest.</summary>
    private const float RealSecondsBeforeStars = 1.3f;
    private const float RealSecondsBetweenStars = 0.4f;

    private static readonly InventoryItemSlot.ScreenData RewardLook = new()
    {
        BackgroundType = InventoryItemSlot.ItemBackground.Circle,
        PlayAnimation = false,
        ShowItemName = true,
        ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip,
    };

    public ExpBar StageExpBar = null!;
    public Slider HpBar = null!;
    public Text HpText = null!;
    public Text DamageDealtText = null!;
    public Text HealthLostText = null!;
    public HeavyBlowAdvice Advice = null!;
    public Text ButtonText = null!;
    public Text Headline = null!;
    public GameObject RewardsLayoutGroup = null!;
    public GameObject RewardListItem = null!;

    /// <summary>Takes the place of the rewards when the enemies have left nothing.</summary>
    public GameObject NoRewards = null!;
    public Button ConfirmationButton = null!;

    /// <summary>Holds a line for each star that this battle has won.</summary>
    public GameObject Stars = null!;
    public GameObject StarTemplate = null!;
    public Vector3 RewardItemSize = new(0.8f);
    public AudioTrigger? AudioTrigger;

    [Inject] private readonly CombatPreparationService _preparationService = null!;
    [Inject] private readonly PoiService _poiService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly ObjectiveService _objectiveService = null!;
    [Inject] private readonly AudioService _audioService = null!;

    /// <summary>
    /// The objectives whose star was won before the battle, or lies here: a skill that is learned covers the card, and it comes
    /// up again.
    /// </summary>
    private readonly HashSet<int> _landed = [];

    /// <summary>The card is loaded as the battle begins.</summary>
    public override void OnScreenPrepare() => _landed.UnionWith(FindReached().Select(objective => objective.Index));

    public override void OnScreenShow()
    {
        I10n("Combat").Translate(ButtonText, "Back");
        if (ModelCache.Get<CombatModel>() is { BattleEnded: true } combat)
        {
            if (combat.Victory)
                ShowVictory(combat);

            Subscribe<CombatModel>().BindButton(ConfirmationButton, () => Close(combat));
        }

        StageExpBar.ShowView();
        _petService.TryOpenPetUnlockScreen();
        AudioTrigger?.Play();
    }

    public override void OnScreenActive() => StartRoutine(LandStars());

    public override void OnScreenHide() => StageExpBar.HideView();

    private List<StageObjective> FindReached() => _objectiveService.FindObjectives(StageObjective.ObjectiveStatus.Successful);

    private void ShowVictory(CombatModel combat)
    {
        // Before the rewards: a new level heals, and would pass for something that the battle did.
        var character = ModelCache.Get<CharacterModel>();
        int lost = combat.PlayerHealthAtBattleStart - character.Health;
        Headline.Value = Translate("Combat.Win");
        RewardsLayoutGroup.SetActive(true);
        if (!combat.RewardProvided)
        {
            HealthLostText.Value = $"{(lost > 0 ? MinusPrefix : lost < 0 ? PlusPrefix : "")}{Math.Abs(lost)}";
            ProvideRewards(combat);
        }

        NoRewards.SetActive(RewardsLayoutGroup.Transform.ChildCount == 0);
        DamageDealtText.Value = combat.DamageDealt.ToString();
        int maximum = character.AttributeCurrent.MaxHitpoints;
        HpBar.Value = (float)character.Health / maximum;
        HpText.Value = $"{character.Health}/{maximum}";
        Advice.Show(combat);
    }

    /// <summary>The stage tells of them, too, but a boss's star belongs to his end.</summary>
    private IEnumerator<Wait> LandStars()
    {
        yield return Wait.RealSeconds(RealSecondsBeforeStars);
        foreach (var objective in FindReached().Where(objective => _landed.Add(objective.Index)))
        {
            var star = _instantiationService.InstantiatePrefabAsChild(StarTemplate, Stars);
            star.GetComponentInChildren<Text>()!.Value = _objectiveService.GetObjectiveTitle(objective);
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.MinimapUnlockObjectives);
            yield return Wait.RealSeconds(RealSecondsBetweenStars);
        }
    }

    private void ProvideRewards(CombatModel combat)
    {
        _instantiationService.DestroyAllChildren(RewardsLayoutGroup);
        foreach (var item in combat.FallenEnemies.SelectMany(enemy => enemy.MonsterModel.Loot))
        {
            var slot = _instantiationService.InstantiatePrefabAsChild(RewardListItem, RewardsLayoutGroup);
            slot.Transform.LocalScale = RewardItemSize;
            slot.RequireComponent<InventoryItemSlot>().Init(item, RewardLook);
        }

        // Each shows the experience that it has brought.
        combat.FallenEnemies.ForEach(enemy => _poiService.KillEnemy(enemy.MonsterModel, combat));
    }

    private void Close(CombatModel combat)
    {
        ConfirmationButton.OnClick.SetListener(null);
        UiService.Hide(ScreenType.BattleStart);
        UiService.Unload(ScreenType.BattleEnd);
        _preparationService.CleanUpAfterBattle(combat.Victory);
    }
}
