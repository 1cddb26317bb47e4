/*
 * Shows the state of one job on a card but decides nothing itself: JobsOverviewView works out the
 * state and passes it in through the setters. Three of them touch the same button: SetLocked shows
 * or hides it, SetProgress can only hide it, and SetDone swaps its picture. SetLocked therefore
 * has to run before SetProgress on each update.
 */
namespace ORV.Views;

/// <summary>The card of one job: locked, ready, under way or done.</summary>
public sealed class JobSlot : Component
{
    public Button Button = null!;
    public Image Image = null!;
    public Text NameText = null!;
    public Text AmountText = null!;
    public Image ButtonImage = null!;
    public Text ButtonText = null!;
    public Sprite StartSprite = null!;
    public Sprite CollectSprite = null!;
    public GameObject ProgressBar = null!;
    public Slider ProgressSlider = null!;
    public Text ProgressText = null!;
    public GameObject DoneBackground = null!;
    public GameObject LockedBackground = null!;

    public void SetText(string text) => NameText.Value = text;

    public void SetSprite(Sprite? sprite) => Image.Sprite = sprite;

    public void SetButtonText(string text) => ButtonText.Value = text;

    public void SetAmountText(string text) => AmountText.Value = text;

    /// <summary>Below 1 the bar takes the button's place.</summary>
    public void SetProgress(float status, string text)
    {
        ProgressSlider.Value = status;
        ProgressText.Value = text;
        ProgressBar.SetActive(status < 1);
        // The button is not switched back on at 1 or above; that is left to SetLocked, or a
        // finished job would have nothing to click.
        if (status < 1)
            ButtonImage.GameObject.SetActive(false);
    }

    public void SetLocked(bool isLocked)
    {
        LockedBackground.SetActive(isLocked);
        ButtonImage.GameObject.SetActive(!isLocked);
        Image.Greyscale = isLocked ? 1 : 0;
    }

    public void SetDone(bool isDone)
    {
        DoneBackground.SetActive(isDone);
        ButtonImage.Sprite = isDone ? CollectSprite : StartSprite;
    }
}
