namespace ORV.Server;

/// <summary>One family of rules that the game-design data must keep.</summary>
internal interface IDesignCheck
{
    /// <summary>One sentence for each breach, which names the record.</summary>
    IEnumerable<string> FindProblems(DesignFiles files);
}
