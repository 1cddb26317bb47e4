namespace UIAutomation.TestModule;

/// <summary>A wait has run out. It is logged and never thrown, so the test goes on.</summary>
public sealed class TimeoutException(string? message = null, Exception? innerException = null)
    : Exception(message, innerException)
{
    internal static void Log(int seconds, string description) =>
        SceneEngine.Log.Exception(new TimeoutException($"Timed out after {seconds} seconds: {description}"));
}

/// <summary>No element answers to a locator.</summary>
public sealed class ElementNotFoundException(string? message = null, Exception? innerException = null)
    : Exception(message, innerException);

/// <summary>An element is there, but the player cannot see it.</summary>
public sealed class ElementNotDisplayedException(string? message = null, Exception? innerException = null)
    : Exception(message, innerException);

/// <summary>A scene object that a test asks about is missing.</summary>
public sealed class GameObjectNotFoundException(string? message = null, Exception? innerException = null)
    : Exception(message, innerException);
