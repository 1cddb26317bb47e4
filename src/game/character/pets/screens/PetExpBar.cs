/*
 * Shows a pet's level and its progress within that level. UpdateWithPetModel jumps straight to the
 * pet's present figures. Once InitView has been called, Update compares those figures with the pet
 * each frame and lets CountUp close the gap one level at a time, publishing PetFeedLevelUp for
 * each level passed. Without InitView, the bar stays at the figures it was last given.
 */
namespace ORV.Views;

/// <summary>A pet's level and how far it is to the next; it can count new experience up, one level at a time.</summary>
public sealed class PetExpBar : Component
{
    private const float BaseAnimationSeconds = 2;
    private const float ShortestAnimationSeconds = 0.1f;

    public Slider ExpSlider = null!;
    public Text LevelText = null!;
    public Text? ExpText;
    public Button? FeedButton;

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private PetModel? _pet;
    private bool _isCounting;
    private int _shownLevel;
    /// <summary>
    /// Total experience, not the share gained within the level.
    /// </summary>
    private int _shownExp;
    private int _expAtStart;
    private float _elapsed;

    /// <summary>From now on the bar follows its pet's experience by itself.</summary>
    public void InitView()
    {
        _isCounting = true;
        FeedButton?.OnClick.SetListener(() => _uiService.Show(ScreenType.PetFeed, _pet));
    }

    /// <summary>Shows the pet as it is, without counting.</summary>
    public void UpdateWithPetModel(PetModel? pet)
    {
        (_pet, _shownLevel, _shownExp) = (pet, pet?.Level ?? 0, pet?.Experience ?? 0);
        FeedButton?.GameObject.SetActive(pet is not null);
        UpdateTextsAndSlider();
        ResetAnimation();
    }

    protected override void Update()
    {
        // The level is compared too, because the experience can already match while levels are
        // still to be passed.
        if (_isCounting && _pet is { } pet && (_shownExp != pet.Experience || _shownLevel < pet.Level))
            CountUp(pet, World.Clock.RealDeltaTime);
    }

    private void CountUp(PetModel pet, float seconds)
    {
        bool isBehind = _shownLevel < pet.Level;
        // While levels are missing, the count stops at the next level's threshold, and never goes
        // beyond what the pet has.
        int target = isBehind ? Math.Min(pet.Experience, RequiredFor(_shownLevel + 1)) : pet.Experience;
        // Time for one stretch, shorter the more levels are left: three levels behind gives 2 / 4
        // = 0.5 seconds, then 0.67, then 1, and 2 for the rest within the last level. From 19
        // levels behind, the lower limit of 0.1 holds.
        float duration = MathF.Max(BaseAnimationSeconds / (pet.Level - _shownLevel + 1), ShortestAnimationSeconds);
        _elapsed += seconds;
        // Rounding down means that a rising count meets its target when the full time is over, not
        // before. If start and target are equal, the stretch ends in its first frame.
        _shownExp = Maths.FloorToInt(float.Lerp(_expAtStart, target, Maths.Clamp01(_elapsed / duration)));
        if (_shownExp == target)
        {
            ResetAnimation();
            if (isBehind)
            {
                _shownLevel++;
                _messageBroker.Pub(new PetFeedLevelUp());
            }
        }

        UpdateTextsAndSlider();
    }

    /// <summary>
    /// The next stretch starts from the figure now shown, with no time elapsed.
    /// </summary>
    private void ResetAnimation() => (_expAtStart, _elapsed) = (_shownExp, 0);

    private void UpdateTextsAndSlider()
    {
        LevelText.Value = $"{_shownLevel}";
        // The top level is handled before the last branch, so no threshold beyond it is looked up.
        if (_pet is null)
        {
            Show(0, "");
        }
        else if (_shownLevel >= _petService.GetMaxLevel())
        {
            Show(1, _localizationService.GetTranslation("CharacterLevelUpView.MaxLevel"));
        }
        else
        {
            // Thresholds are totals, so both figures are made relative to the level: with
            // thresholds of 100 and 250 and 160 shown, the text is 60 / 150 and the slider 0.4.
            int gained = _shownExp - RequiredFor(_shownLevel);
            int needed = RequiredFor(_shownLevel + 1) - RequiredFor(_shownLevel);
            Show((float)gained / needed, $"{gained} / {needed}");
        }
    }

    private void Show(float share, string text)
    {
        ExpSlider.Value = share;
        ExpText?.Value = text;
    }

    private int RequiredFor(int level) => _balancingService.GetLevelDefinition(level).RequiredExperience;
}
