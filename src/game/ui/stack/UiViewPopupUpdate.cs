namespace ORV.Ui;

/// <summary>New data for a popup that is open; every other popup ignores it.</summary>
public sealed record UiViewPopupUpdate(ScreenType ScreenType, object? Data) : IModel
{
    public UiViewPopupUpdate()
        : this(ScreenType.None, null)
    {
    }
}
