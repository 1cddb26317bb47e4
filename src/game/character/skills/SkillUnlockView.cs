/*
 * Plays the unlock sequence for the skill that SkillsPopupView passes in. OnScreenShow empties the
 * list and prepares a bare card, OnScreenActive starts the routine that refreshes the card and
 * fires the trigger, and the end of the animation state starts a second routine that adds the
 * tiles. The close button comes last. The two routines are linked only by the animator callback,
 * so the state name must match the one in the animator.
 */
using ORV.Combat;
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Celebrates a learned skill: its card bursts into colour, and what it unlocks appears piece by piece.</summary>
public sealed class SkillUnlockView : BaseDataView<SkillDefinition>
{
    private const string UnlockTrigger = "skillunlock";
    private const string UnlockState = "SkillUnlock";
    private const string ShowButtonTrigger = "showButton";

    public SkillCard SkillCard = null!;
    [Animates(UnlockTrigger, UnlockState)] public Animator SkillUnlockAnimator = null!;
    [Animates(ShowButtonTrigger)] public Animator CloseButtonAnimator = null!;
    public Button CloseButton = null!;
    public GameObject SkillItemUnlockTemplate = null!;
    public GameObject SkillBuildingUnlockTemplate = null!;
    public GameObject UnlockedContainer = null!;
    public AnimationClipCallbackHelper AnimationHelper = null!;
    public ParticleEffect Sparkle = null!;
    /// <summary>
    /// Seconds to wait after each tile. At 0.25, two buildings and three recipes keep the close
    /// button away for 1.25 seconds.
    /// </summary>
    public float InstantiationDelay = 0.25f;

    [Inject] private readonly SkillService _skillService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly AudioService _audioService = null!;

    public override void OnScreenActive() => StartRoutine(StartAnimation());

    /// <summary>
    /// Puts the close button away again, because InstantiateEntries switches it on only at the end
    /// of a run.
    /// </summary>
    public override void OnScreenHide()
    {
        Sparkle.Clear();
        CloseButton.GameObject.SetActive(false);
    }

    protected override void OnScreenShow(SkillDefinition? viewData)
    {
        var skill = viewData ?? throw new ArgumentNullException(nameof(viewData));
        // Tiles from an earlier showing would otherwise stay in the container beside the new ones.
        _instantiationService.DestroyAllChildren(UnlockedContainer);
        Subscribe<UiService>().BindButton(CloseButton, ui => ui.Hide(ScreenType.SkillUnlock));
        // Assigned rather than added, so each showing replaces the callback that held the previous
        // skill. Other states that end are ignored by comparing ids.
        AnimationHelper.AnimationStateEndedCallback = state =>
        {
            if (state == Animator.IdOf(UnlockState))
                StartRoutine(InstantiateEntries(skill));
        };
        ShowCard(skill);
    }

    private void ShowCard(SkillDefinition skill)
    {
        string name = Translate(SkillCard.SkillsLocaPrefix + skill.SkillId);
        SkillCard.Initialize(skill, name, ModelCache.Get<CharacterModel>(), showNewBadge: false);
        // Initialize has switched on the layer for the skill's state; null takes all three off
        // until the animation has ended.
        SkillCard.ShowLayer(null);
    }

    /// <summary>The skill is learned right after the screen is asked for, so a frame later the card has no price.</summary>
    private IEnumerator<Wait> StartAnimation()
    {
        yield return Wait.NextFrame;
        ShowCard(ViewData!);
        SkillUnlockAnimator.SetTrigger(UnlockTrigger);
    }

    private IEnumerator<Wait> InstantiateEntries(SkillDefinition skill)
    {
        // By now the skill counts as learned, so the layer is set directly instead of being worked
        // out from the character.
        SkillCard.ShowLayer(SkillCard.CardState.Unlocked);
        foreach (var building in _skillService.GetUnlockedBuildings(skill))
        {
            AddEntry<SkillBuildingUnlock>(SkillBuildingUnlockTemplate).Init(building);
            yield return Wait.Seconds(InstantiationDelay);
        }

        // SkillItemUnlock.Init reads the first result, so a recipe without results is passed over
        // and costs no delay.
        foreach (var recipe in _skillService.GetUnlockedRecipes(skill).Where(recipe => recipe.Result.Count > 0))
        {
            AddEntry<SkillItemUnlock>(SkillItemUnlockTemplate).Init(recipe);
            yield return Wait.Seconds(InstantiationDelay);
        }

        // The object has to be active before the trigger is set, as an animator on an inactive
        // object does not play.
        CloseButton.GameObject.SetActive(true);
        CloseButtonAnimator.SetTrigger(ShowButtonTrigger);
    }

    /// <summary>
    /// The template must carry a T. The pickup sound belongs to each tile, so it is heard once per
    /// entry.
    /// </summary>
    private T AddEntry<T>(GameObject template)
        where T : Component
    {
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.Pickup);
        return _instantiationService.InstantiatePrefabAsChild(template, UnlockedContainer).RequireComponent<T>();
    }
}
