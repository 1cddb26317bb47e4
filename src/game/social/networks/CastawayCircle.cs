/*
 * Plays the friends network with local data: a saved membership holds the login flag and the
 * password, and a linked resource holds the members and their pictures. Init and Get answer
 * through Later, so a caller has no result yet when the call returns. Logging in answers when the
 * player presses a button in the confirmation; agreeing leads to Join, which makes the token.
 * Invitations and shared links end in a popup.
 */
using System.Security.Cryptography;
using System.Text.Json.Nodes;
using ORV.Rules;

namespace ORV.Services;

/// <summary>The friends network, as far as the island has one. It lives on this device, and answers a frame later.</summary>
public class CastawayCircle
{
    private const string Me = "me";
    private const int PictureSize = 100;
    private const int TokenLength = 48;

    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly UiService _uiService = null!;

    public bool IsInitialized { get; private set; }

    public bool IsLoggedIn => Membership.IsLoggedIn;

    /// <summary>
    /// Loaded on first use and then kept, so later changes are made to this one object and saved
    /// from it. With nothing saved, a new membership takes its place.
    /// </summary>
    private CircleMembershipModel Membership =>
        field ??= _configurationService.LoadJson(typeof(CircleMembershipModel)) as CircleMembershipModel ?? new();

    private CastawayCircleResourceLink Circle =>
        _resourceLinkingService.Get<CastawayCircleResourceLink>(ResourceLinkingService.DefaultKey)!;

    /// <summary>
    /// The flag is set before the callback runs. FacebookService calls its login again from that
    /// callback and would otherwise start another Init.
    /// </summary>
    public virtual void Init(Action done) => Later(() =>
    {
        IsInitialized = true;
        done();
    });

    /// <summary>Asks the player first.</summary>
    public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<LoginResult> done)
    {
        // Each permission becomes a sentence of its own: "user_friends" is looked up as
        // "Social.Permission_user_friends".
        string asked =
            string.Join(" ", permissions.Select(name => _localizationService.GetTranslation($"Social.Permission_{name}")));
        // Just these two buttons carry an answer, so the close button is left out. Agreeing gives
        // a token; declining gives a cancelled result with neither token nor error.
        _uiService.Show(ScreenType.Confirmation, new UiDataPopupConfirmation
        {
            Headline = _localizationService.GetTranslation("Social.FACEBOOK"),
            Message = _localizationService.GetFormattedString("Social.LoginQuestion", asked),
            PositiveButtonText = _localizationService.GetTranslation("Friends.Connect"),
            NegativeButtonText = _localizationService.GetTranslation("Social.NotNow"),
            DisplayedButtons = UiDataPopupConfirmation.ButtonTypes.Both,
            ShowCloseButton = false,
            OkAction = () => done(new LoginResult(Join())),
            CancelAction = () => done(new LoginResult(null, Cancelled: true)),
        });
    }

    /// <summary>
    /// The password stays in the membership, so logging in again later yields the same one. Nothing
    /// is saved if nobody was logged in.
    /// </summary>
    public void LogOut()
    {
        if (IsLoggedIn)
            SetLoggedIn(false);
    }

    /// <summary>Answers "me", "me/friends" and somebody's "picture"; what follows a question mark makes no difference.</summary>
    public virtual void Get(string path, Action<GraphResult> done) => Later(() => done(path.Split('?')[0].Split('/') switch
    {
        _ when !IsLoggedIn => new GraphResult(Error: "Nobody is logged in."),
        [Me] => new GraphResult(new() { ["first_name"] = _modelCache.Get<CharacterModel>().CharacterName }),
        [Me, "friends"] => new GraphResult(new() { ["data"] = new JsonArray([.. Circle.Members.Select(Describe)]) }),
        [Me, "picture"] => new GraphResult(Picture: Photograph(Circle.OwnPicture)),
        [var id, "picture"] when Circle.Members.Find(member => member.Id == id) is { } member =>
            new GraphResult(Picture: Photograph(member.Picture)),
        _ => new GraphResult(Error: $"There is nothing at '{path}'."),
    }));

    /// <summary>There is nobody beyond the island to send it to, so the invitation is only shown.</summary>
    public void AppRequest(string message, string title) => Tell(title, message);

    /// <inheritdoc cref="AppRequest"/>
    public void ShareLink(string contentUrl, string title, string description, string pictureUrl) =>
        Tell(title, $"{description}\n{contentUrl}");

    /// <summary>
    /// These two field names are the ones FacebookService reads for each friend.
    /// </summary>
    private static JsonNode Describe(CastawayCircleResourceLink.Member member) =>
        new JsonObject { ["id"] = member.Id, ["name"] = member.Name };

    /// <summary>
    /// Makes a new texture at each call, with the portrait stretched or shrunk to 100 by 100
    /// pixels.
    /// </summary>
    private static Texture Photograph(Sprite portrait)
    {
        var picture = new Texture(PictureSize, PictureSize);
        for (int i = 0; i < PictureSize * PictureSize; i++)
        {
            // Turns the running number into a row and a column: 250 is row 2, column 50.
            var (y, x) = Math.DivRem(i, PictureSize);
            // The added half samples the middle of each pixel: column 0 reads at 0.005 and column
            // 99 at 0.995, so the edges are treated alike.
            picture.SetPixel(x, y, portrait.Texture.GetPixelBilinear((x + 0.5f) / PictureSize, (y + 0.5f) / PictureSize));
        }
        return picture;
    }

    /// <summary>
    /// The password is made at the first login, as 48 hexadecimal digits from 24 random bytes, and
    /// is used again afterwards. The user id is derived from it, so replacing it would make the
    /// player somebody else to the server. It is set before SetLoggedIn, whose save then stores
    /// both.
    /// </summary>
    private AccessToken Join()
    {
        if (Membership.Password.Length == 0)
            Membership.Password = RandomNumberGenerator.GetHexString(TokenLength);
        SetLoggedIn(true);
        return new AccessToken(SocialTokens.IdOf(Membership.Password), Membership.Password);
    }

    private void SetLoggedIn(bool isLoggedIn)
    {
        Membership.IsLoggedIn = isLoggedIn;
        _configurationService.SaveJson(Membership);
    }

    private void Tell(string headline, string message) => _uiService.Show(ScreenType.Confirmation, new UiDataPopupConfirmation
    {
        Headline = headline,
        Message = message,
        PositiveButtonText = _localizationService.GetTranslation("Social.Close"),
        DisplayedButtons = UiDataPopupConfirmation.ButtonTypes.Positive,
    });

    /// <summary>
    /// The whole answer is worked out in the next frame, not at the time of the call. A Get that is
    /// followed at once by a logout therefore reports that nobody is logged in.
    /// </summary>
    private void Later(Action answer)
    {
        _coroutineProvider.StartCoroutine(Steps());

        IEnumerator<Wait> Steps()
        {
            yield return Wait.NextFrame;
            answer();
        }
    }
}
