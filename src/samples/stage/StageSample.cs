namespace ORV.Samples;

/// <summary>The sample of a screen that belongs over a stage: a beach with the player, a chest, an exit and a crab.</summary>
public abstract class StageSample(ScreenType screen) : ScreenSample(screen)
{
    protected const int SampleStageId = 19;

    private const string Template = "templates/showcase/stage";
    private static readonly Vector3 StageSize = new(48, 10, 48);

    private GameObject _stage = null!;

    protected static Texture Parrot => World.Current.Resources.Load<Texture>("pictures/ui/portrait_parrot")!;

    protected Transform Player => Find("Player");

    /// <summary>The button over the chest, which the player stands beside.</summary>
    protected Transform ChestButton =>
        Ui.GetLoadedUiLayout(ScreenType.ActionButtons)!.GetComponentInChildren<UiSubviewActionbutton>()!.Transform;

    protected Transform Find(string name) => _stage.Transform.Find(name)!;

    /// <summary>Makes that stage of the server the current one, and builds the beach in its place.</summary>
    protected IEnumerator<Wait> Enter(int stageId = SampleStageId)
    {
        yield return Wait.For(ChooseStage(stageId));
        _stage = Get<InstantiationService>().InstantiatePrefab(World.Current.Resources.Load<GameObject>(Template)!);
        Get<GameObjectLookupService>().SetPlayer(Player.GameObject);
        Get<StageService>().SetActiveStageBounds(StageSize);
        Get<MinimapService>().Prepare(ShowcaseIsland.Survey());
    }

    /// <summary>Enters, and waits for the action buttons.</summary>
    protected IEnumerator<Wait> EnterWithButtons()
    {
        yield return Wait.For(Enter());
        Ui.Show(ScreenType.ActionButtons);
        yield return Wait.Until(() => Ui.IsVisible(ScreenType.ActionButtons));
        yield return Wait.Seconds(2 * Clock.FixedDeltaTime);
    }

    /// <summary>Opens mask and hand as a script does, and waits until the hole has closed in.</summary>
    protected IEnumerator<Wait> PointAt(TutorialClickHintView.ScreenData hint)
    {
        Ui.Show(ScreenType.TutorialScreenMask, hint);
        Ui.Show(ScreenType.TutorialClickHint, hint);
        yield return Wait.Until(() => !Ui.HasLoadingElements());
        yield return Wait.NextFrame;
        var cutout = Ui.GetLoadedBaseView<TutorialScreenMaskView>(ScreenType.TutorialScreenMask)!.MaskView;

        // It moves by frames, of which a machine without a graphics card draws only a few each second.
        cutout.ScaleSpeed = 0.4f;
        yield return Wait.Until(() => !cutout.IsAnimating);
    }
}
