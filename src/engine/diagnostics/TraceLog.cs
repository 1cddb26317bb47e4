using System.Diagnostics;

namespace SceneEngine;

/// <summary>Brings into the log what libraries that know no engine say through .NET's own trace.</summary>
internal sealed class TraceLog : TraceListener
{
    public override void TraceEvent(TraceEventCache? context, string source, TraceEventType type, int id, string? message)
    {
        if (type <= TraceEventType.Error)
            Log.Error(message ?? "");
        else if (type == TraceEventType.Warning)
            Log.Warning(message ?? "");
        else
            Log.Info(message ?? "");
    }

    public override void Write(string? message) => WriteLine(message);

    public override void WriteLine(string? message) => Log.Info(message ?? "");
}
