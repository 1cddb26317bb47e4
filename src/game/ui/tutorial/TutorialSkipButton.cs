/*
 * Waits in a stage until the HUD is loaded, then, in development builds only, hangs a skip button
 * beside the HUD's layout. Injection comes first and removes the object if the story is already
 * past the camp. A press runs a routine that destroys this object, collects what the stage holds
 * unless it is the camp, and leaves the stage a frame later.
 */
namespace ORV.Views;

/// <summary>Gives developers, in a tutorial stage, a button that finishes the stage at once.</summary>
public sealed class TutorialSkipButton : Component
{
    private const string FishingSkill = "skill_t1_fishing";
    private const string TemplatePath = "templates/tutorial/skip_button";

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly CheatService _cheatService = null!;
    [Inject] private readonly SkillService _skillService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;

    private GameObject? _canvas;

    [Inject]
    public void AfterInject()
    {
        if (_modelCache.Get<CharacterModel>().StoryProgress >= StoryPoints.AfterCamp)
            GameObject.Destroy();
    }

    protected override void Update()
    {
        if (!_uiService.IsLoaded(ScreenType.Hud))
            return;

        // Reached once the HUD is loaded, this ends the polling, so at most one button is made.
        IsEnabled = false;
        if (_modelCache.Get<GameConfigurationModel>().IsDevelopmentBuild)
            CreateSkipButton(_uiService.GetLoadedUiLayout(ScreenType.Hud)!.Transform.Parent);
    }

    /// <summary>
    /// The button hangs under the HUD's parent, not under this object, so it has to be destroyed
    /// separately.
    /// </summary>
    protected override void Destroyed() => _canvas.OrNull()?.Destroy();

    private void CreateSkipButton(Transform? parent)
    {
        var template = World.Resources.Load<GameObject>(TemplatePath) ?? throw new FileNotFoundException(TemplatePath);
        _canvas = template.Instantiate(parent);
        _canvas.Name = template.Name;
        _canvas.GetComponentInChildren<Button>()!.OnClick.AddListener(() => _coroutineProvider.StartCoroutine(SkipTutorial()));
    }

    private IEnumerator<Wait> SkipTutorial()
    {
        // Without a main camera the press does nothing, and the button stays for another try.
        if (!GameObject.FindWithTag(Camera.MainTag).Exists())
            yield break;

        // The routine was started on the provider, not on this component, so the steps below still
        // run.
        GameObject.Destroy();
        if (!_stageService.IsCampStage(_stageService.GetCurrentStageDefinition()))
            CollectPois();
        yield return Wait.NextFrame;
        _stageService.ExitStage();
    }

    private void CollectPois()
    {
        _cheatService.CollectItems();
        _cheatService.KillEnemies();
        _cheatService.CollectKnowledgePoint();
        if (!_skillService.HasLearnedSkill(FishingSkill))
            _skillService.LearnSkill(FishingSkill);
    }
}
