using System.IO.Compression;

namespace ContentBuilder.Release;

/// <summary>A folder as one file for players. It keeps what may be run, and each system opens it by itself.</summary>
static class Archive
{
    public static void Pack(string folder, string file)
    {
        File.Delete(file);
        ZipFile.CreateFromDirectory(folder, file, CompressionLevel.Optimal, includeBaseDirectory: true);
    }

    public static void Unpack(string file, string folder) => ZipFile.ExtractToDirectory(file, folder);
}
