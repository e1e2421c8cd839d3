using System.Text.Json;
using System.Text.Json.Serialization;
using Microsoft.Data.Sqlite;

namespace LocalServer.Players;

/// <summary>The save as a file: its lock, its version, its backup, and what is done when it is damaged.</summary>
static class SaveFile
{
    const int Corrupt = 11,
        NotADatabase = 26;

    /// <summary>In milliseconds: so long a game that has just been closed may still hold the save.</summary>
    const int LockPatience = 3000;

    /// <summary>Parts of messages are kept, too; they are made of fields.</summary>
    public static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new KeptLists() },
    };
    static readonly JsonSerializerOptions s_lenient = new(Json) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Skip };

    static readonly (string Name, string Columns)[] s_tables =
    [
        ("account", "uin, name, salt, hash, key"),
        ("role", "id, uin, state"),
        ("contacts", "role, state"),
        ("shared", "key, state"),
    ];

    /// <summary>The build that wrote the save. What it does not know itself is damage, not a version.</summary>
    static int Build => BitConverter.ToInt32(typeof(SaveFile).Assembly.ManifestModule.ModuleVersionId.ToByteArray());

    static string BackupOf(string file) => Path.ChangeExtension(file, ".backup.db");

    /// <summary>
    /// One world, one server: a second one would write old roles over new ones. The system lets go of the lock when a process dies;
    /// one that is just ending gets its time.
    /// </summary>
    public static FileStream Claim(string file)
    {
        const int inUse = unchecked((int)0x80070020),
            wouldBlock = 11,
            wouldBlockOnMac = 35;
        for (long begun = Environment.TickCount64; ; Thread.Sleep(50))
            try
            {
                return new FileStream(file + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException e) when (e.HResult is inUse or wouldBlock or wouldBlockOnMac)
            {
                if (Environment.TickCount64 - begun > LockPatience)
                    throw new ShutException("游戏已经打开了，请回到原来的窗口。", "The game is open already. Go on in its other window.");
            }
    }

    public static SqliteConnection Connect(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ConnectionString);
        connection.Open();
        return connection;
    }

    public static SqliteCommand Command(SqliteConnection connection, string sql, params ReadOnlySpan<(string Name, object Value)> values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value);
        return command;
    }

    static void Run(SqliteConnection connection, string sql, params ReadOnlySpan<(string Name, object Value)> values)
    {
        using var command = Command(connection, sql, values);
        command.ExecuteNonQuery();
    }

    static object? Ask(SqliteConnection connection, string sql)
    {
        using var command = Command(connection, sql);
        return command.ExecuteScalar();
    }

    static List<object[]> Rows(SqliteConnection connection, string sql)
    {
        List<object[]> all = [];
        using var command = Command(connection, sql);
        using var rows = command.ExecuteReader();
        while (rows.Read())
        {
            object[] row = new object[rows.FieldCount];
            rows.GetValues(row);
            all.Add(row);
        }
        return all;
    }

    /// <summary>Opens the save with all roles. A damaged one is set aside first, and what can be read of it goes on.</summary>
    public static SqliteConnection Open(string file, out List<Role> roles, out bool isMended)
    {
        // an empty file beside a backup is no new world
        isMended = new FileInfo(file) is { Exists: true, Length: 0 } && File.Exists(BackupOf(file));
        if (!isMended && TryOpen(file, out roles) is { } sound)
            return sound;
        isMended = true;
        Mend(file);
        return TryOpen(file, out roles) ?? throw new ShutException("存档无法读取。", "The save cannot be read.");
    }

    static SqliteConnection? TryOpen(string file, out List<Role> roles)
    {
        var connection = Connect(file);
        try
        {
            roles = Read(connection);
            return connection;
        }
        catch (Exception e)
        {
            connection.Dispose();
            if (!IsDamage(e))
                throw;
            Console.Error.WriteLine($"{Path.GetFileName(file)} is damaged: {e.Message}");
            roles = [];
            return null;
        }
    }

    static bool IsDamage(Exception e) =>
        e
            is JsonException
                or InvalidOperationException
                or InvalidCastException
                or SqliteException { SqliteErrorCode: Corrupt or NotADatabase };

    static List<Role> Read(SqliteConnection connection)
    {
        Run(connection, "PRAGMA journal_mode=WAL");
        Run(connection, "PRAGMA synchronous=NORMAL");
        bool isNew = Ask(connection, "SELECT 1 FROM sqlite_master") == null;
        if (!isNew && Ask(connection, "PRAGMA quick_check(1)") is not "ok")
            throw new JsonException("its pages do not fit together");
        using var all = connection.BeginTransaction();
        Run(
            connection,
            """
            CREATE TABLE IF NOT EXISTS account
                (uin INTEGER PRIMARY KEY, name TEXT UNIQUE NOT NULL, salt BLOB NOT NULL, hash BLOB NOT NULL, key BLOB);
            CREATE TABLE IF NOT EXISTS role (id INTEGER PRIMARY KEY, uin INTEGER UNIQUE NOT NULL, state TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS contacts (role INTEGER PRIMARY KEY, state TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS shared (key TEXT PRIMARY KEY, state TEXT NOT NULL);
            """
        );
        int version = isNew ? Migrations.Latest : VersionOf(connection);
        if (version < Migrations.Latest)
            Renew(connection, version);
        bool isOurs = IsOurs(connection);
        List<Role> roles = [.. Rows(connection, "SELECT state FROM role").Select(row => (Role)Parse(typeof(Role), (string)row[0], isOurs))];
        foreach (object[] row in Rows(connection, "SELECT state FROM contacts"))
            Parse(typeof(Contacts), (string)row[0], isOurs);
        foreach (object[] row in Rows(connection, "SELECT key, state FROM shared"))
            // the first of each type takes its time: what this build wrote fits, and is read when it is needed
            Parse(
                isOurs && !Books.OfStart.Contains((string)row[0]) ? typeof(JsonElement) : TypeOf("shared", row[0]),
                (string)row[1],
                isOurs
            );
        if (!isOurs)
            Run(connection, $"PRAGMA user_version={Migrations.Latest}; PRAGMA application_id={Build}");
        all.Commit();
        return roles;
    }

    static bool IsOurs(SqliteConnection connection) => Ask(connection, "PRAGMA application_id") is long build && build == Build;

    /// <summary>What a row holds. Any JSON where this version keeps nothing any more: it stays as it is.</summary>
    static Type TypeOf(string table, object key) =>
        table switch
        {
            "role" => typeof(Role),
            "contacts" => typeof(Contacts),
            _ => Books.TypeOf((string)key) ?? typeof(JsonElement),
        };

    static int VersionOf(SqliteConnection connection)
    {
        int version = (int)(long)Ask(connection, "PRAGMA user_version")!;
        return version <= Migrations.Latest
            ? version
            : throw new ShutException(
                "这份存档来自更新的版本，请更新游戏。",
                "This save was written by a newer version. Please update the game."
            );
    }

    static void Renew(SqliteConnection connection, int version)
    {
        foreach (var (table, columns) in s_tables.Where(table => table.Name != "account"))
        {
            string key = columns[..columns.IndexOf(',')];
            foreach (object[] row in Rows(connection, $"SELECT {key}, state FROM {table}"))
                Run(
                    connection,
                    $"UPDATE {table} SET state = $state WHERE {key} = $key",
                    ("$state", Renewed(table, row[0], (string)row[1], version)),
                    ("$key", row[0])
                );
        }
    }

    /// <summary>A row as this version writes it.</summary>
    static string Renewed(string table, object key, string state, int version)
    {
        state = Migrations.Apply(table == "shared" ? Books.NameOf((string)key) : table, state, version);
        // the first saves had no version, and kept nothing that was not known any more
        if (version > 0)
            return state;
        var type = TypeOf(table, key);
        return JsonSerializer.Serialize(JsonSerializer.Deserialize(state, type, s_lenient), type, Json);
    }

    /// <summary>What this version does not know stops the start: kept on, it would be lost with the next save.</summary>
    static object Parse(Type type, string state, bool isOurs)
    {
        try
        {
            return JsonSerializer.Deserialize(state, type, Json) ?? throw new JsonException();
        }
        catch (JsonException e) when (!isOurs && IsWhole(type, state))
        {
            throw new ShutException(
                "存档里有这个版本不认识的内容，为免丢失，世界没有打开。",
                "The save holds something that this version does not know. The world stays shut, so that nothing is lost.",
                e.Message
            );
        }
    }

    static bool IsWhole(Type type, string state)
    {
        try
        {
            return JsonSerializer.Deserialize(state, type, s_lenient) != null;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>The last good state, written beside the save while the world goes on. A fault costs nothing but this copy.</summary>
    public static void Backup(string file)
    {
        string backup = BackupOf(file),
            next = backup + ".new";
        try
        {
            File.Delete(next);
            using (var from = Connect(file))
            using (var to = Connect(next))
            {
                Run(to, "PRAGMA synchronous=OFF"); // who plays meanwhile waits for the same disk
                from.BackupDatabase(to);
            }
            File.Move(next, backup, overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"no backup of the world: {e.Message}");
        }
    }

    /// <summary>
    /// The damaged save stays beside the new one, which holds the last good state and all that could be read of later ones.
    /// </summary>
    static void Mend(string file)
    {
        string aside = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}",
            mended = file + ".mended";
        try
        {
            foreach (string part in (string[])["", "-wal"])
                if (File.Exists(file + part))
                    File.Copy(file + part, aside + part);
        }
        catch (IOException)
        {
            // each start would leave another half of a copy on a full disk
            File.Delete(aside);
            File.Delete(aside + "-wal");
            throw;
        }
        File.Delete(mended);
        if (File.Exists(BackupOf(file)))
            File.Copy(BackupOf(file), mended);
        try
        {
            List<string> sources = [aside];
            if (TryOpen(mended, out _) is not { } whole)
            {
                // an older version may have copied what this one finds damaged
                if (File.Exists(BackupOf(file)))
                    sources.Insert(0, BackupOf(file));
                File.Delete(mended);
                whole = TryOpen(mended, out _)!;
            }
            using (whole)
            {
                foreach (string source in sources)
                    using (var damaged = Connect(source))
                        Rescue(damaged, whole);
                Run(whole, "PRAGMA journal_mode=DELETE"); // one file that can be moved
            }
        }
        catch (ShutException)
        {
            // the save stays where it is; each try would leave another copy
            foreach (string part in (string[])["", "-wal"])
                File.Delete(aside + part);
            throw;
        }
        File.Delete(file + "-wal");
        File.Delete(file + "-shm");
        File.Move(mended, file, overwrite: true);
    }

    static void Rescue(SqliteConnection damaged, SqliteConnection whole)
    {
        foreach (var (table, columns) in s_tables)
        foreach (string order in (string[])["ASC", "DESC"]) // from both ends up to what cannot be read
            try
            {
                int version = VersionOf(damaged);
                bool isOurs = IsOurs(damaged);
                using var command = Command(damaged, $"SELECT {columns} FROM {table} ORDER BY rowid {order}");
                using var rows = command.ExecuteReader();
                while (rows.Read())
                    Keep(rows, table, columns, version, isOurs, whole);
            }
            catch (SqliteException) { }
    }

    static void Keep(SqliteDataReader row, string table, string columns, int version, bool isOurs, SqliteConnection whole)
    {
        object[] values = new object[row.FieldCount];
        row.GetValues(values);
        try
        {
            if (table != "account")
            {
                string state = Renewed(table, values[0], (string)values[^1], version);
                Parse(TypeOf(table, values[0]), state, isOurs);
                values[^1] = state;
            }
            string[] names = [.. columns.Split(", ").Select(name => "$" + name)];
            Run(whole, $"INSERT OR REPLACE INTO {table} ({columns}) VALUES ({string.Join(", ", names)})", [.. names.Zip(values)]);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or InvalidCastException or SqliteException) { }
    }
}
