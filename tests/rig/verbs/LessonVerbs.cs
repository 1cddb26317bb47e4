using System.Text.Json.Nodes;

namespace ORV.Tests;

/// <summary>Getting a lesson and following it. The rig needs <see cref="RigSettings.Lessons"/>.</summary>
public static class LessonVerbs
{
    /// <summary>The server leaves a lesson out of the player's record, until it is told that the lesson is done.</summary>
    public static Rig HasNotHad(this Rig rig, string lesson) => rig.EditsRecord(player =>
    {
        if (!rig.FinishedLessons().Contains(lesson))
            player.trigger_tutorial.Remove(lesson);
    });

    /// <summary>Changes the player's record in every answer that carries it.</summary>
    public static Rig EditsRecord(this Rig rig, Action<Proto.Tavrin> edit)
    {
        var otherwise = rig.Line.Answer;
        rig.Line.Answer = request =>
        {
            // Credentials come as JSON.
            var answer = otherwise(request);
            if (answer is not { Body: [not (byte)'{', ..] } || Line.Open(answer) is not { message_tavrin: { } player } envelope)
                return answer;

            edit(player);
            return Line.Envelope(envelope);
        };
        return rig;
    }

    /// <summary>Registers the player, and changes her state in the server's file. Call it before the start.</summary>
    public static Rig ChangesAccount(this Rig rig, Action<JsonObject> change)
    {
        // A level that she is given here is none to celebrate.
        rig.LogIn().Get<ConfigurationService>().DeleteConfig(typeof(LevelUpModel));
        rig.Kill();
        string spare = Directory.GetFiles(rig.ServerSettings.DataFolder, "*.json.spare", SearchOption.AllDirectories).Single();
        string file = Path.ChangeExtension(spare, null);
        var account = JsonNode.Parse(File.ReadAllText(file))!;
        change(account["state"]!.AsObject());
        File.WriteAllText(file, account.ToJsonString());
        File.Delete(spare);
        rig.RestartServer();
        rig.Line.Forget();
        return rig;
    }

    /// <summary>Waits for a lesson and obeys it to its end. See <see cref="Player.Obeys"/>.</summary>
    public static List<string> TakesLesson(this Rig rig, Action? whenLeftAlone = null, Action<string>? watch = null)
    {
        var tutorials = rig.Get<TutorialService>();
        rig.PlayUntil(() => tutorials.IsRunning);
        return rig.Player.Obeys(until: () => !tutorials.IsRunning, whenLeftAlone, watch);
    }

    /// <summary>The steps that scripts have reported to the server, in order.</summary>
    public static List<string> TrackedSteps(this Rig rig) => NamesSentTo(rig, "/tracking/tutorialStep");

    public static List<string> FinishedLessons(this Rig rig) => NamesSentTo(rig, "/character/triggerTutorial");

    private static List<string> NamesSentTo(Rig rig, string path) =>
        [.. rig.Line.Requests.Where(sent => sent.Path == path).Select(sent => sent.Read<Proto.EntityIdentifier>().type!)];
}
