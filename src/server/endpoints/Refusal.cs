using System.Diagnostics.CodeAnalysis;

namespace ORV.Server;

/// <summary>Ends a request that the rules forbid: nothing of it is booked, and the client gets the code.</summary>
internal sealed class Refusal(string code) : Exception(code)
{
    public string Code { get; } = code;

    public static void Unless([DoesNotReturnIf(false)] bool allowed, string code)
    {
        if (!allowed)
            throw new Refusal(code);
    }
}
