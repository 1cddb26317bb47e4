namespace ORV.Server;

/// <summary>The state that a new guest starts with.</summary>
public enum SampleAccount
{
    /// <summary>Just washed ashore, before the opening stage.</summary>
    Fresh,

    /// <summary>Past the tutorials and a third of the way over the island.</summary>
    Veteran,
}

/// <summary>Everything that can be chosen about a local game server.</summary>
public sealed record ServerSettings
{
    /// <summary>Where the account files lie; one server at a time uses a folder.</summary>
    public required string DataFolder { get; init; }

    /// <summary>A port of 127.0.0.1; 0 takes any free one.</summary>
    public int Port { get; init; }

    public SampleAccount NewAccount { get; init; } = SampleAccount.Veteran;

    public bool CheatsAllowed { get; init; }

    /// <summary>Only who knows it may register; none leaves the door open to every program on this machine.</summary>
    public string? ClientWord { get; init; }

    /// <summary>Whether a booking waits for the disk, so that it outlasts a power cut.</summary>
    public bool FlushesToDisk { get; init; } = true;

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Makes loot, stages and offers repeatable; secrets are never drawn from it.</summary>
    public int? RandomSeed { get; init; }
}
