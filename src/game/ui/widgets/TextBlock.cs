namespace ORV.Views;

/// <summary>A floating text, such as a number of damage.</summary>
public readonly record struct TextBlock(string Text, TextBlock.ColorType Type, Sprite? Icon, TextBlock.FontSize Size)
{
    /// <summary>What the text means to the player.</summary>
    public enum ColorType
    {
        Neutral,
        Positive,
        Negative,
        Initiative,
    }

    /// <summary>How loud it is.</summary>
    public enum FontSize
    {
        Small,
        Medium,
        Large,
        Huge,
        Exorbitant,
    }
}
