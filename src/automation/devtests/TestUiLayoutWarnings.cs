using ORV.Ui;
using ORV.UI;

namespace ORVTest;

/// <summary>Loads every screen once and logs the order of its canvas, the front-most first, for a developer to read.</summary>
public sealed class TestUiLayoutWarnings : Component
{
    public static int SortScreenInfos(ScreenInfo x, ScreenInfo y) => y.Order - x.Order;

    public IEnumerator<Wait> CheckUiLayouts()
    {
        List<ScreenInfo> screens = [];
        foreach (string name in ScreenTypeExtension.Values.Except([ScreenType.None]).Select(screen => screen.GetResourceName()))
        {
            if (!World.Scenes.CanLoad(name))
            {
                Log.Warning($"{name} has no scene.");
                continue;
            }

            yield return Wait.For(World.Scenes.Load(name));
            var root = World.Scenes.Find(name)!.Roots[0];
            screens.Add(new(root.RequireComponent<UiLayout>().ScreenType.GetSelection(), root.RequireComponent<Canvas>().Order));

            // Without the game's services, its views must not get a frame.
            root.SetActive(false);
            yield return Wait.For(World.Scenes.Unload(name));
        }

        screens.Sort(SortScreenInfos);
        screens.ForEach(screen => Log.Info($"{screen.Type}: {screen.Order}"));
    }

    protected override void Started() => StartRoutine(CheckUiLayouts());

    /// <summary>A screen, as its layout names it, and the sorting order of its canvas.</summary>
    public readonly record struct ScreenInfo(ScreenType Type, int Order);
}
