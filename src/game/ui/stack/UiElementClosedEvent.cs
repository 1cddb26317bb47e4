namespace ORV.Ui;

/// <summary>Published after every request to hide a screen, popup or part of the HUD.</summary>
public sealed record UiElementClosedEvent(ScreenType ScreenType);
