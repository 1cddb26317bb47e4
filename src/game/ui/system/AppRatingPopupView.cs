/*
 * The popup is one view with three pages, and UpdateView switches between them by setting texts,
 * buttons and images anew. It opens on the question, whose two answers lead to the store page or
 * the support page without telling the rating service anything. Buttons that end the popup go
 * through AndClose, which passes the answer to the service and then hides the popup.
 */
namespace ORV.Views;

/// <summary>Asks whether the player likes the game, and leads those who do to the store and the others to the support.</summary>
public sealed class AppRatingPopupView : BaseView
{
    public Text Headline = null!;
    public Text DescriptionText = null!;
    public GameObject RatingQuestionImage = null!;
    public GameObject RateAppRequestImage = null!;
    public GameObject ContactSupportImage = null!;
    public Button CloseButton = null!;
    public Button CancelButton = null!;
    public Button CenterNormalButton = null!;
    public Button RightNormalButton = null!;

    [Inject] private readonly AppRatingService _appRatingService = null!;

    /// <summary>The pages of the popup.</summary>
    public enum ViewState
    {
        /// <summary>
        /// The names are part of the headline's text key, so renaming a page also means renaming
        /// its text.
        /// </summary>
        RatingQuestion,
        RateAppRequest,
        ContactSupport,
    }

    public override void OnScreenShow()
    {
        Subscribe<UiService>().BindButton(CloseButton, AndClose(_appRatingService.Close));
        UpdateView(ViewState.RatingQuestion);
    }

    public void UpdateView(ViewState ratingRequest)
    {
        // These two are not on every page, so they go off first and Offer brings back those the
        // page needs. From the question to the support page, for example, CancelButton disappears.
        // The centre button is offered on each page and needs no reset.
        CancelButton.GameObject.SetActive(false);
        RightNormalButton.GameObject.SetActive(false);
        switch (ratingRequest)
        {
            case ViewState.RatingQuestion:
                Describe("RatingQuestionDescription");
                Offer(CancelButton, "RateNegative", () => UpdateView(ViewState.ContactSupport));
                Offer(CenterNormalButton, "RatePositive", () => UpdateView(ViewState.RateAppRequest));
                break;
            case ViewState.RateAppRequest:
                Describe("RateAppRequestDescription1", "RateAppRequestDescription2");
                Offer(CancelButton, "NoThanks", AndClose(_appRatingService.NoThanks));
                Offer(CenterNormalButton, "RemindMeLater", AndClose(_appRatingService.RemindMeLater));
                Offer(RightNormalButton, "RateNow", AndClose(_appRatingService.RateNow));
                break;
            case ViewState.ContactSupport:
                Describe("ContactSupportDescription");
                Offer(CenterNormalButton, "ContactSupport", AndClose(_appRatingService.ContactSupport));
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(ratingRequest), ratingRequest, null);
        }

        // For ContactSupport the key is AppRating.ContactSupportHeadline.
        Headline.Value = Translate($"AppRating.{ratingRequest}Headline");
        RatingQuestionImage.SetActive(ratingRequest == ViewState.RatingQuestion);
        RateAppRequestImage.SetActive(ratingRequest == ViewState.RateAppRequest);
        ContactSupportImage.SetActive(ratingRequest == ViewState.ContactSupport);
    }

    /// <summary>
    /// Each key becomes a line of its own, so the store page shows two lines and the others one.
    /// </summary>
    private void Describe(params string[] keys) =>
        DescriptionText.Value = string.Join('\n', keys.Select(key => Translate($"AppRating.{key}")));

    private void Offer(Button button, string key, Action action)
    {
        button.GameObject.SetActive(true);
        I10n("AppRating").Translate(button, key);
        Subscribe<UiService>().BindButton(button, action);
    }

    /// <summary>
    /// Builds the action without running it; the service is called only at the tap. The answer
    /// comes before the hiding, so if it throws, the popup stays open.
    /// </summary>
    private Action AndClose(Action answer) => () =>
    {
        answer();
        UiService.Hide(ScreenType.RatingPopUp);
    };
}
