/*
 * Holds locators for screens whose elements are used one by one. The classes are static and so
 * cannot be type arguments, which rules out Wait.For and Close.With with a page type here. Some
 * ids recur, such as UI::normal_btn for the claim, awesome and back-to-map buttons, so finding one
 * does not tell which screen is open.
 */
namespace UIAutomation.TestModule;

/// <summary>The diary.</summary>
public static class DiaryPage
{
    public static readonly By ClaimButton = By.Id("UI::normal_btn");
    public static readonly By CloseButton = By.Id("UI::close_btn");
    public static readonly By QuestEntry = By.Id("UI::QuestEntry_Clone_");
    public static readonly By Bird = By.Id("UI::bird");
}

/// <summary>The picture that ends a chapter.</summary>
public static class StoryTeaserPage
{
    public static readonly By Polaroid = By.Id("UI::Polaroid");
}

/// <summary>The celebration of a level.</summary>
public static class CharacterLevelUpPage
{
    public static readonly By AwesomeButton = By.Id("UI::normal_btn");
    public static readonly By LearnButton = By.Id("UI::btn_learn");
}

/// <summary>The result of a stage.</summary>
public static class StageResultViewpage
{
    /// <summary>
    /// No other locator here has this id, so it can tell the result from the diary or a level-up,
    /// which BackToMapButton cannot.
    /// </summary>
    public static readonly By MainHeadLine = By.Id("UI::main_headline");
    public static readonly By XpBar = By.Id("UI::xp_bar");
    public static readonly By BackToMapButton = By.Id("UI::normal_btn");
}

/// <summary>The first visit to the camp.</summary>
public static class CampTutorialPage
{
    public static readonly By TutorialSkipButton = By.Id("UI::SkipTutorialButton");
    public static readonly By Bird = By.Id("UI::bird");
}

/// <summary>The opening stage.</summary>
public static class TutorialIslandPage
{
    public static readonly By TutorialHand = By.Id("UI::ArrowDownImage");
    public static readonly By TutorialSkipButton = By.Id("UI::SkipTutorialButton");
}
