/*
 * Writes and deletes local files and directories. The calls that change something run inside Try,
 * which logs the expected exceptions and answers false; the two deletes return nothing, so there
 * the log alone tells of a failure.
 */
namespace GameNative;

/// <summary>Local files. A failure is an answer, never an exception.</summary>
public sealed class FileUtilImp : IFileUtil
{
    /// <summary>
    /// Exceptions of other kinds still reach the caller.
    /// </summary>
    static bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            BLogger.Warning("{0}", e.Message);
            return false;
        }
    }

    public bool WriteToFile(string dirOut, string fileName, byte[] data) =>
        Try(() =>
        {
            // Writing does not create the directory. An empty one is skipped because
            // CreateDirectory throws on it; the name is then used alone.
            if (dirOut != "")
                Directory.CreateDirectory(dirOut);
            File.WriteAllBytes(Path.Combine(dirOut, fileName), data);
        });

    public bool CreateDir(string dir) => Try(() => Directory.CreateDirectory(dir));

    public void DeleteFile(string path) => Try(() => File.Delete(path));

    public void DeleteDir(string dir) =>
        Try(() =>
        {
            if (Directory.Exists(dir))
                Directory.Delete(dir, true);
        });

    public bool Exists(string filePath) => File.Exists(filePath);
}
