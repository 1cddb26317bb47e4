namespace UIAutomation.Screenplay;

/// <summary>An actor was asked for what nobody has enabled them to do.</summary>
public sealed class ActorDoesNotHaveTheAbilityException(string? message = null, Exception? innerException = null)
    : Exception(message, innerException);

/// <summary>An element that was to be read holds no text.</summary>
public sealed class UiTextNotFoundInGameObjectException(string? message = null, Exception? innerException = null)
    : Exception(message, innerException);

/// <summary>Nobody has written down the way from one page to another.</summary>
public sealed class NavigationPathNotYetImplementedException(string? message = null, Exception? innerException = null)
    : Exception(message, innerException);
