using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace LocalServer.Players;

/// <summary>An account that has proved its password. The key opens the game server.</summary>
sealed record Account(uint Uin, string LoginKey);

/// <summary>Accounts and roles, in one file. Passwords and keys are kept as hashes only.</summary>
sealed class Accounts : IDisposable
{
    const int FirstUin = 1001, HashSize = 32, SaltSize = 16, Rounds = 100_000;

    /// <summary>Parts of messages are kept, too; they are made of fields.</summary>
    static readonly JsonSerializerOptions s_json = new() { IncludeFields = true, Converters = { new KeptLists() } };

    readonly SqliteConnection m_db;
    readonly Dictionary<ulong, Role> m_roles = [];
    readonly Dictionary<uint, ulong> m_roleOf = [];
    readonly HashSet<string> m_names = new(StringComparer.OrdinalIgnoreCase);
    readonly Lock m_lock = new();

    public Accounts(string file)
    {
        m_db = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 2 }.ConnectionString);
        m_db.Open();
        Run("PRAGMA locking_mode=EXCLUSIVE");       // a second server would write old roles over new ones
        Run("PRAGMA journal_mode=WAL");
        Run("PRAGMA synchronous=NORMAL");
        Run("CREATE TABLE IF NOT EXISTS account (uin INTEGER PRIMARY KEY, name TEXT UNIQUE NOT NULL, salt BLOB NOT NULL, hash BLOB NOT NULL, key BLOB)");
        Run("CREATE TABLE IF NOT EXISTS role (id INTEGER PRIMARY KEY, uin INTEGER UNIQUE NOT NULL, state TEXT NOT NULL)");
        Run("CREATE TABLE IF NOT EXISTS contacts (role INTEGER PRIMARY KEY, state TEXT NOT NULL)");
        Run("CREATE TABLE IF NOT EXISTS shared (key TEXT PRIMARY KEY, state TEXT NOT NULL)");
        using var command = Command("SELECT state FROM role");
        using var rows = command.ExecuteReader();
        while (rows.Read()) Keep(Complete(JsonSerializer.Deserialize<Role>(rows.GetString(0), s_json)!));
    }

    /// <summary>Chapters that were left under an earlier version do not tell how their stage began.</summary>
    static Role Complete(Role role)
    {
        if (role.Run is { StartHp: 0 } run) (run.StartHp, run.StartMp, run.StartSkills) = (run.Hp, run.Mp, [.. run.Skills]);
        return role;
    }

    void Keep(Role role)
    {
        m_roles[role.Id] = role;
        m_roleOf[role.Uin] = role.Id;
        m_names.Add(role.Name);
    }

    SqliteCommand Command(string sql, params (string name, object value)[] values)
    {
        var command = m_db.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values) command.Parameters.AddWithValue(name, value);
        return command;
    }

    int Run(string sql, params (string name, object value)[] values)
    {
        using var command = Command(sql, values);
        return command.ExecuteNonQuery();
    }

    static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, HashSize);
    static byte[] Hash(string key) => SHA256.HashData(Encoding.UTF8.GetBytes(key));

    /// <summary>An unknown name becomes an account with the password typed. Null for a wrong password.</summary>
    public Account? Authenticate(string name, string password)
    {
        if (name == "") return null;
        bool isNew = Find(name) == null && Add(name, password);
        var (uin, salt, hash) = Find(name)!.Value;
        if (!isNew && !CryptographicOperations.FixedTimeEquals(Hash(password, salt), hash)) return null;
        string key = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(15));
        lock (m_lock) Run("UPDATE account SET key = $key WHERE uin = $uin", ("$key", Hash(key)), ("$uin", uin));
        return new Account(uin, key);
    }

    /// <summary>False when someone else has just taken the name.</summary>
    bool Add(string name, string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltSize), hash = Hash(password, salt);
        lock (m_lock)
            return Run("INSERT OR IGNORE INTO account (uin, name, salt, hash) VALUES ((SELECT IFNULL(MAX(uin) + 1, $first) FROM account), $name, $salt, $hash)",
                ("$first", FirstUin), ("$name", name), ("$salt", salt), ("$hash", hash)) == 1;
    }

    (uint uin, byte[] salt, byte[] hash)? Find(string name)
    {
        lock (m_lock)
        {
            using var command = Command("SELECT uin, salt, hash FROM account WHERE name = $name", ("$name", name));
            using var row = command.ExecuteReader();
            return row.Read() ? ((uint)row.GetInt64(0), (byte[])row[1], (byte[])row[2]) : null;
        }
    }

    /// <summary>Whether this key was given to this account last.</summary>
    public bool IsKeyOf(uint uin, string key)
    {
        lock (m_lock)
        {
            using var command = Command("SELECT key FROM account WHERE uin = $uin", ("$uin", uin));
            return command.ExecuteScalar() is byte[] hash && CryptographicOperations.FixedTimeEquals(hash, Hash(key));
        }
    }

    /// <param name="developers">Their names with commas between them; "*": everybody.</param>
    public bool IsDeveloper(uint uin, string developers)
    {
        if (developers is "" or "*") return developers == "*";
        lock (m_lock)
        {
            using var command = Command("SELECT name FROM account WHERE uin = $uin", ("$uin", uin));
            return command.ExecuteScalar() is string name && developers.Split(',').Contains(name);
        }
    }

    public Role? RoleOf(uint uin)
    {
        lock (m_lock) return m_roleOf.TryGetValue(uin, out ulong id) ? m_roles[id] : null;
    }

    public Role? RoleById(ulong id)
    {
        lock (m_lock) return m_roles.GetValueOrDefault(id);
    }

    public Role[] Roles()
    {
        lock (m_lock) return [.. m_roles.Values];
    }

    public bool IsNameTaken(string name)
    {
        lock (m_lock) return m_names.Contains(name);
    }

    /// <summary>Null when the name has been taken meanwhile, or the account has a role.</summary>
    public Role? Create(uint uin, string name, byte bodyType, uint now, bool isNovice = false)
    {
        lock (m_lock)
        {
            if (m_names.Contains(name) || m_roleOf.ContainsKey(uin)) return null;
            ulong id = m_roles.Count == 0 ? Role.FirstId : m_roles.Keys.Max() + 1;
            var role = new Role { Id = id, Uin = uin, Name = name, BodyType = bodyType, CreateTime = now, LastStaminaTime = now, IsNovice = isNovice };
            Keep(role);
            Save(role);
            return role;
        }
    }

    /// <summary>False when somebody has it already. His own name he may write in another way.</summary>
    public bool Rename(Role role, string name)
    {
        lock (m_lock)
        {
            if (m_names.Contains(name) && !name.Equals(role.Name, StringComparison.OrdinalIgnoreCase)) return false;
            m_names.Remove(role.Name);
            m_names.Add(role.Name = name);
            return true;
        }
    }

    public void Save(Role role)
    {
        string state = JsonSerializer.Serialize(role, s_json);
        lock (m_lock) Run("INSERT OR REPLACE INTO role (id, uin, state) VALUES ($id, $uin, $state)", ("$id", (long)role.Id), ("$uin", role.Uin), ("$state", state));
    }

    /// <summary>A role of somebody else as it was last kept.</summary>
    public Role? CopyOf(ulong role) => Read<Role>("SELECT state FROM role WHERE id = $role", role);

    /// <summary>Null for one who has met nobody yet.</summary>
    public Contacts? ContactsOf(ulong role) => Read<Contacts>("SELECT state FROM contacts WHERE role = $role", role);

    T? Read<T>(string sql, ulong role) where T : class
    {
        string? state;
        lock (m_lock)
        {
            using var command = Command(sql, ("$role", (long)role));
            state = command.ExecuteScalar() as string;
        }
        return state == null ? null : JsonSerializer.Deserialize<T>(state, s_json);
    }

    public void Save(ulong role, Contacts contacts)
    {
        string state = JsonSerializer.Serialize(contacts, s_json);
        lock (m_lock) Run("INSERT OR REPLACE INTO contacts (role, state) VALUES ($role, $state)", ("$role", (long)role), ("$state", state));
    }

    /// <summary>What belongs to nobody alone.</summary>
    public T? Shared<T>(string key) where T : class
    {
        lock (m_lock)
        {
            using var command = Command("SELECT state FROM shared WHERE key = $key", ("$key", key));
            return command.ExecuteScalar() is string state ? JsonSerializer.Deserialize<T>(state, s_json) : null;
        }
    }

    public void Share<T>(string key, T what)
    {
        string state = JsonSerializer.Serialize(what, s_json);
        lock (m_lock) Run("INSERT OR REPLACE INTO shared (key, state) VALUES ($key, $state)", ("$key", key), ("$state", state));
    }

    /// <summary>How many of the others who tried a chapter have not come as far, in percent.</summary>
    public int PercentBehind(ulong role, int chapter, int stages)
    {
        lock (m_lock)
        {
            int others = 0, behind = 0;
            foreach (var (id, other) in m_roles)
            {
                if (id == role || !other.Chapters.TryGetValue(chapter, out var record)) continue;
                others++;
                if (record.BestStage < stages) behind++;
            }
            return others == 0 ? 0 : 100 * behind / others;
        }
    }

    public void Dispose() => m_db.Dispose();
}
