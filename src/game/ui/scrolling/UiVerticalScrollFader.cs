namespace ORV.Views;

/// <summary>Fades the rows of a list by how far they reach into a band at the top or the bottom.</summary>
public sealed class UiVerticalScrollFader : UiScrollFader
{
    public float Offset;

    protected override void Fade(CanvasGroup? group, Rect row, Rect view)
    {
        float intoBottom = view.Y + ToPixels(Offset) - row.Y;
        float intoTop = row.YMax - (view.YMax - ToPixels(Offset));
        bool isInView = row.YMax > view.Y && row.Y < view.YMax;
        group?.Alpha = isInView ? 1 - (intoBottom > 0 ? intoBottom : intoTop) / row.Height : 0;
    }
}
