using System.Net;

namespace UIAutomation.Engine3d;

/// <summary>Who may drive the game, and where the two sides find each other.</summary>
/// <param name="HelloWord">What the driving side must say. Whoever knows it can play, read and delete the saved game.</param>
/// <param name="ListenOn">Where the agent waits for the hello. Port 0 takes a free one; the log says which.</param>
/// <param name="CommandPort">Where the agent calls back whoever said the word.</param>
public sealed record AgentSettings(string HelloWord, IPEndPoint ListenOn, int CommandPort)
{
    public string HelloWord { get; } = HelloWord is "" ? throw new ArgumentException("The hello word is empty.") : HelloWord;
}
