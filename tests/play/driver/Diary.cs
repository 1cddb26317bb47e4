/*
 * Collects the record of one sitting for Playthrough and WindowPlayer. Begin opens a step, whose
 * number then names the picture from Keep, so it must come before Keep and Report. Pictures are
 * written at once, but steps, trees and log only by Close, which Playthrough calls after failed
 * runs too.
 */
using System.Xml.Linq;
using SceneEngine;

namespace ORV.Tests.Play;

/// <summary>What one run leaves in artifacts/play: its steps, a picture after each, the last trees and the game's log.</summary>
internal sealed class Diary
{
    private const int LogLinesShown = 30;

    private readonly List<string> _steps = [];
    private readonly Dictionary<string, string> _trees = [];
    private readonly string _folder;
    private string? _lastPicture;

    public Diary(string run)
    {
        _folder = Path.GetFullPath(Path.Combine(WorldSettings.FindAssetRoot(), "..", "artifacts", "play", run));
        // Pictures of an earlier, longer run would otherwise remain among the new ones.
        if (Directory.Exists(_folder))
            Directory.Delete(_folder, recursive: true);
        Directory.CreateDirectory(_folder);
    }

    public void Begin(string step) => _steps.Add($"{_steps.Count + 1:00} {step}");

    /// <summary>
    /// With three steps begun, this writes 03.png; a second picture in the same step replaces the
    /// first.
    /// </summary>
    public void Keep(byte[] picture) =>
        File.WriteAllBytes(_lastPicture = Path.Combine(_folder, $"{_steps.Count:00}.png"), picture);

    /// <summary>
    /// Keeps only the latest tree of each kind, and returns the text so that the caller can parse
    /// it.
    /// </summary>
    public string KeepTree(string kind, string xml) => _trees[kind] = xml;

    public void Close(IEnumerable<string> log)
    {
        File.WriteAllLines(Path.Combine(_folder, "steps.txt"), _steps);
        File.WriteAllLines(Path.Combine(_folder, "log.txt"), log);
        foreach (var (kind, xml) in _trees)
            XDocument.Parse(xml).Save(Path.Combine(_folder, $"{kind}.xml"));
    }

    public string Report(string problem, IEnumerable<string> log) => $"""
        {problem}
        Step:    {_steps[^1]}
        Picture: {_lastPicture ?? "none"}
        All steps, pictures, element trees and the whole log: {_folder}
        The end of the log:
        {string.Join('\n', log.TakeLast(LogLinesShown))}
        """;
}
