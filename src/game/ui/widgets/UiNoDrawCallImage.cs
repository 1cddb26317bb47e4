namespace ORV.Views;

/// <summary>Catches fingers and draws nothing, for a field that asks for an image; elsewhere a HitArea does.</summary>
public sealed class UiNoDrawCallImage : Image
{
    protected override void Paint(WidgetPainter painter)
    {
    }
}
