namespace ORV.Models;

/// <summary>What has become new since the player last looked.</summary>
public sealed class NewsFeedModel : IModel
{
    /// <summary>Whose news they are; 0 in files that do not say so.</summary>
    public int PlayerId { get; set; }
    public List<NewsFeedUpdateModel> UnlockedSkills { get; set; } = [];
    public List<NewsFeedUpdateModel> UnlockedRecipes { get; set; } = [];
    public List<NewsFeedUpdateModel> UnlockedBuildings { get; set; } = [];
    public List<NewsFeedUpdateModel> CompletedJobs { get; set; } = [];
    public List<NewsFeedUpdateModel> AvailableUpgrades { get; set; } = [];
    public List<NewsFeedUpdateModel> UnlockablePets { get; set; } = [];
    public List<NewsFeedUpdateModel> UpgradablePets { get; set; } = [];

    /// <summary>What the player has made with this recipe is no news any more.</summary>
    public List<string> RecipesMade { get; set; } = [];

    /// <summary>The ids of open friend requests that the player has looked at.</summary>
    public List<int> FriendRequestsSeen { get; set; } = [];

    public bool IsSkillNew(string type) => Mentions(UnlockedSkills, type);

    public bool IsRecipeNew(string type) => Mentions(UnlockedRecipes, type);

    public bool IsBuildingNew(string type) => Mentions(UnlockedBuildings, type);

    public bool IsPetHavingNews(string type) => Mentions(UnlockablePets, type) || Mentions(UpgradablePets, type);

    private static bool Mentions(List<NewsFeedUpdateModel> news, string type) =>
        news.Exists(entry => entry.DefinitionType == type);
}
