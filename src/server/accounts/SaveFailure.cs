using ORV.Services;

namespace ORV.Server;

/// <summary>The data folder takes no more writes; the message says why.</summary>
internal sealed class SaveFailure(string folder, Exception cause) : IOException(SaveFaults.Describe(cause, folder), cause)
{
    public string Code { get; } = $"{ErrorCodes.CannotSave}/{SaveFaults.Of(cause)}";
}
