namespace ORV.Views;

/// <summary>Covers the wares of one view while the store is busy.</summary>
public sealed class PaymentSpinner : Component
{
    public Text Text = null!;

    public void Show(string message)
    {
        SetText(message);
        GameObject.SetActive(true);
    }

    public void SetText(string message)
    {
        Text.Value = message;
        Text.GameObject.SetActive(message.Length > 0);
    }

    public void Hide() => GameObject.SetActive(false);
}
