namespace Bench;

/// <summary>One measurement with a target; it is found by its class and run by its name.</summary>
internal interface IBenchmark
{
    /// <summary>The word that selects it on the command line.</summary>
    string Name { get; }

    /// <summary>Whether it times what a player waits for, and so wants the code that players run.</summary>
    bool NeedsPlayersCode => false;

    /// <summary>Measures, prints what it saw, and tells whether the target was met.</summary>
    bool Run();
}
