using System.Buffers;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace LocalServer.Players;

/// <summary>
/// The world's database. What is put there is found at once by whoever asks, and reaches the disk a moment later: one thread writes
/// all that has come meanwhile in one transaction. So no request waits for the disk, and no other one either.
/// </summary>
sealed class Store : IDisposable
{
    const int PauseAfterFault = 1000;

    /// <summary>Parts of messages are kept, too; they are made of fields.</summary>
    static readonly JsonSerializerOptions s_json = new() { IncludeFields = true, Converters = { new KeptLists() } };

    [ThreadStatic]
    static ArrayBufferWriter<byte>? s_text;

    /// <summary>The new state of a row, in an array that is borrowed from the pool.</summary>
    readonly record struct Change(byte[] Text, int Length, uint Uin);

    /// <summary>Readers have a connection of their own, so that they do not wait for the disk. Who uses one locks it.</summary>
    readonly SqliteConnection m_writer,
        m_reader;
    readonly Thread m_thread;
    readonly AutoResetEvent m_wake = new(false);

    /// <summary>Guards what is still to be written, and what is being written.</summary>
    readonly Lock m_lock = new();
    Dictionary<(string Table, object Key), Change> m_waiting = [],
        m_leaving = [];

    /// <summary>One world, one server: a second one would write old roles over new ones.</summary>
    readonly FileStream m_claim;
    volatile bool m_ends;

    public Store(string file)
    {
        m_claim = new FileStream(file + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        m_writer = Open(file);
        Run("PRAGMA journal_mode=WAL");
        Run("PRAGMA synchronous=NORMAL");
        Run(
            """
            CREATE TABLE IF NOT EXISTS account
                (uin INTEGER PRIMARY KEY, name TEXT UNIQUE NOT NULL, salt BLOB NOT NULL, hash BLOB NOT NULL, key BLOB);
            CREATE TABLE IF NOT EXISTS role (id INTEGER PRIMARY KEY, uin INTEGER UNIQUE NOT NULL, state TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS contacts (role INTEGER PRIMARY KEY, state TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS shared (key TEXT PRIMARY KEY, state TEXT NOT NULL);
            """
        );
        m_reader = Open(file);
        m_thread = new Thread(WriteOn) { Name = "store", IsBackground = true };
        m_thread.Start();
    }

    static SqliteConnection Open(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ConnectionString);
        connection.Open();
        return connection;
    }

    static SqliteCommand Command(SqliteConnection connection, string sql, (string Name, object Value)[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value);
        return command;
    }

    /// <summary>Writes at once. For what is rare and decides something; returns how many rows it has changed.</summary>
    public int Run(string sql, params (string Name, object Value)[] values)
    {
        lock (m_writer)
        {
            using var command = Command(m_writer, sql, values);
            return command.ExecuteNonQuery();
        }
    }

    /// <summary>The first row of an answer; null without one.</summary>
    public object[]? Row(string sql, params (string Name, object Value)[] values)
    {
        lock (m_reader)
        {
            using var command = Command(m_reader, sql, values);
            using var rows = command.ExecuteReader();
            if (!rows.Read())
                return null;
            object[] row = new object[rows.FieldCount];
            rows.GetValues(row);
            return row;
        }
    }

    /// <summary>All roles, when the world starts.</summary>
    public List<Role> Roles()
    {
        List<Role> all = [];
        using var command = Command(m_reader, "SELECT state FROM role", []);
        using var rows = command.ExecuteReader();
        while (rows.Read())
            all.Add(JsonSerializer.Deserialize<Role>(rows.GetString(0), s_json)!);
        return all;
    }

    public Role? Role(ulong role) => Get<Role>("role", (long)role, "SELECT state FROM role WHERE id = $key");

    public Contacts? Contacts(ulong role) => Get<Contacts>("contacts", (long)role, "SELECT state FROM contacts WHERE role = $key");

    public T? Shared<T>(string key)
        where T : class => Get<T>("shared", key, "SELECT state FROM shared WHERE key = $key");

    public void Put(Role role) => Put("role", (long)role.Id, role, role.Uin);

    public void Put(ulong role, Contacts contacts) => Put("contacts", (long)role, contacts);

    public void Put<T>(string key, T what) => Put("shared", key, what);

    static string Writing(string table) =>
        table switch
        {
            "role" => "INSERT OR REPLACE INTO role (id, uin, state) VALUES ($key, $uin, CAST($state AS TEXT))",
            "contacts" => "INSERT OR REPLACE INTO contacts (role, state) VALUES ($key, CAST($state AS TEXT))",
            _ => "INSERT OR REPLACE INTO shared (key, state) VALUES ($key, CAST($state AS TEXT))",
        };

    T? Get<T>(string table, object key, string sql)
        where T : class
    {
        byte[]? text = null;
        lock (m_lock)
            if (m_waiting.TryGetValue((table, key), out var change) || m_leaving.TryGetValue((table, key), out change))
                text = change.Text.AsSpan(0, change.Length).ToArray();
        if (text != null)
            return JsonSerializer.Deserialize<T>(text, s_json);
        return Row(sql, ("$key", key)) is [string state] ? JsonSerializer.Deserialize<T>(state, s_json) : null;
    }

    void Put<T>(string table, object key, T what, uint uin = 0)
    {
        var text = s_text ??= new ArrayBufferWriter<byte>();
        text.ResetWrittenCount();
        using (var json = new Utf8JsonWriter(text))
            JsonSerializer.Serialize(json, what, s_json);
        byte[] copy = ArrayPool<byte>.Shared.Rent(text.WrittenCount);
        text.WrittenSpan.CopyTo(copy);
        lock (m_lock)
        {
            if (m_waiting.TryGetValue((table, key), out var before))
                ArrayPool<byte>.Shared.Return(before.Text);
            m_waiting[(table, key)] = new(copy, text.WrittenCount, uin);
        }
        m_wake.Set();
    }

    void WriteOn()
    {
        while (!m_ends)
        {
            m_wake.WaitOne();
            while (!WriteAll() && !m_ends)
                Thread.Sleep(PauseAfterFault);
        }
    }

    /// <summary>False when the disk refuses: then all of it waits for the next time.</summary>
    bool WriteAll()
    {
        lock (m_lock)
            (m_waiting, m_leaving) = (m_leaving, m_waiting);
        if (m_leaving.Count == 0)
            return true;
        bool done = false;
        try
        {
            lock (m_writer)
            {
                using var all = m_writer.BeginTransaction();
                foreach (var ((table, key), change) in m_leaving)
                {
                    using var command = Command(
                        m_writer,
                        Writing(table),
                        [("$key", key), ("$uin", change.Uin), ("$state", change.Text.AsSpan(0, change.Length).ToArray())]
                    );
                    command.ExecuteNonQuery();
                }
                all.Commit();
            }
            done = true;
        }
        catch (SqliteException e)
        {
            Console.Error.WriteLine($"the world is not kept: {e.Message}");
        }
        lock (m_lock)
        {
            foreach (var (row, change) in m_leaving)
                if (done || !m_waiting.TryAdd(row, change))
                    ArrayPool<byte>.Shared.Return(change.Text);
            m_leaving.Clear();
        }
        return done;
    }

    public void Dispose()
    {
        m_ends = true;
        m_wake.Set();
        m_thread.Join();
        WriteAll();
        m_reader.Dispose();
        m_writer.Dispose();
        m_wake.Dispose();
        m_claim.Dispose();
    }
}
