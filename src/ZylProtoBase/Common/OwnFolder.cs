namespace ProtoBase;

/// <summary>A folder for saves and logs that no other user of the computer can look into. Profiles on Windows are so already.</summary>
public static class OwnFolder
{
    const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>Makes it where there is none. An older one is closed to the others, and so is all that lies in it.</summary>
    public static void Create(string path)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(path);
            return;
        }
        Directory.CreateDirectory(path, Owner);
        try
        {
            // what everybody may write to, such as /tmp, is no one's own
            if (File.GetUnixFileMode(path) is var mode && mode != Owner && !mode.HasFlag(UnixFileMode.StickyBit))
                File.SetUnixFileMode(path, Owner);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // some disks know no modes, and a folder may be somebody else's
        }
    }
}
