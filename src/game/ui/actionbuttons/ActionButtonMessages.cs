namespace ORV.Msgs.ActionButtons;

/// <summary>A place in the world offers an action button.</summary>
public sealed record RegisterActionButton(UiDataActionbutton Data);

/// <summary>The player has come into, or left, the range of an action button.</summary>
public sealed record PlayerInRangeEvent<T>(bool InRange, T Data);

/// <summary>An action button has been pressed.</summary>
public sealed record ButtonPressed<T>(T Data);
