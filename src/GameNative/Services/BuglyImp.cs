namespace GameNative;

/// <summary>A desktop sends no reports of faults; they stand in the log with all else.</summary>
public sealed class BuglyImp : IBugly
{
    public void ReportException(string exception, string message, string stackTrace) => Log.Error($"{exception}: {message}\n{stackTrace}");
}
