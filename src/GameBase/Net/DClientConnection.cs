namespace GameBase;

/// <summary>Settings of a connection to the game server.</summary>
public sealed class NetClientConfig
{
    public int m_sendBuffSize = 102400;
    public int m_recvBuffSize = 102400;

    /// <summary>Seconds for each attempt.</summary>
    public int connTimeout = 5;
    public int connRetryMaxNum = 3;
    public string encKey = "";
}

public static class GameClientEventHandle
{
    public delegate void OnConnected();
    public delegate void OnConnectFail(int errCode, string err);
    public delegate void OnClosed(int errCode, string err);

    /// <summary>One received packet, valid during the call.</summary>
    public delegate bool OnRecvData(PbReadBuf buff);
}

/// <summary>What carries packets. Its events come on the main thread; each has one handler.</summary>
public interface IGameClient
{
    /// <summary>True when the attempt is under way; its outcome arrives later.</summary>
    bool Connect(string host, int port);

    /// <summary>No event follows.</summary>
    void Close();
    void SetSimpleEncKey(uint key);
    void SetEncryptKey(string key);
    bool SendCsMsg(PbWriteBuf buff, bool simpleEnc);
    void RegEventConnected(GameClientEventHandle.OnConnected handler);
    void RegEventConnectFail(GameClientEventHandle.OnConnectFail handler);
    void RegEventClosed(GameClientEventHandle.OnClosed handler);
    void RegEventRecvData(GameClientEventHandle.OnRecvData handler);
}

/// <summary>The game's handle of a connection.</summary>
public sealed class DClientConnection(IGameClient client)
{
    public IGameClient innerClient => client;

    public bool Connect(string host, int port) => client.Connect(host, port);

    public void Close() => client.Close();

    public void SetSimpleEncKey(uint key) => client.SetSimpleEncKey(key);

    public void SetEncryptKey(string key) => client.SetEncryptKey(key);

    public bool SendCsMsg(PbWriteBuf buff, bool simpleEnc) => client.SendCsMsg(buff, simpleEnc);

    public void RegEventConnected(GameClientEventHandle.OnConnected handler) => client.RegEventConnected(handler);

    public void RegEventConnectFail(GameClientEventHandle.OnConnectFail handler) => client.RegEventConnectFail(handler);

    public void RegEventClosed(GameClientEventHandle.OnClosed handler) => client.RegEventClosed(handler);

    public void RegEventRecvData(GameClientEventHandle.OnRecvData handler) => client.RegEventRecvData(handler);
}
