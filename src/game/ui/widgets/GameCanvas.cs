namespace ORV.Views;

/// <summary>A canvas that exists once: a second one removes itself.</summary>
public sealed class GameCanvas : Component
{
    public static GameCanvas? Instance { get; private set; }

    protected override void Created()
    {
        if (!Instance.Exists())
        {
            Instance = this;
            return;
        }

        GameObject.SetActive(false);
        GameObject.Destroy();
    }

    protected override void Destroyed()
    {
        if (Instance == this)
            Instance = null;
    }
}
