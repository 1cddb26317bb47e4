namespace ORV.Views;

/// <summary>Greys the images of a widget and leaves its texts in colour.</summary>
public sealed class DesaturateShaderGroup : Component
{
    private List<Image>? _images;
    private bool _isActive;

    /// <summary>How grey they get, from 0 to 1.</summary>
    public float DesaturationValue
    {
        get;
        set
        {
            field = value;
            _images?.ForEach(Apply);
        }
    } = 1;

    /// <summary>Reaches the images that were there at the first call.</summary>
    public void SetDesaturationActive(bool isActive)
    {
        _isActive = isActive;
        _images ??= GetComponentsInChildren<Image>(includeInactive: true);
        _images.ForEach(Apply);
    }

    private void Apply(Image image) => image.Greyscale = _isActive ? DesaturationValue : 0;
}
