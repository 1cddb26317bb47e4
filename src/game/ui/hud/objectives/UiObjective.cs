namespace ORV.Views;

/// <summary>One line of a list of objectives, with a check mark or a cross.</summary>
public class UiObjective : Component
{
    public Text Text = null!;
    public Image Checkmark = null!;
    public Image Cross = null!;

    public virtual void SetStats(string text, bool success) => Show(text, success);

    public void Disable() => GameObject.SetActive(false);

    /// <param name="success">None shows neither mark.</param>
    protected void Show(string text, bool? success)
    {
        GameObject.SetActive(true);
        Text.Value = text;
        Checkmark.GameObject.SetActive(success == true);
        Cross.GameObject.SetActive(success == false);
    }
}
