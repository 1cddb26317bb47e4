namespace ORV.Views;

/// <summary>Fades the items of a row by how far they reach into a band at the left or the right.</summary>
public sealed class UiHorizontalScrollFader : UiScrollFader
{
    public float OffsetLeft = 100;
    public float OffsetRight = 100;

    public void UpdateScrolling() => OnScroll();

    protected override void Fade(CanvasGroup? group, Rect row, Rect view)
    {
        if (!group.Exists())
        {
            LoggingService.LogError("Horizontal layout fader child is missing a canvas group component.");
        }
        else if (row.XMax > view.X && row.X < view.XMax)
        {
            float intoRight = row.XMax - (view.XMax - ToPixels(OffsetRight));
            float intoLeft = view.X + ToPixels(OffsetLeft) - row.X;
            group.Alpha = 1 - (intoRight > 0 ? intoRight : intoLeft) / row.Width;
        }
    }
}
