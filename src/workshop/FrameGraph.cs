/*
 * Toggles a window that measures frame costs only while it is open. Switch installs a FrameMeter
 * whose Measured event feeds Keep, which stores each cost with its time and hands it to the bars.
 * Update drops old costs and rewrites the figures every half second, through Describe.
 */
using ORV.Game.Installers;
using ORV.Messaging;

namespace ORV.Workshop;

/// <summary>Shows at F3 what the pictures of the last ten seconds were spent on, and who is to blame for the worst.</summary>
public sealed class FrameGraph : Component
{
    private const string Template = "templates/workshop/frame_graph";
    private const float SecondsKept = 10;
    private const float SecondsBetweenFigures = 0.5f;
    /// <summary>
    /// In milliseconds. A picture that took no longer keeps an empty Dearest, which spares building
    /// its text.
    /// </summary>
    private const float Smooth = 1000 / 60f;

    public GameObject Window = null!;
    public FrameBars Bars = null!;
    public Text Figures = null!;

    /// <summary>
    /// Appended as measured, so the last entry is the newest.
    /// </summary>
    private readonly List<(float Time, FrameCost Cost)> _pictures = [];
    private float _nextFigures;

    /// <summary>From now on it waits for its key.</summary>
    public static void Add(World world) => world.Resources.Require<GameObject>(Template).Instantiate().MakePersistent();

    protected override void Update()
    {
        if (World.Input.WasPressed(Key.F3))
            Switch(isOn: !Window.ActiveSelf);
        if (!Window.ActiveSelf || World.Clock.RealTime < _nextFigures || _pictures.Count == 0)
            return;

        _nextFigures = World.Clock.RealTime + SecondsBetweenFigures;
        _pictures.RemoveAll(picture => picture.Time < World.Clock.RealTime - SecondsKept);
        Figures.Value = Describe();
    }

    private void Switch(bool isOn)
    {
        Window.SetActive(isOn);
        // Starts each showing afresh, so that costs from before a pause do not enter the figures.
        _pictures.Clear();
        World.Meter = isOn ? new FrameMeter() : null;
        // Subscribes only when a meter was just made; with null this does nothing.
        World.Meter?.Measured += Keep;
    }

    private void Keep(FrameCost cost)
    {
        // By its name only, and only if it may be asked for: the graph must not keep the dead in memory.
        cost = cost with { Dearest = cost.All > Smooth ? $"{cost.Dearest}" : "" };
        _pictures.Add((World.Clock.RealTime, cost));
        Bars.Add(cost);
    }

    /// <summary>
    /// Needs at least one kept picture, because it takes the last entry and the worst.
    /// </summary>
    private string Describe()
    {
        // The means cover the last second, two refreshes long, while the worst is sought among all
        // that is kept.
        var recent = _pictures.FindAll(picture => picture.Time > World.Clock.RealTime - SecondsBetweenFigures * 2)
            .ConvertAll(picture => picture.Cost);
        var last = _pictures[^1].Cost;
        var worst = _pictures.MaxBy(picture => picture.Cost.All).Cost;
        int subscriptions = World.Scenes.FindComponents<BasicInstaller>()
            .Sum(game => game.GetDiContainer().Resolve<ORVMessageBroker>().GetSubscriptionCount());
        return $"""
            update {Mean(cost => cost.Update)}   layout {Mean(cost => cost.Layout)}   drawing {Mean(cost => cost.Drawing)} ms
            garbage {Mean(cost => cost.AllocatedBytes / 1024f)} KiB a picture, {Mean(cost => cost.Garbage)} ms
            {last.DrawCalls} draw calls   {last.Triangles} triangles
            {World.Scenes.ActiveObjects().Count()} objects   {subscriptions} subscriptions
            worst of {SecondsKept} s: {worst.All:F0} ms   {worst.Dearest}
            """;

        // An empty selection gives 0.0, where Average alone would throw.
        string Mean(Func<FrameCost, float> part) => recent.Select(part).DefaultIfEmpty().Average().ToString("F1");
    }
}
