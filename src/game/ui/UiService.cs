using ORV.Models;
using ORV.Ui;

namespace ORV.UI;

/// <summary>Opens and closes every screen. The screen stack is not built yet: nothing is ever open.</summary>
public class UiService : IModel
{
    public virtual void Show(ScreenType screenType, object? viewData = null) => Unbuilt.Reached("The screen stack");

    public virtual void LoadScreen(ScreenType screenType, object? viewData = null) => Unbuilt.Reached("The screen stack");

    public virtual void ShowClientErrorMessage(string headline, string message) => Unbuilt.Reached("The screen stack");

    public void SetLoadingScreenVisible(bool visible) => Unbuilt.Reached("The screen stack");

    public virtual void SetSpinnerVisible(bool visible) => Unbuilt.Reached("The screen stack");

    public Component? GetLoadedUiLayout(ScreenType screenType) => null;

    public virtual void Hide(ScreenType screenType)
    {
    }

    public virtual void HideAll(ScreenType except)
    {
    }

    public virtual void Unload(ScreenType screenType)
    {
    }

    public virtual void UnloadAll()
    {
    }

    public virtual bool IsVisible(ScreenType screenType) => false;

    public virtual bool IsLoaded(ScreenType screenType) => false;

    public virtual bool HasLoadingElements() => false;

    public bool IsAnyScreenOrPopupOpen() => false;

    public ScreenType GetActiveScreenType() => ScreenType.None;

    public ScreenType GetActivePopupType() => ScreenType.None;

    public T? GetLoadedBaseView<T>(ScreenType screenType)
        where T : Component => null;

    /// <summary>Fills the list with the open parts of the HUD, in the order in which they were opened.</summary>
    public List<ScreenDataEntry> GetActiveHud(List<ScreenDataEntry>? entries)
    {
        entries?.Clear();
        return entries ?? [];
    }

    /// <summary>An open screen and the data that it was opened with.</summary>
    public sealed record ScreenDataEntry(ScreenType ScreenType, object? ViewData);
}
