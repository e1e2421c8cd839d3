using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Engine;

namespace Desktop.Game;

/// <summary>
/// The world's server as a program of its own beside the game. It
/// ends with the game, and comes back on the same ports when it dies.
/// </summary>
sealed class ServerProcess : IDisposable
{
    const int MostFailures = 3,
        FirstWait = 200,
        LongestWait = 10000;

    readonly string m_program,
        m_word;
    readonly string[] m_arguments;
    readonly TaskCompletionSource<string?> m_address = new();

    /// <summary>Held while a server starts, so that none is left behind when the game ends in that moment.</summary>
    readonly Lock m_lock = new();
    readonly AutoResetEvent m_heard = new(false);
    Process? m_process;
    int m_port;

    /// <summary>Starts in a row that ended without a word.</summary>
    int m_failures;
    bool m_ended;
    volatile bool m_away;

    public ServerProcess(
        string program,
        string word,
        string content,
        string downloaded,
        string data,
        bool english,
        bool developer,
        bool guide,
        string? updates
    )
    {
        (m_program, m_word) = (program, word);
        m_arguments =
        [
            "--content",
            content,
            "--downloaded",
            downloaded,
            "--data",
            data,
            "--language",
            english ? "en" : "zh",
            .. developer ? ["--developers", "*"] : Array.Empty<string>(),
            .. guide ? ["--guide"] : Array.Empty<string>(),
            .. updates != null ? ["--updates", Path.GetFullPath(updates)] : Array.Empty<string>(),
        ];
        Task.Run(Start); // the window need not wait for it
    }

    /// <summary>True once the start of the server has succeeded or failed.</summary>
    public bool IsUp => m_address.Task.IsCompleted;

    /// <summary>It starts, for the first time or again.</summary>
    public bool IsAway => !IsUp || m_away && Address != null;

    /// <summary>null when the server has not come up.</summary>
    public string? Address => IsUp ? m_address.Task.Result : null;

    /// <summary>It has given up: another try would end alike.</summary>
    bool IsShut => IsUp && Address == null;

    /// <summary>Server's message for the login window: a repaired save, or why it did not start.</summary>
    public string Notice { get; private set; } = "";

    /// <summary>A fault for tests, or whatever else the server understands. It holds when this returns.</summary>
    public void Say(string line)
    {
        if (line == "kill")
        {
            m_away = true;
            m_process?.Kill();
        }
        else if (m_process is { } process)
        {
            m_heard.Reset();
            try
            {
                process.StandardInput.WriteLine(line);
            }
            catch (IOException)
            {
                return; // it has just ended, and the next one has no faults
            }
            m_heard.WaitOne(TimeSpan.FromSeconds(2));
        }
    }

    /// <summary>The dotnet that runs the game runs its server, too. A game that needs none has a server that needs none.</summary>
    static string? Host => Environment.ProcessPath is { } host && Path.GetFileNameWithoutExtension(host) == "dotnet" ? host : null;

    void Start()
    {
        lock (m_lock)
            if (!m_ended && !IsShut)
                StartProcess();
    }

    void StartProcess()
    {
        // the port is not open yet, so another process may have taken it
        if (!IsUp)
            m_port = FreePort();
        var process = new Process
        {
            StartInfo = new ProcessStartInfo(
                Host ?? Path.ChangeExtension(m_program, OperatingSystem.IsWindows() ? "exe" : null),
                [.. Host != null ? [m_program] : Array.Empty<string>(), .. m_arguments, "--port", $"{m_port}"]
            )
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                StandardInputEncoding = new System.Text.UTF8Encoding(false),
                StandardOutputEncoding = System.Text.Encoding.UTF8,
                CreateNoWindow = true,
            },
            EnableRaisingEvents = true,
        };
        process.OutputDataReceived += (_, line) =>
        {
            if (line.Data == null)
                return;
            string[] words = line.Data.Split('\t');
            bool isShut = words[0] == "";
            if (!isShut)
                (m_failures, m_away) = (0, false);
            if (!IsUp)
                Notice = words[^1];
            if (!m_address.TrySetResult(isShut ? null : words[0]))
                m_heard.Set();
        };
        process.Exited += (_, _) =>
        {
            if (m_ended || IsShut)
                return;
            m_away = true;
            if (++m_failures == MostFailures && m_address.TrySetResult(null))
            {
                Log.Error("the server does not start");
                return;
            }
            Log.Warning("the server ended and starts again");
            Task.Delay(Math.Min(FirstWait << Math.Min(m_failures - 1, 10), LongestWait)).ContinueWith(_ => Start());
        };
        try
        {
            process.Start();
            m_process = process;
            process.BeginOutputReadLine();
            process.StandardInput.WriteLine(m_word); // arguments can be read by everybody on the machine
        }
        catch (IOException) { } // it has ended at once, which "Exited" hears
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Error($"cannot start {m_program}: {e.Message}");
            m_address.TrySetResult(null);
        }
    }

    /// <summary>
    /// Web services listen here, the game server on the next one. Systems give higher ports to outgoing connections, which would keep a
    /// server that died from coming back on its own.
    /// </summary>
    static int FreePort()
    {
        const int lowest = 20000,
            highest = 32000;
        while (true)
        {
            int port = Random.Shared.Next(lowest, highest);
            using var first = new TcpListener(IPAddress.Loopback, port);
            using var next = new TcpListener(IPAddress.Loopback, port + 1);
            try
            {
                first.Start();
                next.Start();
                return port;
            }
            catch (SocketException e) when (e.SocketErrorCode is SocketError.AddressAlreadyInUse or SocketError.AccessDenied) { }
        }
    }

    public void Dispose()
    {
        lock (m_lock)
            m_ended = true;
        if (m_process is not { HasExited: false } process)
            return;
        process.StandardInput.Close();
        if (!process.WaitForExit(2000))
            process.Kill();
    }
}
