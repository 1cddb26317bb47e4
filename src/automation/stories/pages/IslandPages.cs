/*
 * Names the elements of the HUD, the island map, the stage popup and the profile by id, so that
 * tasks can touch them. The locators are static and need no page instance, while the overrides
 * give the element that marks a page as displayed and, for the two popups, the button that closes
 * it. Navigate goes in through the HUD's profile button and the profile's settings tab, and
 * EnterStage goes from an element of the map to the popup's start button.
 */
using UIAutomation.Screenplay;

namespace UIAutomation.TestModule;

/// <summary>The HUD, on the map and in a stage.</summary>
public sealed class HudPage(EngineDriver driver) : BasePage(driver)
{
    public static readonly By ProfileButton = By.Id("UI::profile_btn");

    public override By GetMandatoryDisplayElement() => ProfileButton;
}

/// <summary>The island map.</summary>
public sealed class IslandPage(EngineDriver driver) : BasePage(driver)
{
    public static readonly By AnimatedPlayerCharacter = By.Id("GAME::AnimatedPlayerCharacter");
    public static readonly By CurrentPlayerNode = By.Id("GAME::PlayerCharacter_Clone_");
    public static readonly By UnexploredStage = By.Id("GAME::UnexploredStage");
    public static readonly By QuestButton = By.Id("UI::QuestsButton");

    public override By GetMandatoryDisplayElement() => AnimatedPlayerCharacter;
}

/// <summary>The popup of a stage on the map.</summary>
public sealed class StageDetailPopupPage(EngineDriver driver) : BaseScreenPopupPage(driver)
{
    public static readonly By EnterStageButton = By.Id("UI::button_start");
    public static readonly By GrindStageButton = By.Id("UI::button_farm");
    public static readonly By PossbileLootItem = By.Id("UI::InventoryItemWithRarityBorder_Clone_");

    public override By GetMandatoryDisplayElement() => EnterStageButton;

    public override By GetCloseButton() => By.Id("UI::button_close");
}

/// <summary>The character's profile.</summary>
public sealed class ProfileScreenPage(EngineDriver driver) : BaseScreenPopupPage(driver)
{
    public static readonly By EditNameButton = By.Id("UI::edit_btn");
    public static readonly By CharacterButton = By.Id("UI::CharacterCamButton");
    /// <summary>
    /// The three tabs share one base id and differ in the suffix alone, so SettingsButton holds
    /// only while the settings are the tab with index 2.
    /// </summary>
    public static readonly By SkillsButton = By.Id("UI::tab");
    public static readonly By BuffsButton = By.Id("UI::tab_index1");
    public static readonly By SettingsButton = By.Id("UI::tab_index2");
    public static readonly By CloseButton = By.Id("UI::Button_back");

    public override By GetMandatoryDisplayElement() => EditNameButton;

    public override By GetCloseButton() => CloseButton;
}
