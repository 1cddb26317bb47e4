namespace ORV.Views;

/// <summary>A row of dots, one for each level of a building; those that it has reached are lit.</summary>
public sealed class LevelPips : Component
{
    public List<Image> Levels = [];
    public Color LevelActivated;
    public Color LevelDeactivated;

    public void Show(int level, int maxLevel)
    {
        foreach (var (index, pip) in Levels.Index())
        {
            pip.Color = index < level ? LevelActivated : LevelDeactivated;
            pip.GameObject.SetActive(index < maxLevel);
        }
    }
}
