namespace UIAutomation.Engine3d;

/// <summary>The command at hand, whether it came over the wire or from a script; each one overwrites the last whole.</summary>
public sealed class OperationDetails
{
    private string? _event;
    private string? _locatorType;
    private string? _locatorValue;
    private string? _locatorPayload;
    private GameObject? _go;

    public static OperationDetails Instance => World.Current.Lasting<OperationDetails>();

    /// <param name="go">Only code inside the game can name an element's object directly.</param>
    public void FillOperationDetails(
        string? eventType, string? locatorType, string? locatorValue, string? locatorPayload, GameObject? go = null) =>
        (_event, _locatorType, _locatorValue, _locatorPayload, _go) = (eventType, locatorType, locatorValue, locatorPayload, go);

    public string? GetEventType() => _event;

    public string? GetLocatorType() => _locatorType;

    public string? GetLocatorValue() => _locatorValue;

    public string? GetLocatorPayload() => _locatorPayload;

    public GameObject? GetGo() => _go;
}
