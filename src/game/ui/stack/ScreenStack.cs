using ORV.Helpers;

namespace ORV.UI;

// Screens lie on each other, each with its own pile of popups. Only the top screen and its top popup are visible,
// and the game is paused for as long as there is either.
public partial class UiService
{
    // Never empty: the bottom entry has no screen, and holds the popups that open over the game itself.
    private readonly List<ScreenStackEntry> _screenStack = [new(new ScreenDataEntry(ScreenType.None, null))];

    private Camera? _restingCamera;

    public virtual bool IsAnyScreenOrPopupOpen() =>
        GetActiveScreenType() != ScreenType.None || GetActivePopupType() != ScreenType.None;

    public ScreenStackEntry GetActiveScreenStack() => _screenStack[^1];

    public ScreenType GetActiveScreenType() => GetActiveScreenStack().Screen.ScreenType;

    public ScreenType GetActivePopupType() => GetActiveScreenStack().TopPopup?.ScreenType ?? ScreenType.None;

    public void HideAllPopups()
    {
        var popup = GetActivePopupType();
        GetActiveScreenStack().PopupStack.Clear();
        if (popup != ScreenType.None)
            Hide(popup);
    }

    public void HideAllScreensAndPopups()
    {
        HideAllPopups();
        var screen = GetActiveScreenType();

        // A closing popup may have opened another.
        ReduceStackTo(GetActivePopupType());
        if (screen != ScreenType.None)
            Hide(screen);
    }

    private void SetActiveScreen(ScreenType type, object? viewData)
    {
        _timeManager.PauseGame();
        Cover(GetActivePopupType());
        if (type != GetActiveScreenType())
            Cover(GetActiveScreenType());
        _screenStack.Add(new ScreenStackEntry(new ScreenDataEntry(type, viewData)));
        CheckRenderCameraEnabled();
    }

    private void SetActivePopup(ScreenType type, object? viewData)
    {
        _timeManager.PauseGame();
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.ScreenOpenPopup);
        var previous = GetActivePopupType();
        if (previous == ScreenType.None)
            ActiveScreenView()?.OnScreenMoveToBackground();
        else if (previous != type)
            Cover(previous);
        GetActiveScreenStack().Push(new ScreenDataEntry(type, viewData));
        CheckRenderCameraEnabled();
    }

    private void CloseScreen(ScreenType type)
    {
        if (type == GetActiveScreenType())
        {
            // The entry's popups go with it, but one that the player is looking at stays until it is answered.
            var popup = GetActiveScreenStack().TopPopup;
            _screenStack.RemoveAt(_screenStack.Count - 1);
            if (popup is not null)
                GetActiveScreenStack().Push(popup);
        }

        Uncover(GetActiveScreenStack().Screen);
        Uncover(GetActiveScreenStack().TopPopup);
        CheckUnpause();
        CheckRenderCameraEnabled();
    }

    /// <summary>A screen that opens anew would cover its old popup, which must not come back after it.</summary>
    private void DropPopupsOf(ScreenType screen)
    {
        if (screen != GetActiveScreenType())
            return;

        Cover(GetActivePopupType());
        GetActiveScreenStack().PopupStack.Clear();
    }

    private void ClosePopup(ScreenType type)
    {
        var entry = GetActiveScreenStack();
        if (type == GetActivePopupType())
            entry.PopupStack.RemoveAt(entry.PopupStack.Count - 1);

        if (entry.TopPopup is { } popup)
            Uncover(popup);
        else
            ActiveScreenView()?.OnScreenMoveToForeground();
        CheckUnpause();
        CheckRenderCameraEnabled();
    }

    /// <summary>Covered entries go too: one that could never be shown again would keep the game paused behind nothing.</summary>
    private void RemoveFromActiveScreenTypes(ScreenType type)
    {
        RemoveEntries(_screenStack, type, entry => entry.Screen.ScreenType);
        foreach (var entry in _screenStack)
            RemoveEntries(entry.PopupStack, type, popup => popup.ScreenType);
        CheckUnpause();
    }

    /// <summary>Of two entries for one element that come to lie on each other, the upper one stays.</summary>
    private static void RemoveEntries<T>(List<T> stack, ScreenType type, Func<T, ScreenType> typeOf)
    {
        stack.RemoveAll(entry => typeOf(entry) == type);
        for (int i = stack.Count - 2; i >= 0; i--)
        {
            if (typeOf(stack[i]) == typeOf(stack[i + 1]))
                stack.RemoveAt(i);
        }
    }

    /// <summary>Forgets all entries but that of a visible <paramref name="kept"/>, so that closing uncovers nothing.</summary>
    private void ReduceStackTo(ScreenType kept)
    {
        var top = GetActiveScreenStack();
        var popup = top.TopPopup;
        _screenStack.RemoveRange(1, _screenStack.Count - 1);
        _screenStack[0].PopupStack.Clear();
        if (popup?.ScreenType == kept)
            _screenStack[0].Push(popup);
        else if (top.Screen.ScreenType == kept && kept != ScreenType.None)
            _screenStack.Add(new ScreenStackEntry(top.Screen));
    }

    private void Cover(ScreenType type)
    {
        if (LayoutOf(type) is { } layout)
            UiManager.HideLayout(layout);
    }

    private void Uncover(ScreenDataEntry? entry)
    {
        if (entry is not null && LayoutOf(entry.ScreenType) is { } layout)
            UiManager.ShowLayout(layout, entry.ViewData);
    }

    private UiLayout? LayoutOf(ScreenType type) => type == ScreenType.None ? null : _uiManager.GetLoadedLayout(type);

    private BaseView? ActiveScreenView() => LayoutOf(GetActiveScreenType())?.GetComponent<BaseView>();

    private void CheckUnpause()
    {
        if (!IsAnyScreenOrPopupOpen())
            _timeManager.UnpauseGame();
    }

    /// <summary>
    /// Behind a screen that hides the world, its camera rests. One that a cut-scene has switched off stays off.
    /// </summary>
    private void CheckRenderCameraEnabled()
    {
        if (!HidesWorld(GetActiveScreenType()) && !HidesWorld(GetActivePopupType()))
        {
            _restingCamera.OrNull()?.IsEnabled = true;
            _restingCamera = null;
        }
        else if (_gameObjectLookupService.GetMainCamera() is { IsEnabled: true } camera)
        {
            camera.IsEnabled = false;
            _restingCamera = camera;
        }
    }

    private bool HidesWorld(ScreenType type) => LayoutOf(type) is { DisableGameCamera: true };

    /// <summary>A screen and the popups that were opened over it.</summary>
    public sealed class ScreenStackEntry(ScreenDataEntry screen)
    {
        public ScreenDataEntry Screen => screen;

        /// <summary>The last one lies on top.</summary>
        public List<ScreenDataEntry> PopupStack { get; } = [];

        public ScreenDataEntry? TopPopup => PopupStack is [.., var top] ? top : null;

        /// <summary>No popup lies directly on itself: closing it would uncover it in the same breath.</summary>
        internal void Push(ScreenDataEntry popup)
        {
            if (TopPopup?.ScreenType == popup.ScreenType)
                PopupStack[^1] = popup;
            else
                PopupStack.Add(popup);
        }
    }
}
