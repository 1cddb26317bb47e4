using ORV.Helpers;
using static ORV.UI.UiService;

namespace ORV.UI;

/// <summary>
/// Screens lie on each other, each with its own pile of popups. Only the top screen and its top popup are visible, and the game
/// is paused for as long as there is either.
/// </summary>
internal sealed class ScreenStack(UiManager uiManager)
{
    // Never empty: the bottom entry has no screen, and holds the popups that open over the game itself.
    private readonly List<ScreenStackEntry> _entries = [new(new ScreenDataEntry(ScreenType.None, null))];

    private GameObjectLookupService _gameObjectLookupService = null!;
    private TimeManager _timeManager = null!;
    private AudioService _audioService = null!;
    private Camera? _restingCamera;

    public ScreenStackEntry ActiveEntry => _entries[^1];

    public ScreenType ActiveScreen => ActiveEntry.Screen.ScreenType;

    public ScreenType ActivePopup => ActiveEntry.TopPopup?.ScreenType ?? ScreenType.None;

    public bool IsEmpty => ActiveScreen == ScreenType.None && ActivePopup == ScreenType.None;

    public void AfterInject(GameObjectLookupService gameObjectLookupService, TimeManager timeManager, AudioService audioService)
    {
        _gameObjectLookupService = gameObjectLookupService;
        _timeManager = timeManager;
        _audioService = audioService;
    }

    public void OpenScreen(ScreenType type, object? viewData)
    {
        _timeManager.PauseGame();
        Cover(ActivePopup);
        if (type != ActiveScreen)
            Cover(ActiveScreen);
        _entries.Add(new ScreenStackEntry(new ScreenDataEntry(type, viewData)));
        CheckRenderCameraEnabled();
    }

    public void OpenPopup(ScreenType type, object? viewData)
    {
        _timeManager.PauseGame();
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.ScreenOpenPopup);
        var previous = ActivePopup;
        if (previous == ScreenType.None)
            FindActiveView()?.OnScreenMoveToBackground();
        else if (previous != type)
            Cover(previous);
        ActiveEntry.Push(new ScreenDataEntry(type, viewData));
        CheckRenderCameraEnabled();
    }

    public void CloseScreen(ScreenType type)
    {
        if (type == ActiveScreen)
        {
            // The entry's popups go with it, but one that the player is looking at stays until it is answered.
            var popup = ActiveEntry.TopPopup;
            _entries.RemoveAt(_entries.Count - 1);
            if (popup is not null)
                ActiveEntry.Push(popup);
        }

        Uncover(ActiveEntry.Screen);
        Uncover(ActiveEntry.TopPopup);
        Settle();
    }

    public void ClosePopup(ScreenType type)
    {
        var entry = ActiveEntry;
        if (type == ActivePopup)
            entry.PopupStack.RemoveAt(entry.PopupStack.Count - 1);

        if (entry.TopPopup is { } popup)
            Uncover(popup);
        else
            FindActiveView()?.OnScreenMoveToForeground();
        Settle();
    }

    /// <summary>A screen that opens anew would cover its old popup, which must not come back after it.</summary>
    public void DropPopupsOf(ScreenType screen)
    {
        if (screen != ActiveScreen)
            return;

        Cover(ActivePopup);
        ActiveEntry.PopupStack.Clear();
    }

    /// <summary>Covered entries go too: one that could never be shown again would keep the game paused behind nothing.</summary>
    public void Remove(ScreenType type)
    {
        RemoveEntries(_entries, type, entry => entry.Screen.ScreenType);
        foreach (var entry in _entries)
            RemoveEntries(entry.PopupStack, type, popup => popup.ScreenType);
        CheckUnpause();
    }

    /// <summary>Forgets all entries but that of a visible <paramref name="kept"/>, so that closing uncovers nothing.</summary>
    public void ReduceTo(ScreenType kept)
    {
        var top = ActiveEntry;
        var popup = top.TopPopup;
        _entries.RemoveRange(1, _entries.Count - 1);
        _entries[0].PopupStack.Clear();
        if (popup?.ScreenType == kept)
            _entries[0].Push(popup);
        else if (top.Screen.ScreenType == kept && kept != ScreenType.None)
            _entries.Add(new ScreenStackEntry(top.Screen));
    }

    /// <summary>Lets the game go on, and its camera see, unless something still lies over it.</summary>
    public void Settle()
    {
        CheckUnpause();
        CheckRenderCameraEnabled();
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

    private UiLayout? LayoutOf(ScreenType type) => type == ScreenType.None ? null : uiManager.GetLoadedLayout(type);

    private BaseView? FindActiveView() => LayoutOf(ActiveScreen)?.GetComponent<BaseView>();

    private void CheckUnpause()
    {
        if (IsEmpty)
            _timeManager.UnpauseGame();
    }

    /// <summary>
    /// Behind a screen that hides the world, its camera rests. One that a cut-scene has switched off stays off.
    /// </summary>
    private void CheckRenderCameraEnabled()
    {
        if (!HidesWorld(ActiveScreen) && !HidesWorld(ActivePopup))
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
}
