using System.Buffers;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace LocalServer.Players;

/// <summary>
/// The world's database. Write-behind: a read sees a write at once, and it reaches the disk a moment later: one thread writes
/// all that has come meanwhile in one transaction. No thread waits for it,
/// but answers do, so a client is never told of an uncommitted change.
/// What a request writes goes there together. One that the disk refuses is undone if it has changed nobody but its own role;
/// what others know of waits until there is room, and the role with it.
/// </summary>
sealed class Store : IDisposable
{
    /// <summary>Between two tries, when the disk refuses.</summary>
    const int Pause = 1000;

    /// <summary>From one transaction to the next, in milliseconds: with many players each takes along what many have changed.</summary>
    const int Gathering = 5;

    /// <summary>How long the writer waits for requests that change what others know of: one may never end.</summary>
    const int Patience = 1000;

    /// <summary>
    /// The log goes into the database after each so many bytes, beside the writing. Whoever writes without a pause never lets it come to
    /// an end: then the writer does what little is left, after so many pages, and the log begins anew.
    /// </summary>
    const int LogBytes = 1 << 23,
        LogPages = 1 << 14;

    [ThreadStatic]
    static ArrayBufferWriter<byte>? s_text;

    [ThreadStatic]
    static Utf8JsonWriter? s_json;

    [ThreadStatic]
    static Transaction? s_transaction;

    /// <summary>What this thread does at present; null between two requests.</summary>
    [ThreadStatic]
    static Request? s_request;

    sealed class Request(uint asker)
    {
        public uint Asker => asker;

        /// <summary>His role is written once, at the end.</summary>
        public bool IsChanged { get; set; }

        /// <summary>Where it has changed what others know of.</summary>
        public Store? Shares { get; set; }

        /// <summary>His role, which goes back if the disk refuses. Null when he has changed what others know of.</summary>
        public (Store Store, object Key)? Undone { get; set; }
    }

    /// <param name="Kept">Whether the disk has taken it.</param>
    /// <param name="Tried">True in any case, for what is not undone.</param>
    sealed record Transaction(TaskCompletionSource<bool> Kept, TaskCompletionSource<bool> Tried);

    /// <summary>The new state of a row, in an array that is borrowed from the pool.</summary>
    readonly record struct Change(byte[] Text, int Length, uint Uin);

    /// <summary>Reads have a connection of their own, so that they do not wait for the disk. Lock a connection while using it.</summary>
    readonly SqliteConnection m_writer,
        m_reader;
    readonly Dictionary<string, SqliteCommand> m_commands = [],
        m_questions = [];
    readonly Thread m_thread;

    /// <summary>Not disposed: a request may still end when the world has been closed.</summary>
    readonly AutoResetEvent m_wake = new(false),
        m_shared = new(false);
    readonly Task m_backup;

    /// <summary>Guards what is still to be written, and what is being written.</summary>
    readonly Lock m_lock = new();
    Dictionary<(string Table, object Key), Change> m_waiting = [],
        m_leaving = [];
    Transaction m_next = NewTransaction();

    /// <summary>What several people share, as the disk holds it: whoever only looks at it writes nothing.</summary>
    readonly Dictionary<object, Change> m_books = [];

    /// <summary>Roles that wait for a disk that refuses, as others know what has become of them.</summary>
    readonly HashSet<object> m_lasting = [];

    /// <summary>Requests under way that have changed what others know of. The writer waits for their end.</summary>
    int m_sharing;
    readonly FileStream m_claim;
    readonly string m_file;
    Task m_checkpoint = Task.CompletedTask;
    int m_logged;
    volatile bool m_ends,
        m_refuses;
    List<Role>? m_first;

