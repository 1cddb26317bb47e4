namespace ORV.Views;

/// <summary>
/// The result after one of the story's great scenes: the picture is that scene's and stands alone at first. Nothing flies or
/// cheers.
/// </summary>
public sealed class StoryResultView : StageResultView
{
    private const float SecondsOfStory = 1.8f;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;

    private StageResourceLink Link => _resourceLinkingService.GetStageResourceLink(Stage.Id)!;

    protected override void Open(int experience)
    {
        Headline.Value = Translate(Link.StoryHeadline);
        Picture.Sprite = Link.StoryPicture;
    }

    protected override void ShowPlayer()
    {
        PlayerCamImage.ShowCopyOf(PlayerCamImage.StandIn, playVictoryAnimation: false);
        PlayerCamImage.Proxy?.StandAtEase(Link.EndsBadly);
    }

    protected override void Light(Animator star) => star.SetTrigger(StarAppear);

    protected override void Sound(bool isAchieved)
    {
    }

    protected override IEnumerator<Wait> FillLines()
    {
        if (!Panel.GameObject.ActiveSelf)
        {
            yield return Wait.Seconds(SecondsOfStory);
            Panel.GameObject.SetActive(true);
        }

        yield return Wait.For(base.FillLines());
    }
}
