namespace ORV.Views;

/// <summary>The tile of a building that a skill unlocks.</summary>
public sealed class SkillRewardSubView : Component
{
    public Image Icon = null!;
    public Button Button = null!;
    public Text NameText = null!;

    public void Init(Sprite? icon, string name)
    {
        Icon.Sprite = icon;
        NameText.Value = name;
    }
}
