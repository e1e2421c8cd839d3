using System.Security.Cryptography;
using System.Text;

namespace LocalServer.Players;

/// <summary>An account that has proved its password. The key opens the game server.</summary>
sealed record Account(uint Uin, string LoginKey);

/// <summary>Accounts and roles. Passwords and keys are kept as hashes only.</summary>
sealed class Accounts : IDisposable
{
    const int FirstUin = 1001,
        HashSize = 32,
        SaltSize = 16,
        Rounds = 100_000;

    readonly Store m_store;
    readonly Dictionary<ulong, Role> m_roles = [];
    readonly Dictionary<uint, ulong> m_roleOf = [];

    /// <summary>Copies for others, until the role is kept anew.</summary>
    readonly Dictionary<ulong, Role> m_seen = [];
    readonly HashSet<string> m_names = new(StringComparer.OrdinalIgnoreCase);
    readonly Lock m_lock = new();
    ulong m_lastId = Role.FirstId - 1;

    public Accounts(string file)
    {
        m_store = new Store(file);
        foreach (var role in m_store.TakeRoles())
            Keep(role);
    }

    void Keep(Role role)
    {
        m_roles[role.Id] = role;
        m_roleOf[role.Uin] = role.Id;
        m_names.Add(role.Name);
        m_lastId = Math.Max(m_lastId, role.Id);
    }

    /// <summary>The save was damaged, and the world goes on with what could be read of it.</summary>
    public bool IsMended => m_store.IsMended;

    static byte[] Hash(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, HashSize);

    static byte[] Hash(string key) => SHA256.HashData(Encoding.UTF8.GetBytes(key));

