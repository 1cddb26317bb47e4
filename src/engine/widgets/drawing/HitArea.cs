namespace SceneEngine;

/// <summary>Catches fingers and shows nothing.</summary>
public class HitArea : Graphic
{
    protected internal override void Paint(WidgetPainter painter)
    {
    }
}
