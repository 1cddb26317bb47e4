namespace ORV.Views;

/// <summary>A row of dots, one for each level of a building or star of a stage; those that are reached are lit.</summary>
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
            pip.Greyscale = index < level ? 0 : 1;
            pip.GameObject.SetActive(index < maxLevel);
        }
    }
}
