using System.Net;

namespace BattleCore;

/// <summary>The data is valid only during the call.</summary>
public delegate void OnHandleRead(byte[] data, int dataLen, IPEndPoint endPoint);

public delegate bool BattleSocketOnConnect();

public delegate IBattleSocket BattleSocketCreateFunc();

/// <summary>Datagrams to and from one server; it never blocks.</summary>
public interface IBattleSocket
{
    bool Create(string server, int localPort, int remotePort, BattleSocketOnConnect callback);
    void SetHandleRead(OnHandleRead? handleRead);
    void Close();

    /// <summary>Hands over all that has arrived since the last call.</summary>
    void Update();

    bool SendTo(byte[] sendBuff, int offset, int iUsedSize);
}

public static class BattleSockectFactory
{
    private static BattleSocketCreateFunc? m_createFunc;

    public static void SetCreateFunc(BattleSocketCreateFunc? createFunc) => m_createFunc = createFunc;

    public static IBattleSocket CreateBattleSocket() => m_createFunc?.Invoke() ?? new UdpSocket();
}
