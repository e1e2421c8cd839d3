using LocalServer.Network;

namespace LocalServer.Players;

/// <summary>A logged-in account. It outlives a lost connection, so that a client that comes back goes on where it was.</summary>
sealed class Player(Server server, uint uin)
{
    Connection? m_connection;

    public Server Server => server;
    public uint Uin => uin;
    /// <summary>Null until the role has entered the world.</summary>
    public Role? Role { get; set; }
    /// <summary>One request of a player is handled at a time.</summary>
    public Lock Lock { get; } = new();

    public void Joined(Connection connection)
    {
        var old = m_connection;
        m_connection = connection;
        connection.Player = this;
        if (old != null && old != connection) old.Close();
    }

    public void Left(Connection connection)
    {
        if (m_connection == connection) m_connection = null;
    }

    public void Push(IMessage message) => m_connection?.Send(message);
    public void Save()
    {
        if (Role != null) server.Accounts.Save(Role);
    }
}
