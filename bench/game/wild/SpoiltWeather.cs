using ORV.Game.Installers;
using ORV.Models;
using ORV.Networking;
using ORV.Tests;

namespace Bench.Wild;

/// <summary>A few of the server's answers are wrong, though they can be read. The game may complain as it likes.</summary>
internal sealed class SpoiltWeather(Rig rig, Random random, WildPlayer player, WildJournal journal)
{
    private readonly Spoiler _spoiler = new(random);
    private Func<Line.Request, HttpResponse?> _sound = rig.Line.Answer;
    private int _left;
    private bool _isDataSpoilt;

    public void Begin()
    {
        (_left, _isDataSpoilt, _sound) = (random.Next(1, 5), false, rig.Line.Answer);
        rig.Line.Answer = Spoil;
    }

    /// <returns>Whether the island or the data set was among them.</returns>
    public bool End()
    {
        rig.Line.Answer = _sound;
        rig.TakeErrors();
        return _isDataSpoilt;
    }

    /// <summary>Island and data set are among what is fetched.</summary>
    public void StartOnFreshData()
    {
        DropData();
        rig.Kill().World.Scenes.Load(BasicInstaller.SceneName);
        rig.Rest(TimeSpan.FromSeconds(random.Next(5, 40)));
    }

    public void PlayOn()
    {
        try
        {
            for (int moves = random.Next(2, 20); moves > 0; moves--)
                player.Move();
        }
        catch (Exception confusion)
        {
            // The player goes by the same models as the game.
            journal.Note($"confused: {confusion.Message.Split('\n')[0]}");
        }
    }

    public void DropData()
    {
        foreach (string file in Directory.GetFiles(rig.DataDirectory, $"{typeof(BalancingModel).FullName}*")
            .Concat(Directory.GetFiles(rig.DataDirectory, $"{typeof(IslandModel).FullName}*")))
        {
            File.Delete(file);
        }
    }

    private HttpResponse? Spoil(Line.Request request)
    {
        var answer = _sound(request);
        if (_left == 0 || answer is not { IsSuccess: true } || request.Path is "/play" or "/directPlay" or "/auth")
            return answer;

        var envelope = Line.Open(answer);
        if (_spoiler.Spoil(envelope) is not { } what)
            return answer;

        _left--;
        _isDataSpoilt |= request.Path is "/balancing/load" or "/map/island";
        journal.Note($"spoilt {request.Path}: {what}");
        return Line.Envelope(envelope);
    }
}
