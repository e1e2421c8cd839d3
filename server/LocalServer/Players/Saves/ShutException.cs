using Microsoft.Data.Sqlite;

namespace LocalServer.Players;

/// <summary>The world stays shut, and nothing of it has been touched. The message is for the player.</summary>
sealed class ShutException(string zh, string en, string detail = "") : Exception($"{en} {detail}".Trim())
{
    public string Words(bool english) => english ? Message : $"{zh} {detail}".Trim();

    /// <summary>What the disk has refused, in the player's words. Null for faults that are not the disk's.</summary>
    public static ShutException? Of(Exception fault, string folder)
    {
        const int readOnly = 8,
            ioError = 10,
            full = 13,
            cannotOpen = 14,
            readOnlyDisk = 30;
        if (fault is ShutException known)
            return known;
        if (fault is FileNotFoundException)
            return null; // a part of the game is missing; what is missing of a save is made anew
        if (
            fault
            is not (
                IOException
                or UnauthorizedAccessException
                or SqliteException { SqliteErrorCode: readOnly or ioError or full or cannotOpen }
            )
        )
            return null;
        bool isClosed =
            fault is UnauthorizedAccessException or SqliteException { SqliteErrorCode: readOnly } or IOException { HResult: readOnlyDisk };
        return isClosed || HasRoom(folder)
            ? new(
                "存档文件夹无法写入。请检查它的权限和所在的磁盘，再打开游戏：",
                "The folder of the save cannot be written. Look at its permissions and at its disk, then open the game again:",
                folder
            )
            : new(
                "磁盘已满，游戏无法存档。请先腾出一些空间，再打开游戏。原有的存档没有丢失，位置：",
                "The disk is full, so the game could not be saved. Make some room, then open it again. Nothing is lost; the save lies in",
                folder
            );
    }

    /// <summary>Asked of the disk itself: the fault only says now and then that it is full.</summary>
    static bool HasRoom(string folder)
    {
        const long least = 1 << 20;
        while (!Directory.Exists(folder) && Path.GetDirectoryName(folder) is { } above)
            folder = above;
        try
        {
            return new DriveInfo(folder).AvailableFreeSpace > least;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return true;
        }
    }
}
