namespace ORV.Workshop;

/// <summary>The server that the samples play on, as the workshop needs it.</summary>
/// <param name="BeginAnew">Makes the player what the last sample has found, whatever it has done to them.</param>
/// <param name="Stages">The numbers of its stages.</param>
/// <param name="DataFolder">Where its rules and goods are written, if they can change.</param>
/// <param name="ReadData">Has it go on with what that folder says now; throws <see cref="InvalidDataException"/>.</param>
public sealed record SampleServer(
    Action BeginAnew, IEnumerable<int> Stages, string? DataFolder, Action<string> ReadData);
