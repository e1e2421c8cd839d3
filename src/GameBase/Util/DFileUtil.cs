/*
 * Writes, deletes and checks files through the implementation behind Imp, while reading goes
 * straight to System.IO. The string overloads of WriteToFile end in the one that takes bytes.
 * Failures come back as false or null, so callers have to look at the result.
 */
using System.Text;

namespace GameBase;

public interface IFileUtil
{
    bool WriteToFile(string dirOut, string fileName, byte[] data) => false;
    bool CreateDir(string dir) => false;
    void DeleteFile(string path) { }
    void DeleteDir(string dir) { }
    bool Exists(string filePath) => false;
}

public sealed class DFileUtil : BaseClsTemplate<IFileUtil, DFileUtil.None>
{
    public sealed class None : IFileUtil;

    /// <summary>
    /// Splits the path: "a/b.txt" becomes "a" and "b.txt", and a bare name gets an empty directory.
    /// </summary>
    public static bool WriteToFile(string path, string content) =>
        WriteToFile(Path.GetDirectoryName(path) ?? "", Path.GetFileName(path), content);

    public static bool WriteToFile(string dirOut, string fileName, string content) =>
        WriteToFile(dirOut, fileName, Encoding.UTF8.GetBytes(content));

    public static bool WriteToFile(string dirOut, string fileName, byte[] data) => Imp.WriteToFile(dirOut, fileName, data);

    public static bool CreateDir(string dir) => Imp.CreateDir(dir);

    public static void DeleteFile(string path) => Imp.DeleteFile(path);

    public static void DeleteDir(string dir) => Imp.DeleteDir(dir);

    public static bool Exists(string filePath) => Imp.Exists(filePath);

    public static byte[]? ReadFile(string path) => ReadFile(path, out _);

    public static byte[]? ReadFile(string path, out string errInfo)
    {
        errInfo = "";
        try
        {
            byte[] bytes = File.ReadAllBytes(path);
            // An empty file counts as a failure, so a result that isn't null holds at least one
            // byte.
            if (bytes.Length > 0)
                return bytes;
            errInfo = $"read file failed, empty: {path}, expect size: 0";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // Only these kinds of exception become an error text; others reach the caller.
            errInfo = $"read file[{path}] failed:{e.Message}";
        }
        return null;
    }
}
