/*
 * Fills a language's row and switches both of its selection marks together; it does not touch
 * other rows, so the caller must also unselect the previous one.
 */
namespace ORV.UI;

/// <summary>One language in the list of the settings.</summary>
public sealed class LocalizationSelector : Component
{
    public Button Button = null!;
    public Image Flag = null!;
    public Text LocalizationName = null!;
    public Image Checkmark = null!;
    public Image Selector = null!;

    public void Initialize(string languageName, Sprite? flag)
    {
        Flag.Sprite = flag;
        LocalizationName.Value = languageName;
    }

    public void SetSelection(bool isSelected)
    {
        Checkmark.GameObject.SetActive(isSelected);
        Selector.GameObject.SetActive(isSelected);
    }
}