    public Store(string file)
    {
        m_file = file;
        m_claim = SaveFile.Claim(file);
        try
        {
            m_writer = SaveFile.Open(file, out m_first, out bool isMended);
            IsMended = isMended;
            m_reader = SaveFile.Connect(file);
            Run($"PRAGMA wal_autocheckpoint={LogPages}");
        }
        catch
        {
            m_writer?.Dispose();
            m_claim.Dispose();
            throw;
        }
        m_backup = Task.Run(() => SaveFile.Backup(file));
        m_thread = new Thread(WriteOn) { Name = "store", IsBackground = true };
        m_thread.Start();
    }

    /// <summary>The save was damaged: it has been set aside, and the world goes on with what could be read.</summary>
    public bool IsMended { get; }

    /// <summary>The disk did not take what came last.</summary>
    public bool Refuses => m_refuses;

    public void Refuse(bool refuses)
    {
        Run($"PRAGMA query_only={(refuses ? 1 : 0)}");
        m_wake.Set(); // else what waits is tried a second later
    }

    static Transaction NewTransaction() =>
        new(new(TaskCreationOptions.RunContinuationsAsynchronously), new(TaskCreationOptions.RunContinuationsAsynchronously));

    /// <summary>What this thread writes from now on goes to the disk together.</summary>
    /// <param name="asker">Whose role is undone when the disk refuses; 0: nobody's.</param>
    public static void Begin(uint asker)
    {
        s_transaction = null;
        s_request = new(asker);
    }

    /// <summary>Whether this thread answers him. Then his role is written at the end, with all that he has changed elsewhere.</summary>
    public static bool WritesLater(uint uin)
    {
        if (s_request?.Asker != uin)
            return false;
        s_request.IsChanged = true;
        return true;
    }

    public static bool HasToWriteAsker => s_request is { IsChanged: true } or { Shares: not null };

    /// <summary>What happens in this request cannot be undone, as others know of it: it waits for a disk that refuses.</summary>
    public void Share()
    {
        if (s_request is not { Shares: null } request)
            return;
        lock (m_lock)
            m_sharing++;
        request.Shares = this;
    }

    /// <returns>Of what this thread has put: false when the disk has refused all of it; null when it was nothing.</returns>
    public static Task<bool>? End()
    {
        var (request, last) = (s_request, s_transaction);
        (s_request, s_transaction) = (null, null);
        if (request?.Shares is { } store)
            lock (store.m_lock)
                if (--store.m_sharing == 0)
                    store.m_shared.Set();
        return request is { Undone: var (at, role) } ? IsKept(last!, at, role)
            : request == null ? last?.Kept.Task
            : last?.Tried.Task;
    }

    /// <summary>Whom others have changed since, waits for room with all that he has.</summary>
    static async Task<bool> IsKept(Transaction transaction, Store store, object role)
    {
        if (await transaction.Kept.Task)
            return true;
        lock (store.m_lock)
            return store.m_lasting.Contains(role);
    }

    /// <summary>Writes at once. For what is rare and decides something; returns how many rows it has changed.</summary>
    public int Run(string sql, params (string Name, object Value)[] values)
    {
        lock (m_writer)
        {
            using var command = SaveFile.Command(m_writer, sql, values);
            return command.ExecuteNonQuery();
        }
    }

    /// <summary>The first row of an answer; null without one. Each question is prepared once: whoever logs in asks the same.</summary>
    public object[]? Row(string sql, params (string Name, object Value)[] values)
    {
        lock (m_reader)
        {
            if (!m_questions.TryGetValue(sql, out var command))
                m_questions[sql] = command = SaveFile.Command(m_reader, sql, values);
            for (int i = 0; i < values.Length; i++)
                command.Parameters[i].Value = values[i].Value;
            using var rows = command.ExecuteReader();
            if (!rows.Read())
                return null;
            object[] row = new object[rows.FieldCount];
            rows.GetValues(row);
            return row;
        }
    }

    /// <summary>All roles, once, when the world starts.</summary>
    public List<Role> TakeRoles()
    {
        var all = m_first ?? [];
        m_first = null;
        return all;
    }

