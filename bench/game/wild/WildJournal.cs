using ORV.Services;
using ORV.Tests;
using ORV.Ui;

namespace Bench.Wild;

/// <summary>What a wild player has done, each deed with its frame, and how things stood when it went wrong.</summary>
internal sealed class WildJournal(Rig rig)
{
    private readonly List<string> _deeds = [];
    private int _requestsTold;

    /// <summary>The screens that have shown so far.</summary>
    public HashSet<ScreenType> Seen { get; } = [];

    /// <summary>What the game has asked the server since the deed before comes first.</summary>
    public void Note(string deed)
    {
        for (; _requestsTold < rig.Line.Requests.Count; _requestsTold++)
            _deeds.Add($"{rig.Line.Requests[_requestsTold].Frame} {rig.Line.Requests[_requestsTold].Path}");
        _deeds.Add($"{rig.World.Clock.Frame} {deed}");
    }

    public string TellLast(int count) => string.Join(" / ", _deeds.TakeLast(count));

    /// <summary>Tells all that helps to understand it without playing it again.</summary>
    public PlayFault FaultOf(string what)
    {
        string open = string.Join(", ", ScreenTypeExtension.Values.Where(rig.Shows));
        string reach = string.Join(", ", rig.ButtonsInReach().Select(button => button.Transform.Path).Take(6));
        string lessons = string.Join(
            ", ", rig.World.Scenes.Loaded.Select(scene => scene.Name).Where(name => name.EndsWith("Tutorial")));
        return new PlayFault(
            $"""
            {what}
              frame {rig.World.Clock.Frame}, {rig.BusyWith ?? "at rest"}, in stage {rig.Get<StageService>().GetCurrentStage()?.Id}
              open: {open}
              in reach: {reach}
              lesson: {lessons}, last step: {rig.TrackedSteps().LastOrDefault()}
            """);
    }
}
