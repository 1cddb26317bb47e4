/*
 * Shows a single teaser without entering a stage; the text is passed as a key.
 */
namespace ORV.Samples;

/// <summary>The picture that announces a chapter.</summary>
public sealed class TeaserSample() : ScreenSample(ScreenType.Teaser)
{
    public void Chapter() => Show(new StoryTeaserData
    {
        StorySprite = World.Current.Resources.Load<Sprite>("pictures/ui/picture_voyage"),
        TeaserText = "LoadingScreen.HintText3",
    });
}
