/*
 * Answers whether a tutorial is done from the TriggerTutorialsModel in the injected model cache,
 * and keeps no progress of its own. The trigger methods only report to Unbuilt.Reached, each under
 * its own description; they neither read nor change the list of done tutorials. Apart from the
 * injection, the methods are virtual, so a subclass can replace them.
 */
using ORV.Models;
using ORV.ResourceLinking;

namespace ORV.Services;

/// <summary>Knows which short tutorials are done. The tutorials themselves are not built yet, so none is ever started.</summary>
public class TutorialService
{
    /// <summary>
    /// Set by AfterInject, which must run before IsActiveOrCompleted is asked.
    /// </summary>
    private ModelCache _modelCache = null!;

    [Inject]
    public void AfterInject(ModelCache modelCache) => _modelCache = modelCache;

    /// <summary>The scenes of the tutorials; null while there are none.</summary>
    public virtual TutorialResourceLink? GetTriggerTutorials() => null;

    /// <summary>
    /// True only for a scene that DoneTriggerTutorials lists. The model is fetched on each call, so
    /// no copy of it is held here.
    /// </summary>
    public virtual bool IsActiveOrCompleted(string scene) =>
        _modelCache.Get<TriggerTutorialsModel>().DoneTriggerTutorials.Contains(scene);

    public virtual void TriggerTraderTutorial() => Unbuilt.Reached("The trader tutorial");

    public virtual void TriggerAutoTrashTutorial() => Unbuilt.Reached("The full backpack tutorial");

    public virtual void TriggerStarvingTutorial() => Unbuilt.Reached("The starving tutorial");

    public virtual void TriggerMinimapTutorial() => Unbuilt.Reached("The minimap tutorial");

    public virtual void TriggerBreakingGearTutorial() => Unbuilt.Reached("The broken gear tutorial");

    public virtual void TriggerFindBlueprintsTutorial() => Unbuilt.Reached("The blueprint tutorial");

    public virtual void TriggerCureInjuryTutorial() => Unbuilt.Reached("The injury tutorial");

    public virtual void TriggerCoopCombatTutorial() => Unbuilt.Reached("The co-op battle tutorial");

    public virtual void TriggerCoopStageTutorial() => Unbuilt.Reached("The co-op stage tutorial");

    public virtual void TriggerFoodbuffEmptyTutorial() => Unbuilt.Reached("The food tutorial");

    public virtual void TriggerIslandmapErrandTutorial() => Unbuilt.Reached("The errand tutorial");
}
