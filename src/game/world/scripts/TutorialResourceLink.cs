/*
 * Holds the scene names from which TutorialService picks a lesson. The name also serves as the
 * lesson's id in the list of finished ones and at the server, so a renamed scene counts as a
 * lesson not yet done.
 */
namespace ORV.ResourceLinking;

/// <summary>The scene of each short tutorial.</summary>
public class TutorialResourceLink : Asset
{
    public string StarvingTutorialScene = "";
    public string BreakingGearTutorialScene = "";
    public string FindBlueprintsTutorialScene = "";
    public string CureInjuryTutorialScene = "";
    public string CoopCombatTutorialScene = "";
    public string JobBuildingTutorialScene = "";
    public string MinimapTutorialScene = "";
    public string AutoTrashTutorialScene = "";
    public string InboxTutorial = "";
    public string TraderTutorialScene = "";
    public string CampPetTutorialScene = "";
    public string CoopStageTutorialScene = "";
    public string IslandmapErrandTutorialScene = "";
    public string CampErrandTutorialScene = "";
    public string FoodBuffEmptyTutorialScene = "";
}
