namespace ORV.Views;

/// <summary>Writes "86/120" into the text beside it, and costs nothing while the numbers stay.</summary>
public sealed class FractionLabel : Component
{
    private (int Value, int Maximum)? _shown;

    public void Show(int value, int maximum)
    {
        if (_shown == (value, maximum))
            return;

        _shown = (value, maximum);
        RequireComponent<Text>().Value = $"{value}/{maximum}";
    }
}
