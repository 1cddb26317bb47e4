namespace ORV.Views;

/// <summary>A friend as a small tile that can be ticked; its owner sets the avatar.</summary>
public sealed class FriendPicSubView : Component
{
    public Text NameText = null!;
    public Text LevelText = null!;
    public Image Avatar = null!;
    public GameObject CheckMark = null!;

    public void SetName(string name) => NameText.Value = name;

    public void SetLevel(int level) => LevelText.Value = $"{level}";

    public void SetChecked(bool isChecked) => CheckMark.SetActive(isChecked);
}
