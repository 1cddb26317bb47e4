/*
 * Keeps a row of children under ScrollListParent in step with the character's stage buffs.
 * UpdateBuffList does the work, called by the model listener or by ActivateView: it removes what
 * is gone, then handles good buffs, separator and debuffs in that order, because sibling positions
 * depend on it. The list holds the single items, and the three nullable fields hold extras that
 * exist at most once. HideView ends the listening and empties the row.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The row of the buffs that last for stages: good ones first, bad ones last or folded into one badge.</summary>
public sealed class UiHudBuffsList : Listener
{
    private const string HungerDebuffTooltipHeadlineLocaKey = "Hunger.HungerDebuffTooltipHeadline";
    private const string HungerDebuffTooltipMessageLocaKey = "Hunger.HungerDebuffTooltipMessage";
    /// <summary>
    /// Counts good and bad buffs together: 2 good and 1 bad are shown singly, while 3 good and 1
    /// bad fold the bad one into the badge. Without a debuff nothing folds, however many there are.
    /// </summary>
    private const int MostBuffsShownSingly = 3;

    public GameObject ScrollListParent = null!;
    public GameObject BuffItemTemplate = null!;
    public GameObject DebuffItemTemplate = null!;
    public GameObject DebuffsBadgeTemplate = null!;
    public GameObject NoFoodBuffBadgeTemplate = null!;
    public GameObject FoodSeperator = null!;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    private readonly List<HudBuffsListItem> _displayedBuffs = [];
    private GameObject? _separator;
    private GameObject? _debuffBadge;
    private GameObject? _noFoodBuffBadge;

    public void ShowView() => Listen<CharacterModel>(UpdateBuffList);

    public void ActivateView() => UpdateBuffList(_modelCache.Get<CharacterModel>());

    /// <summary>
    /// The references must go along with the children: Keep would take a destroyed entry for a
    /// living one. The emptied list also makes the next fill count as a first one, which plays no
    /// sound.
    /// </summary>
    public void HideView()
    {
        StopListening();
        _instantiationService.DestroyAllChildren(ScrollListParent);
        _displayedBuffs.Clear();
        _separator = _debuffBadge = _noFoodBuffBadge = null;
    }

    private void UpdateBuffList(CharacterModel character)
    {
        var buffs = character.StageBuffs.Values;
        // Has to be read before items are removed or added below, as both change the count.
        bool isFirstFill = _displayedBuffs.Count == 0;
        bool hasDebuff = buffs.Any(buff => buff.BuffDef.IsDebuff());
        bool foldsDebuffs = hasDebuff && buffs.Count > MostBuffsShownSingly;

        // Single debuff items also go when folding begins, since the badge then stands for them.
        RemoveItems(buff => !character.StageBuffs.ContainsKey(buff.Type) || (foldsDebuffs && buff.IsDebuff()));
        Keep(ref _noFoodBuffBadge, !buffs.Any(buff => buff.BuffDef.IsFoodBuff), CreateNoFoodBuffBadge);
        // The update stands first in the condition because it must run on a first fill too; only
        // the sound is left out then.
        if (UpdateListItems(buffs, BuffCategory.Buff) && !isFirstFill)
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.HealingBuff);

        Keep(ref _separator, hasDebuff, () => Create(FoodSeperator));
        // Good items enter at the front and push the separator back, so it is put behind the first
        // child again at each update.
        _separator?.Transform.SetSiblingIndex(1);

        Keep(ref _debuffBadge, foldsDebuffs, CreateDebuffsBadge);
        if (!foldsDebuffs && UpdateListItems(buffs, BuffCategory.Debuff) && !isFirstFill)
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.ReceiveDebuff);
    }

    /// <summary>True if a buff has come that is as good as new.</summary>
    private bool UpdateListItems(IEnumerable<StageBuffModel> buffs, BuffCategory category)
    {
        bool isAnyFresh = false;
        foreach (var buff in buffs.Where(buff => buff.BuffDef.Category == category))
        {
            var shown = _displayedBuffs.Find(item => item.GetStageBuffModel().BuffDef.Type == buff.BuffDef.Type);
            // A buff with a duration of 3 is fresh if it has no item yet and 3 stages left. With 2
            // left it is added silently, as it has been running for a while.
            isAnyFresh |= !shown.Exists() && buff.RemainingStages == buff.BuffDef.Duration;
            (shown ?? AddItem(category)).Init(buff);
        }

        return isAnyFresh;
    }

    private HudBuffsListItem AddItem(BuffCategory category)
    {
        bool isGood = category == BuffCategory.Buff;
        var item = Create(isGood ? BuffItemTemplate : DebuffItemTemplate).RequireComponent<HudBuffsListItem>();
        // Good items go to the front; bad ones stay where they were created, behind the separator.
        if (isGood)
            item.Transform.SetAsFirstSibling();
        _displayedBuffs.Add(item);
        return item;
    }

    private void RemoveItems(Predicate<BuffDefinition> isGone)
    {
        // FindAll returns a list of its own, so removing from _displayedBuffs inside the loop is
        // allowed.
        foreach (var item in _displayedBuffs.FindAll(item => isGone(item.GetStageBuffModel().BuffDef)))
        {
            _displayedBuffs.Remove(item);
            _instantiationService.DestroyInstance(item.GameObject);
        }
    }

    /// <summary>
    /// Creates the entry once and leaves it alone while it is wanted. It takes the field by
    /// reference because the field must become null after destruction, or the next wanted call
    /// would create nothing.
    /// </summary>
    private void Keep(ref GameObject? entry, bool isWanted, Func<GameObject> create)
    {
        if (isWanted)
        {
            entry ??= create();
            return;
        }

        _instantiationService.DestroyInstance(entry);
        entry = null;
    }

    private GameObject CreateNoFoodBuffBadge()
    {
        var badge = Create(NoFoodBuffBadgeTemplate);
        badge.Transform.SetAsFirstSibling();
        // The position is read at the click, not at creation, because the badge moves as items
        // come in before it.
        badge.RequireComponent<Button>().OnClick.AddListener(() => _tooltipHelper.ShowSimpleTextTooltip(
            badge.Transform.ScreenCenter,
            _localizationService.GetTranslation(HungerDebuffTooltipHeadlineLocaKey),
            _localizationService.GetTranslation(HungerDebuffTooltipMessageLocaKey)));
        return badge;
    }

    private GameObject CreateDebuffsBadge()
    {
        var badge = Create(DebuffsBadgeTemplate);
        badge.RequireComponent<Button>().OnClick.AddListener(() => _uiService.Show(ScreenType.Buffs));
        return badge;
    }

    private GameObject Create(GameObject template) => _instantiationService.InstantiatePrefabAsChild(template, ScrollListParent);
}
