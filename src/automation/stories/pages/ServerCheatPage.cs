/*
 * Locates the controls of the cheat screen and the options in its drop-down list. The number after
 * Item_ in an option's id is its place, from 0 to 14, and the fields below do not stand in that
 * order.
 */
namespace UIAutomation.TestModule;

/// <summary>The server's cheats. An option is named by its place in the list, so these hold while the list does.</summary>
public static class ServerCheatPage
{
    public static readonly By ServerCheatDropDown = By.Id("UI::cheatList");
    /// <summary>
    /// Both parameter fields share a base id, and only the suffix _index1 marks the second.
    /// </summary>
    public static readonly By CheatParameter1 = By.Id("UI::CheatParamater_Clone_");
    public static readonly By CheatParameter2 = By.Id("UI::CheatParamater_Clone__index1");
    public static readonly By ExecuteButton = By.Id("UI::normal_btn");
    public static readonly By CloseButton = By.Id("UI::close_btn");
    /// <summary>
    /// Number and name are both part of the id. If an option were added at place 7, LevelUp would
    /// move from Item_7 to Item_8, and the ids from there up to AddWater at 14 would each need the
    /// next number, while those from 0 to 6 would stay.
    /// </summary>
    public static readonly By FinishCurrentQuestlineQuest = By.Id("UI::Item_12_questline_current_make_claimable_qlcmc_");
    public static readonly By RankUpPet = By.Id("UI::Item_10_pet_rank_up_petrankup_prup_");
    public static readonly By AddItem = By.Id("UI::Item_6_item_add_itadd_ita_");
    public static readonly By LevelUp = By.Id("UI::Item_7_level_up_lvlup_lu_");
    public static readonly By AddPremium = By.Id("UI::Item_11_premium_add_premadd_pa_");
    public static readonly By UpgradeBuilding = By.Id("UI::Item_0_building_upgrade_buildup_bu_");
    public static readonly By AddExperience = By.Id("UI::Item_4_experience_add_xpadd_xpa_");
    public static readonly By AddRandomFriendRequest = By.Id("UI::Item_5_friend_request_add_friendreqadd_fra_");
    public static readonly By FinishDailyQuest = By.Id("UI::Item_2_dailyquests_finish_dqfinish_dqf_");
    public static readonly By AddMysteryKeys = By.Id("UI::Item_8_mysterykeys_add_mkadd_mka_");
    public static readonly By SetQuestlineProgress = By.Id("UI::Item_13_questline_progress_qlpro_qlp_");
    public static readonly By ResetDailyQuest = By.Id("UI::Item_3_dailyquests_reset_dqreset_dqr_");
    public static readonly By AddCurrency = By.Id("UI::Item_1_currency_add_cura_ca_");
    public static readonly By LevelUpPet = By.Id("UI::Item_9_pet_level_up_petup_pup_");
    public static readonly By AddWater = By.Id("UI::Item_14_water_add_wata_");
}
