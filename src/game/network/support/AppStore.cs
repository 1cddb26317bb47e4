namespace ORV.Services;

/// <summary>The store through which a build is sold. The desktop build has none, and so no links.</summary>
public sealed record AppStore
{
    /// <summary>The page from which a newer game is fetched.</summary>
    public string PageUrl { get; init; } = "";

    /// <summary>The page on which the game is rated, with "{0}" for <see cref="AppId"/>.</summary>
    public string RatingUrl { get; init; } = "";

    public string AppId { get; init; } = "";

    /// <summary>Whether a player who has gone to rate the game may be asked again after a while.</summary>
    public bool AsksAgainAfterRating { get; init; } = true;

    public string? RatingLink => RatingUrl.Length == 0 || AppId.Length == 0 ? null : RatingUrl.Replace("{0}", AppId);
}
