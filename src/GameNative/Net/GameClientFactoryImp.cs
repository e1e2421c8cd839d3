namespace GameNative;

/// <summary>
/// Makes the game's connections and moves their bytes: before the game's
/// own frame, so that a reply is handled in the frame in which it arrives.
/// </summary>
[Order(-100)]
public sealed class GameClientFactoryImp : BBehaviourSingleton<GameClientFactoryImp>, IGameClientFactory
{
    readonly List<NetClient> m_clients = [];

    public IGameClient CreateTcpClient(NetClientConfig config)
    {
        var client = new NetClient(BaseConfigInfo.IsH5 ? new ClientWebSocket() : new ClientTcpSocket(), config);
        m_clients.Add(client);
        return client;
    }

    public void FreeClient(IGameClient client)
    {
        client.Close();
        m_clients.Remove((NetClient)client);
    }

    protected override void OnUpdate()
    {
        for (int i = 0; i < m_clients.Count; i++)
            m_clients[i].Update();
    }

    protected override void OnLate()
    {
        for (int i = 0; i < m_clients.Count; i++)
            m_clients[i].LateUpdate();
    }
}
