namespace ZylGameLib;

/// <summary>One place where bundles and their lists may lie.</summary>
public interface IVfsDriver
{
    bool IsFileExist(string fileName);
    byte[]? Read(string fileName);

    /// <summary>null for what is no file by itself.</summary>
    string? GetPath(string fileName) => null;

    /// <summary>Files have come or gone.</summary>
    void ClearFileExistCache() { }
}

/// <summary>The first place that has a file serves it: what was downloaded goes before what came with the program.</summary>
public sealed class VfsSystem(params IReadOnlyList<IVfsDriver> drivers)
{
    IVfsDriver? Find(string fileName)
    {
        foreach (var driver in drivers)
            if (driver.IsFileExist(fileName))
                return driver;
        return null;
    }

    public bool IsFileExist(string fileName) => Find(fileName) != null;

    public byte[]? Read(string fileName) => Find(fileName)?.Read(fileName);

    public string? GetPath(string fileName) => Find(fileName)?.GetPath(fileName);

    public void ClearFileExistCache()
    {
        foreach (var driver in drivers)
            driver.ClearFileExistCache();
    }
}

/// <summary>The files of one folder. Only names that are seen there exist, so no name leads out of it.</summary>
public sealed class VfsLocalFsDriver(string folder) : IVfsDriver
{
    HashSet<string>? m_exist;

    public bool IsFileExist(string fileName) => (m_exist ??= Look()).Contains(fileName);

    HashSet<string> Look()
    {
        try
        {
            return Directory.Exists(folder) ? [.. Directory.EnumerateFiles(folder).Select(file => Path.GetFileName(file))] : [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            BLogger.Warning("file exists error: {0}", e.Message);
            return [];
        }
    }

    public string GetPath(string fileName) => Path.Combine(folder, fileName);

    public byte[]? Read(string fileName)
    {
        if (!IsFileExist(fileName))
            return null;
        try
        {
            return File.ReadAllBytes(GetPath(fileName));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            BLogger.Warning("read file[{0}] failed:{1}", fileName, e.Message);
            return null;
        }
    }

    public void ClearFileExistCache() => m_exist = null;
}

/// <summary>All files in one archive.</summary>
public sealed class ZipVfsDriver(Bundle archive) : IVfsDriver
{
    public bool IsFileExist(string fileName) => archive.Holds(fileName);

    public byte[]? Read(string fileName) => archive.Read(fileName);
}
