namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>Takes a translation in place of the widget, to dress it up before it is shown.</summary>
public interface IUiTextFormatter
{
    string Text { get; set; }
}

/// <summary>A text key and the widget that shows its translation.</summary>
public abstract class BaseEntry<T> where T : Component
{
    [TextKey]
    public string Key = "";

    public T? Text;

    public IUiTextFormatter? TextFormatter { get; set; }
}
