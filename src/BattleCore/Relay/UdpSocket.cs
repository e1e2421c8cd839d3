/*
 * Exchanges datagrams with one server over a non-blocking UDP socket. Create resolves the server,
 * opens and binds the socket and returns what onConnected says; after that Update has to be called
 * regularly, as it hands waiting datagrams to the handler on the caller's thread. Socket errors
 * are logged and, in Create and SendTo, returned as false. Close can be repeated and leaves the
 * handler set, so a later Create goes on with it.
 */
using System.Net;
using System.Net.Sockets;

namespace BattleCore;

public sealed class UdpSocket : IBattleSocket
{
    private const int MaxDatagram = 2048;
    private const int IgnoreUnreachablePorts = unchecked((int)0x9800000C);

    /// <summary>
    /// Used again for each datagram, so a handler must copy what it wants to keep.
    /// </summary>
    private readonly byte[] m_recvBuff = new byte[MaxDatagram];
    private Socket? m_socket;
    private OnHandleRead? m_handleRead;
    private IPEndPoint? m_server;
    private SocketAddress m_serverAddress = null!;
    private SocketAddress m_sender = null!;

    public bool Create(string serverIp, int localPort, int remotePort, BattleSocketOnConnect onConnected)
    {
        Close();
        m_server = NetUtil.GetEndPoint(serverIp, remotePort);
        if (m_server == null)
        {
            BLogger.Warning("GetEndPoint failed: {0}:{1}", serverIp, remotePort);
            return false;
        }
        try
        {
            bool newer = m_server.AddressFamily == AddressFamily.InterNetworkV6;
            m_socket = new Socket(m_server.AddressFamily, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
            // Windows otherwise reports an ICMP port-unreachable answer to an earlier send as an
            // error of a later receive; the zero byte turns that off.
            if (OperatingSystem.IsWindows())
                m_socket.IOControl(IgnoreUnreachablePorts, [0], null);
            m_serverAddress = m_server.Serialize();
            // ReceiveFrom writes the sender's address into this buffer, so it has to be of the
            // server's family.
            m_sender = new SocketAddress(m_server.AddressFamily);
            m_socket.Bind(new IPEndPoint(newer ? IPAddress.IPv6Any : IPAddress.Any, localPort));
        }
        catch (SocketException e)
        {
            BLogger.Warning("socket create failed: {0}, {1}", e.SocketErrorCode, e.Message);
            Close();
            return false;
        }
        return onConnected();
    }

    public void SetHandleRead(OnHandleRead? handleRead) => m_handleRead = handleRead;

    public void Close()
    {
        m_socket?.Dispose();
        m_socket = null;
    }

    public void Update()
    {
        try
        {
            // m_socket is read anew each time round because the handler may call Close.
            while (m_socket != null && m_socket.Available > 0)
            {
                int length = m_socket.ReceiveFrom(m_recvBuff, SocketFlags.None, m_sender);
                if (length < 1)
                    return;
                // Datagrams from another address or port are dropped.
                if (m_sender.Equals(m_serverAddress))
                    m_handleRead?.Invoke(m_recvBuff, length, m_server!);
            }
        }
        catch (SocketException e)
        {
            BLogger.Warning("socket receive failed: {0}, {1}", e.SocketErrorCode, e.Message);
        }
    }

    public bool SendTo(byte[] sendBuff, int offset, int iUsedSize)
    {
        if (m_socket == null)
        {
            BLogger.Warning("send to server failed, socket is null");
            return false;
        }
        try
        {
            // A full send buffer raises a SocketException on a non-blocking socket; that too ends
            // as false, and nothing is sent again here.
            int sent = m_socket.SendTo(sendBuff.AsSpan(offset, iUsedSize), SocketFlags.None, m_serverAddress);
            if (sent >= iUsedSize)
                return true;
            BLogger.Warning("send socket failed: {0}, ret:{1}", iUsedSize, sent);
        }
        catch (SocketException e)
        {
            BLogger.Warning("Send to server failed: {0}, {1}", e.SocketErrorCode, e.Message);
        }
        return false;
    }
}
