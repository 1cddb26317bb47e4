namespace ORV.Models;

/// <summary>What players had done when the game ended, and no server had confirmed, in its order.</summary>
public sealed class UnsentActionsModel : IModel
{
    public List<UnsentAction> Actions { get; set; } = [];
}

/// <summary>An encoded request, and whose it is.</summary>
public sealed class UnsentAction
{
    public string Player { get; set; } = "";
    public string Server { get; set; } = "";
    public string Endpoint { get; set; } = "";
    public string Id { get; set; } = "";
    public byte[]? Body { get; set; }
}
