namespace ORV.Views;

/// <summary>One thing that a level of a building brings; it is pale until that level is built.</summary>
public class BuildingFunctionListItem : Component
{
    public List<GameObject> LevelStars = [];
    public Image FunctionImage = null!;
    public Text FunctionValueText = null!;
    public CanvasGroup CanvasGroup = null!;
    public float UnlockedAlpha = 1;
    public float LockedAlpha = 0.5f;

    public void Init(int level, Sprite? sprite, string text, bool unlocked)
    {
        foreach (var (index, star) in LevelStars.Index())
            star.SetActive(index < level);
        FunctionImage.Sprite = sprite;
        FunctionValueText.Value = text;
        CanvasGroup.Alpha = unlocked ? UnlockedAlpha : LockedAlpha;
    }
}
