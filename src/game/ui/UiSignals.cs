namespace ORV.Signals;

/// <summary>Asks the island map's menu to fold up.</summary>
public readonly record struct CollapseMenuEvent;

/// <summary>The tooltip has closed.</summary>
public readonly record struct TooltipClosed;