    public Role? Role(ulong role) => Get<Role>("role", (long)role, "SELECT state FROM role WHERE id = $key");

    public Contacts? Contacts(ulong role) => Get<Contacts>("contacts", (long)role, "SELECT state FROM contacts WHERE role = $key");

    public T? Shared<T>(string key)
        where T : class
    {
        try
        {
            return Get<T>("shared", key, "SELECT state FROM shared WHERE key = $key");
        }
        catch (JsonException e)
        {
            // damaged since this build wrote it: it is kept beside the new one
            Console.Error.WriteLine($"{key} begins anew: {e.Message}");
            Run("UPDATE OR REPLACE shared SET key = key || ' damaged' WHERE key = $key", ("$key", key));
            return null;
        }
    }

    public void Put(Role role) => Put("role", (long)role.Id, role, role.Uin);

    public void Put(ulong role, Contacts contacts, bool isAlone = false) => Put("contacts", (long)role, contacts, isAlone: isAlone);

    public void Put<T>(string key, T what) => Put("shared", key, what);

    /// <summary>Prepared once: rows are written by the thousand.</summary>
    SqliteCommand Writing(string table)
    {
        if (m_commands.TryGetValue(table, out var known))
            return known;
        string sql = table switch
        {
            "role" => "INSERT INTO role (id, uin, state) VALUES ($key, $uin, CAST($state AS TEXT)) "
                + "ON CONFLICT (id) DO UPDATE SET state = excluded.state",
            "contacts" => "INSERT OR REPLACE INTO contacts (role, state) VALUES ($key, CAST($state AS TEXT))",
            _ => "INSERT OR REPLACE INTO shared (key, state) VALUES ($key, CAST($state AS TEXT))",
        };
        var command = SaveFile.Command(m_writer, sql, ("$key", 0), ("$state", 0));
        if (table == "role")
            command.Parameters.AddWithValue("$uin", 0);
        return m_commands[table] = command;
    }

    /// <summary>Under the lock. Null: only the disk knows it.</summary>
    Change? Last(string table, object key) =>
        m_waiting.TryGetValue((table, key), out var change)
        || m_leaving.TryGetValue((table, key), out change)
        || table == "shared" && m_books.TryGetValue(key, out change)
            ? change
            : null;

    T? Get<T>(string table, object key, string sql)
        where T : class
    {
        byte[]? text = null;
        lock (m_lock)
            if (Last(table, key) is { } change)
                text = change.Text.AsSpan(0, change.Length).ToArray();
        if (text != null)
            return JsonSerializer.Deserialize<T>(text, SaveFile.Json);
        return Row(sql, ("$key", key)) is [string state] ? JsonSerializer.Deserialize<T>(state, SaveFile.Json) : null;
    }

    void Put<T>(string table, object key, T what, uint uin = 0, bool isAlone = false)
    {
        var text = s_text ??= new ArrayBufferWriter<byte>();
        text.ResetWrittenCount();
        var json = s_json ??= new Utf8JsonWriter(text);
        json.Reset(); // also after a write that has thrown
        JsonSerializer.Serialize(json, what, SaveFile.Json);
        json.Flush();
        lock (m_lock)
        {
            if (table == "shared" && Last(table, key) is { } last && last.Text.AsSpan(0, last.Length).SequenceEqual(text.WrittenSpan))
                return;
            byte[] copy = ArrayPool<byte>.Shared.Rent(text.WrittenCount);
            text.WrittenSpan.CopyTo(copy);
            if (m_waiting.TryGetValue((table, key), out var before))
                ArrayPool<byte>.Shared.Return(before.Text);
            m_waiting[(table, key)] = new(copy, text.WrittenCount, uin);
            s_transaction = m_next;

            bool isOwn = table == "role" && s_request?.Asker == uin;
            if (!isOwn && !isAlone)
                Share();
            if (table == "role" && (!isOwn || s_request!.Shares != null))
                m_lasting.Add(key);
            if (isOwn)
                s_request!.Undone = m_lasting.Contains(key) ? null : (this, key);
        }
        m_wake.Set();
    }

