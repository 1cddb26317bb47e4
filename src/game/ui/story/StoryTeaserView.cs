/*
 * Showing the teaser fills in picture, text and music, then arms the close button. Closing does
 * not hide the screen itself: OnClose only starts the fade-out animation, and AnimationStateEnded
 * hides the screen once the helper reports the end of that state. The button's Interactable flag
 * is what both ends share, and it keeps a second close from setting the trigger again.
 */
using ORV.Combat;

namespace ORV.Views;

/// <summary>A picture and a few words that announce the next chapter of the story.</summary>
public sealed class StoryTeaserView : BaseDataView<StoryTeaserData>
{
    private const string FadeOutTrigger = "FadeOut";
    private const string FadeOutState = "TeaserFadeOut";

    public Text TeaserText = null!;
    public Button CloseButton = null!;
    public Image TeaserImage = null!;
    [Animates(FadeOutTrigger, FadeOutState)] public Animator StoryTeaserAnimator = null!;
    public AnimationClipCallbackHelper AnimationClipCallbackHelper = null!;

    [Inject] private readonly AudioService _audioService = null!;

    /// <summary>For the button and for a tap on the picture; only the first counts.</summary>
    public void OnClose()
    {
        if (!CloseButton.Interactable)
            return;

        CloseButton.Interactable = false;
        StoryTeaserAnimator.SetTrigger(FadeOutTrigger);
    }

    protected override void OnScreenShow(StoryTeaserData? viewData)
    {
        // Without data the picture, text and music stay as they were, but the screen can still be
        // closed.
        if (viewData is not null)
        {
            TeaserImage.Sprite = viewData.StorySprite;
            TeaserText.Value = Translate(viewData.TeaserText);
            if (viewData.Music.Exists())
                _audioService.PlayMusic(viewData.Music);
        }

        Subscribe<UiService>().BindButton(CloseButton, OnClose).Finish();
        CloseButton.Interactable = true;
        AnimationClipCallbackHelper.AnimationStateEndedCallback = AnimationStateEnded;
    }

    private void AnimationStateEnded(int stateId)
    {
        // The end of another state is passed over, so only the fade-out takes the screen away.
        if (stateId == Animator.IdOf(FadeOutState))
            UiService.Hide(ScreenType.Teaser);
    }
}
