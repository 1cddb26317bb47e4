/*
 * Writes each reported error to a text file in the data folder, where the first report of an
 * instance replaces the old file and later ones are appended. A run without errors leaves the
 * earlier file as it is.
 */
namespace ORV.Services;

/// <summary>Keeps the errors of the last run that had any in a file beside the saved game.</summary>
public sealed class CrashReportFile(EngineApplicationWrapper application) : ICrashReporter
{
    public const string FileName = "crash-reports.txt";

    private bool _hasWritten;

    public void RecordCustomException(string name, string reason, string stackTrace)
    {
        try
        {
            string folder = Directory.CreateDirectory(application.PersistentDataPath()).FullName;
            using var file = new StreamWriter(Path.Combine(folder, FileName), append: _hasWritten);
            file.WriteLine($"{DateTime.UtcNow:u} {application.AppVersion} {name}: {reason}\n{stackTrace}");
            // Not reached if opening fails, so the next report still starts the file afresh.
            _hasWritten = true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // A warning, because LogListenerService passes errors on to the reporter and would
            // call back into this method.
            Log.Warning($"A crash report could not be written: {exception.Message}");
        }
    }
}
