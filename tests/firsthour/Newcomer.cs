using ORV.Server;

namespace ORV.Tests.FirstHour;

/// <summary>A new account with all lessons on.</summary>
internal static class Newcomer
{
    /// <summary>One, unless the environment's FIRST_HOUR_SEEDS asks for a long run.</summary>
    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("FIRST_HOUR_SEEDS"), out int count) ? count : 1)];

    public static Rig Create(int? seed = null, Dictionary<string, string>? assets = null)
    {
        var settings = new RigSettings { Account = SampleAccount.Fresh, Lessons = true, Assets = assets };
        return new Rig(settings with { Seed = seed ?? settings.Seed });
    }

    /// <summary>A stage's file without the lines that hold a word.</summary>
    public static Dictionary<string, string> SceneWithout(string scene, string word)
    {
        string path = $"scenes/stages/{scene}.xml";
        var lines = File.ReadLines(Path.Combine(WorldSettings.FindAssetRoot(), path));
        return new() { [path] = string.Join('\n', lines.Where(line => !line.Contains(word))) };
    }

    public static int Progress(this Rig rig) => rig.Models.Get<CharacterModel>().StoryProgress;
}
