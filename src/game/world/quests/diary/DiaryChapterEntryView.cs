namespace ORV.Views;

/// <summary>A few lines of the castaway's log, with a picture beside them.</summary>
public sealed class DiaryChapterEntryView : Component
{
    public Text Text = null!;
    public GameObject ImageContainer = null!;
    public Image Image = null!;

    public void UpdateView(string text, Sprite? image)
    {
        Text.Value = text;
        Text.GameObject.SetActive(text.Length > 0);
        Image.Sprite = image;
        ImageContainer.SetActive(image.Exists());
    }
}
