using ORV.Game.Installers;

namespace ORV.Game;

/// <summary>Hears how an automated check of the start has ended.</summary>
public interface IStartCheckReporter
{
    void Pass();

    void Fail();
}

/// <summary>Starts the game, and tells the reporter on its own object whether the island map came in time.</summary>
public sealed class WaitForGameToLoad : Component
{
    /// <summary>In engine seconds.</summary>
    public float ExpectedMaximumgameLoadingTime = 20;

    private bool IsMapThere => World.Scenes.FindComponents<IslandMapView>().Count > 0;

    protected override void Started()
    {
        var reporter = RequireComponent<IStartCheckReporter>();
        World.Scenes.Load(BasicInstaller.SceneName);
        StartRoutine(Watch(reporter));
    }

    private IEnumerator<Wait> Watch(IStartCheckReporter reporter)
    {
        double deadline = World.Clock.ExactTime + ExpectedMaximumgameLoadingTime;
        yield return Wait.Until(() => IsMapThere || World.Clock.ExactTime >= deadline);
        if (IsMapThere)
            reporter.Pass();
        else
            reporter.Fail();
    }
}
