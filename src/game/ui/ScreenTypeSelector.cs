namespace ORV.Ui;

/// <summary>A screen that a designer has chosen.</summary>
[Inline]
public class ScreenTypeSelector
{
    public ScreenType ScreenType;
}
