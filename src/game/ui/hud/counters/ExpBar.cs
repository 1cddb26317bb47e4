using ORV.Msgs.Ui;

namespace ORV.Views;

/// <summary>Counts experience up, and opens the level-up screen when its own count reaches the next level.</summary>
/// <remarks>What it shows lies in the <see cref="LevelUpModel"/>, so that the next HUD goes on where this one stopped.</remarks>
public sealed class ExpBar : Listener
{
    private const int ExpOfLastLevel = 100;
    private const float SecondsUntilClosing = 2;

    public Slider? ExpSlider;
    public Text? LevelText;
    public Text? ExpText;
    [Animates("Open", "Add")] public Animator Animator = null!;
    public bool HideExpAfterAnimation = true;
    public float ExpAnimationTime = 2;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly LevelUpService _levelUpService = null!;
    [Inject] private readonly UiService _uiService = null!;

    private (int Exp, int Level) _written;
    private float _currentAnimationTime;
    private bool _isCounting;
    private bool _isOpen;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    private LevelUpModel Shown => _modelCache.Get<LevelUpModel>();

    private bool IsBehind => Shown.CurrentShownExp != Character.CurrentExperience;

    private bool ShowsMaxLevel => Shown.CurrentLevelShown >= _balancingService.GetMaxLevel();

    private int LevelStart => RequiredFor(Shown.CurrentLevelShown);

    private int LevelEnd => ShowsMaxLevel ? LevelStart + ExpOfLastLevel : RequiredFor(Shown.CurrentLevelShown + 1);

    public void ShowView()
    {
        Listen<LootDroppedInScene>(OnLootDroppedIntoScene);
        Listen<CharacterModel>(OnCharacterModelUpdate);
        Listen(TriggerType.OncePerFrameRealTime, ManagedUpdate);
        StartCounting();
        UpdateTextsAndSlider();
        AnimateOpenState(!HideExpAfterAnimation || (IsBehind && !ShowsMaxLevel));
    }

    public void HideView() => StopListening();

    /// <summary>Counts what is left at once, so that a new level is due before the next screen comes.</summary>
    public void FinishCounting()
    {
        if (Shown.CurrentLevelShown < Character.Level)
            LevelUp();
        Shown.CurrentShownExp = Character.CurrentExperience;
        UpdateTextsAndSlider();
    }

    // A HUD is shown before it is switched on, and an animator that is off keeps nothing.
    protected override void Enabled() => Animator.SetBool("Open", _isOpen);

    private void StartCounting()
    {
        _isCounting = true;
        if (IsBehind)
            _currentAnimationTime = 0;
    }

    private int RequiredFor(int level) => _balancingService.GetLevelDefinition(level).RequiredExperience;

    private void UpdateTextsAndSlider()
    {
        _written = (Shown.CurrentShownExp, Shown.CurrentLevelShown);

        // After a leap over several levels the count starts below the new level's threshold.
        int gained = Math.Max(0, Shown.CurrentShownExp - LevelStart);
        int needed = LevelEnd - LevelStart;
        LevelText?.Value = Shown.CurrentLevelShown.ToString();
        ExpText?.Value = ShowsMaxLevel
            ? _localizationService.GetTranslation("CharacterLevelUpView.MaxLevel")
            : $"{gained}/{needed}";
        ExpSlider?.Value = ShowsMaxLevel ? 1 : (float)gained / needed;
    }

    private void ManagedUpdate(float delta)
    {
        // What comes while nobody looks is for the next bar to count. While somebody speaks, a new level would come up behind.
        if (!_isCounting || !GameObject.ActiveInHierarchy || _uiService.IsVisible(ScreenType.CharacterDialog))
            return;

        if (Shown.CurrentLevelShown < Character.Level && Shown.CurrentShownExp >= LevelEnd)
            LevelUp();

        // A look at a level's end copies the whole level, which would be too much for each frame.
        int target = Character.CurrentExperience;
        if (Shown.CurrentLevelShown < Character.Level)
            target = Math.Min(target, LevelEnd);

        if (!ShowsMaxLevel && Shown.CurrentShownExp != target)
            CountTowards(target, delta);
        else
            UpdateHideTimeout(delta);

        // The profile's bar and the HUD's count the same experience, and either may be the one that counts the last of it.
        if (_written != (Shown.CurrentShownExp, Shown.CurrentLevelShown))
            UpdateTextsAndSlider();
    }

    private void LevelUp()
    {
        // A screen that is still due tells of these levels, too.
        if (!Shown.HasLevelUpScreenToShow)
            Shown.LevelCelebratedBefore = Shown.CurrentLevelShown;
        (Shown.CurrentShownExp, Shown.CurrentLevelShown) = (LevelEnd, Character.Level);
        StartCounting();
        UpdateTextsAndSlider();
        _levelUpService.SetLevelUpTrigger();
        _levelUpService.ShowLevelUpScreen();
    }

    private void CountTowards(int target, float delta)
    {
        _currentAnimationTime = MathF.Min(_currentAnimationTime + delta, ExpAnimationTime);
        double progress = Math.Round(_currentAnimationTime / ExpAnimationTime, 2);
        Shown.CurrentShownExp = (int)double.Lerp(Shown.CurrentShownExp, target, Math.Pow(progress, 3));
    }

    private void UpdateHideTimeout(float delta)
    {
        _currentAnimationTime += delta;
        if (_currentAnimationTime - ExpAnimationTime < SecondsUntilClosing)
            return;

        _isCounting = false;
        _currentAnimationTime = 0;
        AnimateOpenState(!HideExpAfterAnimation);
    }

    private void AnimateOpenState(bool open)
    {
        _isOpen = open;
        Animator.ResetTrigger("Add");
        Animator.SetBool("Open", open);
    }

    private void OnCharacterModelUpdate(CharacterModel character)
    {
        if (!IsBehind)
            return;

        StartCounting();
        UpdateTextsAndSlider();
    }

    private void OnLootDroppedIntoScene(LootDroppedInScene message)
    {
        if (message.Data.LootType != LootItem.LootTypeEnum.Exp)
            return;

        StartCounting();
        AnimateOpenState(true);
        message.Data.AnimateToPosition(this.ScreenCenter, LootItem.GoalPriority.Fallback, TriggerExperienceAddedAnimation);
    }

    private void TriggerExperienceAddedAnimation() => Animator.OrNull()?.SetTrigger("Add");
}
