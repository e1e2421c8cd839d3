using System.Buffers;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace LocalServer.Players;

/// <summary>
/// The world's database. Write-behind: a read sees a write at once, and it reaches the disk a moment later: one thread writes
/// all that has come meanwhile in one transaction. No thread waits for it,
/// but answers do, so a client is never told of an uncommitted change.
/// </summary>
sealed class Store : IDisposable
{
    /// <summary>Between two tries, when the disk refuses.</summary>
    const int Pause = 1000;

    /// <summary>From one transaction to the next, in milliseconds: with many players each takes along what many have changed.</summary>
    const int Gathering = 5;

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
    static Task<bool>? s_transaction;

    /// <summary>The new state of a row, in an array that is borrowed from the pool.</summary>
    readonly record struct Change(byte[] Text, int Length, uint Uin);

    /// <summary>Reads have a connection of their own, so that they do not wait for the disk. Lock a connection while using it.</summary>
    readonly SqliteConnection m_writer,
        m_reader;
    readonly Dictionary<string, SqliteCommand> m_commands = [],
        m_questions = [];
    readonly Thread m_thread;
    readonly AutoResetEvent m_wake = new(false);
    readonly Task m_backup;

    /// <summary>Guards what is still to be written, and what is being written.</summary>
    readonly Lock m_lock = new();
    Dictionary<(string Table, object Key), Change> m_waiting = [],
        m_leaving = [];
    TaskCompletionSource<bool> m_next = NewTransaction();

    /// <summary>Whose price is still to be written, with what it was paid for; and whom others have changed.</summary>
    readonly HashSet<object> m_payers = [];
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

    static TaskCompletionSource<bool> NewTransaction() => new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>The transaction that holds what this thread has put since it last asked; null when it has put nothing.</summary>
    public static Task<bool>? TakeTransaction()
    {
        var last = s_transaction;
        s_transaction = null;
        return last;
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

    /// <param name="lasts">When the disk refuses, it gets him later, like what belongs to several people.</param>
    public void Put(Role role, bool lasts = false) => Put("role", (long)role.Id, role, role.Uin, lasts);

    public void Put(ulong role, Contacts contacts) => Put("contacts", (long)role, contacts);

    public void Put<T>(string key, T what) => Put("shared", key, what);

    /// <summary>Both are written together or not at all, and no end of the program comes between them.</summary>
    /// <param name="payer">Whoever has paid for it.</param>
    public void Put<T>(string key, T what, Role payer)
    {
        lock (m_lock)
        {
            Put(payer, lasts: true);
            Put(key, what);
        }
    }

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

    T? Get<T>(string table, object key, string sql)
        where T : class
    {
        byte[]? text = null;
        lock (m_lock)
            if (m_waiting.TryGetValue((table, key), out var change) || m_leaving.TryGetValue((table, key), out change))
                text = change.Text.AsSpan(0, change.Length).ToArray();
        if (text != null)
            return JsonSerializer.Deserialize<T>(text, SaveFile.Json);
        return Row(sql, ("$key", key)) is [string state] ? JsonSerializer.Deserialize<T>(state, SaveFile.Json) : null;
    }

    void Put<T>(string table, object key, T what, uint uin = 0, bool lasts = false)
    {
        var text = s_text ??= new ArrayBufferWriter<byte>();
        text.ResetWrittenCount();
        var json = s_json ??= new Utf8JsonWriter(text);
        json.Reset(); // also after a write that has thrown
        JsonSerializer.Serialize(json, what, SaveFile.Json);
        json.Flush();
        byte[] copy = ArrayPool<byte>.Shared.Rent(text.WrittenCount);
        text.WrittenSpan.CopyTo(copy);
        lock (m_lock)
        {
            if (m_waiting.TryGetValue((table, key), out var before))
                ArrayPool<byte>.Shared.Return(before.Text);
            m_waiting[(table, key)] = new(copy, text.WrittenCount, uin);
            if (lasts)
                m_payers.Add(key);
            s_transaction = m_next.Task;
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
        TaskCompletionSource<bool> transaction;
        lock (m_lock)
        {
            (m_waiting, m_leaving) = (m_leaving, m_waiting);
            (transaction, m_next) = (m_next, NewTransaction());
        }
        bool done = m_leaving.Count == 0 && !m_refuses || Write();
        lock (m_lock)
        {
            foreach (var (row, change) in m_leaving)
            {
                // a role goes back to what the disk holds; what belongs to several people waits for the next time, and with it who has paid for it
                bool isOver = done || row.Table == "role" && !m_payers.Contains(row.Key);
                if (isOver || !m_waiting.TryAdd(row, change))
                    ArrayPool<byte>.Shared.Return(change.Text);
                if (isOver && row.Table == "role" && !m_waiting.ContainsKey(row))
                    m_payers.Remove(row.Key);
            }
            m_leaving.Clear();
        }
        m_refuses = !done;
        transaction.SetResult(done);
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
        m_wake.Dispose();
        m_claim.Dispose();
    }
}
