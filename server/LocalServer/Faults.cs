using System.Globalization;
using LocalServer.Network;

namespace LocalServer;

/// <summary>What tests let go wrong.</summary>
sealed class Faults(GameListener listener, Relay.Rooms rooms, Players.Accounts accounts)
{
    readonly HashSet<int> m_drop = [];
    volatile bool m_hang,
        m_closed,
        m_gone;
    int m_content = int.MaxValue;

    /// <summary>Connections stand, but nothing is answered.</summary>
    public bool IsHanging => m_hang;

    /// <summary>The world is under maintenance.</summary>
    public bool IsClosed => m_closed;

    public void Do(string line)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        switch (words.FirstOrDefault())
        {
            case "drop" when words.Length == 2 && int.TryParse(words[1], NumberStyles.None, CultureInfo.InvariantCulture, out int id):
                lock (m_drop)
                    m_drop.Add(id);
                break;
            case "speed" when words.Length == 2 && int.TryParse(words[1], NumberStyles.None, CultureInfo.InvariantCulture, out int speed):
                rooms.Speed = Math.Max(1, speed);
                break;
            case "full":
                accounts.Refuse(true);
                break;
            case "hang":
                m_hang = true;
                break;
            case "content" when words.Length == 2 && int.TryParse(words[1], NumberStyles.None, CultureInfo.InvariantCulture, out int files):
                m_content = files;
                break;
            case "cut":
                listener.CutAll();
                break;
            case "closed":
                m_closed = true;
                break;
            case "gone" when !m_gone:
                m_gone = true;
                listener.Stop();
                break;
            case "well":
                m_hang = m_closed = false;
                accounts.Refuse(false);
                m_content = int.MaxValue;
                if (m_gone)
                    listener.Start();
                m_gone = false;
                lock (m_drop)
                    m_drop.Clear();
                break;
            default:
                Console.Error.WriteLine($"no such fault: {line}");
                break;
        }
    }

    /// <summary>So many files of the content are still handed out.</summary>
    public bool KeepsContent() => Interlocked.Decrement(ref m_content) < 0;

    /// <summary>True once for a message that shall get lost.</summary>
    public bool Drops(int id)
    {
        if (m_drop.Count == 0)
            return false; // nearly always: then no sender waits for another
        lock (m_drop)
            return m_drop.Remove(id);
    }
}
