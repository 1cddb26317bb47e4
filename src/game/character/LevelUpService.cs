/*
 * Keeps two flags in the shared model, one for a screen that is due and one that holds it back,
 * and checks both before showing.
 */
namespace ORV.Services;

/// <summary>Shows the level-up screen when one is due and nothing holds it back.</summary>
public class LevelUpService(ModelCache modelCache, UiService uiService)
{
    private LevelUpModel Model => modelCache.Get<LevelUpModel>();

    public void SetLevelUpTrigger() => Model.HasLevelUpScreenToShow = true;

    public virtual void DontShowLevelUps() => Model.DontShowLevelUpScreen = true;

    public virtual void CancelDontShowLevelUps()
    {
        Model.DontShowLevelUpScreen = false;
        // Makes up for a screen that fell due during the hold.
        ShowLevelUpScreen();
    }

    public virtual void ShowLevelUpScreen()
    {
        if (Model is { HasLevelUpScreenToShow: true, DontShowLevelUpScreen: false })
            uiService.Show(ScreenType.LevelUp);
    }
}
