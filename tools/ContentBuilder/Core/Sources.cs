namespace ContentBuilder.Core;

/// <summary>The authored files. All paths are relative to the project's root and use slashes.</summary>
sealed class Sources(string root)
{
    public string Root => root;

    public string Full(string path) => Path.Combine(root, path);

    public string Text(string path) => File.ReadAllText(Full(path));

    public string[] Lines(string path) => File.ReadAllLines(Full(path));

    public byte[] Bytes(string path) => File.ReadAllBytes(Full(path));

    /// <summary>Files below a folder in a fixed order; none when the folder is missing.</summary>
    public IReadOnlyList<string> Find(string folder, string pattern)
    {
        string full = Full(folder);
        if (!Directory.Exists(full))
            return [];
        return
        [
            .. Directory
                .EnumerateFiles(full, pattern, SearchOption.AllDirectories)
                .Select(f => Path.GetRelativePath(root, f).Replace('\\', '/'))
                .Where(f => !f.Contains("/obj/") && !f.Contains("/bin/"))
                .Order(StringComparer.Ordinal),
        ];
    }
}
