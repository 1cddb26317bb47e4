namespace ORV.Tests.Core;

/// <summary>A user interface without scenes, which only notes what it was asked to show.</summary>
internal sealed class RecordingUi : UiService
{
    public Dictionary<ScreenType, object?> Open { get; } = [];

    public override void Show(ScreenType screenType, object? viewData = null) => Open[screenType] = viewData;

    public override void LoadScreen(ScreenType screenType, object? viewData = null)
    {
    }

    public override void ShowClientErrorMessage(string headline, string message) => Show(ScreenType.Error, message);

    // The transition has no view here, so the states go on without its fade.
    public override bool IsVisible(ScreenType screenType) =>
        screenType != ScreenType.LoadingTransition && Open.ContainsKey(screenType);

    public override bool IsLoaded(ScreenType screenType) => IsVisible(screenType);

    public override void Unload(ScreenType screenType) => Open.Remove(screenType);

    public override void UnloadAll() => Open.Clear();
}