    /// <summary>An unknown name becomes an account with the password typed. Null for a wrong password.</summary>
    public Account? Authenticate(string name, string password)
    {
        if (name == "")
            return null;
        bool isNew = Find(name) == null && Add(name, password);
        var (uin, salt, hash) = Find(name)!.Value;
        if (!isNew && !CryptographicOperations.FixedTimeEquals(Hash(password, salt), hash))
            return null;
        string key = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(15));
        m_store.Run("UPDATE account SET key = $key WHERE uin = $uin", ("$key", Hash(key)), ("$uin", uin));
        return new Account(uin, key);
    }

    /// <summary>
    /// False when someone else has just taken the name. A hero whose account was lost with a damaged save falls to no stranger,
    /// but whoever has played alone gets his own back.
    /// </summary>
    bool Add(string name, string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltSize),
            hash = Hash(password, salt);
        const string sql = """
            INSERT OR IGNORE INTO account (uin, name, salt, hash)
            VALUES (IFNULL(
                (SELECT MAX(uin) FROM role WHERE NOT EXISTS (SELECT 1 FROM account) HAVING COUNT(*) = 1),
                (SELECT IFNULL(MAX(uin) + 1, $first) FROM (SELECT uin FROM account UNION SELECT uin FROM role))
            ), $name, $salt, $hash)
            """;
        return m_store.Run(sql, ("$first", FirstUin), ("$name", name), ("$salt", salt), ("$hash", hash)) == 1;
    }

    (uint uin, byte[] salt, byte[] hash)? Find(string name) =>
        m_store.Row("SELECT uin, salt, hash FROM account WHERE name = $name", ("$name", name)) is [long uin, byte[] salt, byte[] hash]
            ? ((uint)uin, salt, hash)
            : null;

    /// <summary>Whether this key was given to this account last.</summary>
    public bool IsKeyOf(uint uin, string key) =>
        m_store.Row("SELECT key FROM account WHERE uin = $uin", ("$uin", uin)) is [byte[] hash]
        && CryptographicOperations.FixedTimeEquals(hash, Hash(key));

    /// <param name="developers">Their names with commas between them; "*": everybody.</param>
    public bool IsDeveloper(uint uin, string developers)
    {
        if (developers is "" or "*")
            return developers == "*";
        return m_store.Row("SELECT name FROM account WHERE uin = $uin", ("$uin", uin)) is [string name]
            && developers.Split(',').Contains(name);
    }

    public Role? RoleOf(uint uin)
    {
        lock (m_lock)
            return m_roleOf.TryGetValue(uin, out ulong id) ? m_roles[id] : null;
    }

    public Role? RoleById(ulong id)
    {
        lock (m_lock)
            return m_roles.GetValueOrDefault(id);
    }

    public Role[] Roles()
    {
        lock (m_lock)
            return [.. m_roles.Values];
    }

    public bool IsNameTaken(string name)
    {
        lock (m_lock)
            return m_names.Contains(name);
    }

    /// <summary>Null when the name has been taken meanwhile, or the account has a role.</summary>
    public Role? Create(uint uin, string name, byte bodyType, uint now, bool isNovice = false)
    {
        Role role;
        lock (m_lock)
        {
            if (m_names.Contains(name) || m_roleOf.ContainsKey(uin))
                return null;
            role = new()
            {
                Id = m_lastId + 1,
                Uin = uin,
                Name = name,
                BodyType = bodyType,
                CreateTime = now,
                LastStaminaTime = now,
                IsNovice = isNovice,
                Marks = [new((int)RedNodeType.RedNodeTypeClickFreeRename, 0)],
            };
            Keep(role);
        }
        Save(role);
        return role;
    }

    /// <summary>False when the name is taken. A role may change the case of its own name.</summary>
    public bool Rename(Role role, string name)
    {
        lock (m_lock)
        {
            if (m_names.Contains(name) && !name.Equals(role.Name, StringComparison.OrdinalIgnoreCase))
                return false;
            m_names.Remove(role.Name);
            m_names.Add(role.Name = name);
            return true;
        }
    }

    /// <summary>At once, or at the end of his own request.</summary>
    public void Save(Role role)
    {
        if (!Store.WritesLater(role.Uin))
            Write(role);
    }

    public void Write(Role role)
    {
        m_store.Put(role);
        lock (m_lock)
        {
            role.Saves++;
            m_seen.Remove(role.Id);
        }
    }

    /// <summary>Others know of what happens in this request, though no book tells it: it is not undone.</summary>
    public void Share() => m_store.Share();

    /// <summary>The disk takes nothing just now.</summary>
    public bool Refuses => m_store.Refuses;

    /// <summary>A fault for tests: the disk takes nothing, or everything again.</summary>
    public void Refuse(bool refuses) => m_store.Refuse(refuses);

    /// <summary>The account's role is again as the disk holds it; one that was never kept is gone.</summary>
    public void Undo(uint uin)
    {
        lock (m_lock)
        {
            if (!m_roleOf.TryGetValue(uin, out ulong id))
                return;
            var role = m_roles[id];
            m_names.Remove(role.Name);
            m_seen.Remove(id);
            if (m_store.Role(id) is { } kept)
            {
                var party = role.Run?.Party; // has taken him along meanwhile
                role.Become(kept);
                role.Run?.Party = party;
                m_names.Add(role.Name);
            }
            else
            {
                m_roles.Remove(id);
                m_roleOf.Remove(uin);
            }
        }
    }

    /// <summary>
    /// Immutable snapshot of a role as last saved, for readers without its lock. Under the lock it is the live role itself.
    /// </summary>
    public Role? Seen(ulong id)
    {
        Role? role;
        int saves;
        lock (m_lock)
        {
            if (!m_roles.TryGetValue(id, out role) || role.Guard is { IsHeldByCurrentThread: true })
                return role;
            if (m_seen.TryGetValue(id, out var known))
                return known;
            saves = role.Saves;
        }
        if (m_store.Role(id) is not { } seen)
            return role;
        seen.Picture = role.Picture;
        lock (m_lock)
            if (role.Saves == saves)
                m_seen[id] = seen;
        return seen;
    }

    /// <summary>Null for a role without any contact yet.</summary>
    public Contacts? ContactsOf(ulong role) => m_store.Contacts(role);

    /// <param name="isAlone">Nothing else has changed with them: the writer need not wait for the rest of the request.</param>
    public void Save(ulong role, Contacts contacts, bool isAlone = false) => m_store.Put(role, contacts, isAlone);

    /// <summary>State shared by all roles, by a key of <see cref="Books"/>.</summary>
    public T? Shared<T>(string key)
        where T : class
    {
        Books.Check(key, typeof(T));
        return m_store.Shared<T>(key);
    }

    public void Share<T>(string key, T what)
    {
        Books.Check(key, typeof(T));
        m_store.Put(key, what);
    }

    /// <summary>Percentile of a result: the share of other players in this chapter who got less far.</summary>
    public int PercentBehind(ulong role, int chapter, int stages)
    {
        lock (m_lock)
        {
            int others = 0,
                behind = 0;
            foreach (var (id, other) in m_roles)
            {
                if (id == role || !other.Chapters.TryGetValue(chapter, out var record))
                    continue;
                others++;
                if (record.BestStage < stages)
                    behind++;
            }
            return others == 0 ? 0 : 100 * behind / others;
        }
    }

    public void Dispose() => m_store.Dispose();
}