    void WriteOn()
    {
        long written = 0;
        while (!m_ends)
        {
            m_wake.WaitOne(m_refuses ? Pause : Timeout.Infinite);
            long early = written + Gathering - Environment.TickCount64;
            if (early > 0 && !m_ends)
                Thread.Sleep((int)early);
            WriteAll();
            written = Environment.TickCount64;
            if (m_logged < LogBytes || !m_checkpoint.IsCompleted)
                continue;
            m_logged = 0;
            m_checkpoint = Task.Run(Checkpoint);
        }
    }

    /// <summary>Waits for the disk, so that no answer does.</summary>
    void Checkpoint()
    {
        try
        {
            using var connection = SaveFile.Connect(m_file);
            using var command = SaveFile.Command(connection, "PRAGMA wal_checkpoint(PASSIVE)");
            command.ExecuteNonQuery();
        }
        catch (SqliteException e)
        {
            // nothing is lost: it stands in the log
            Console.Error.WriteLine($"the log stays as it is: {e.Message}");
        }
    }

    void WriteAll()
    {
        Transaction transaction;
        long latest = Environment.TickCount64 + Patience;
        for (; ; m_shared.WaitOne((int)Math.Max(0, latest - Environment.TickCount64)))
            lock (m_lock)
                if (m_sharing == 0 || Environment.TickCount64 >= latest)
                {
                    (m_waiting, m_leaving) = (m_leaving, m_waiting);
                    (transaction, m_next) = (m_next, NewTransaction());
                    break;
                }
        bool done = m_leaving.Count == 0 && !m_refuses || Write();
        lock (m_lock)
        {
            foreach (var (row, change) in m_leaving)
            {
                // a role goes back to what the disk holds; what others know of waits for the next time
                bool isOver = done || row.Table == "role" && !m_lasting.Contains(row.Key);
                var old = change;
                if (done && row.Table == "shared")
                {
                    m_books.TryGetValue(row.Key, out old);
                    m_books[row.Key] = change;
                }
                if (isOver || !m_waiting.TryAdd(row, change))
                    ArrayPool<byte>.Shared.Return(old.Text ?? []);
                if (isOver && row.Table == "role" && !m_waiting.ContainsKey(row))
                    m_lasting.Remove(row.Key);
            }
            m_leaving.Clear();
        }
        m_refuses = !done;
        transaction.Kept.SetResult(done);
        transaction.Tried.SetResult(true);
    }

    bool Write()
    {
        try
        {
            lock (m_writer)
            {
                using var all = m_writer.BeginTransaction();
                foreach (var ((table, key), change) in m_leaving)
                {
                    var command = Writing(table);
                    (command.Transaction, command.Parameters[0].Value) = (all, key);
                    command.Parameters[1].Value = change.Text.AsSpan(0, change.Length).ToArray();
                    if (table == "role")
                        command.Parameters[2].Value = change.Uin;
                    command.ExecuteNonQuery();
                    m_logged += change.Length;
                }
                if (m_refuses)
                    // says whether the disk writes again, when nothing else is to be written
                    Run($"PRAGMA user_version={Migrations.Latest}");
                all.Commit();
            }
            return true;
        }
        catch (SqliteException e)
        {
            if (!m_refuses)
                Console.Error.WriteLine($"the world is not kept: {e.Message}");
            return false;
        }
    }

    public void Dispose()
    {
        m_ends = true;
        m_wake.Set();
        m_thread.Join();
        Task.WaitAll(m_backup, m_checkpoint);
        WriteAll();
        foreach (var command in m_commands.Values.Concat(m_questions.Values))
            command.Dispose();
        m_reader.Dispose();
        m_writer.Dispose();
        m_claim.Dispose();
    }
}
