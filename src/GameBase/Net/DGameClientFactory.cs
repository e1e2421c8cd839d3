/*
 * Creates network clients through the registered factory and wraps each in a DClientConnection;
 * FreeClient unwraps it again, so that the factory gets back its own object.
 */
namespace GameBase;

public interface IGameClientFactory
{
    IGameClient? CreateTcpClient(NetClientConfig config) => null;
    IGameClient? CreateKcpClient(NetClientConfig config) => null;
    void FreeClient(IGameClient client) { }
}

public sealed class DGameClientFactory : BaseClsTemplate<IGameClientFactory, DGameClientFactory.None>
{
    public sealed class None : IGameClientFactory;

    public static DClientConnection? CreateTcpClient(NetClientConfig config) => Handle(Imp.CreateTcpClient(config));

    public static DClientConnection? CreateKcpClient(NetClientConfig config) => Handle(Imp.CreateKcpClient(config));

    public static void FreeClient(DClientConnection connect) => Imp.FreeClient(connect.innerClient);

    /// <summary>
    /// Null passes through unwrapped, so callers must check for it; with no factory registered both
    /// create methods return null.
    /// </summary>
    static DClientConnection? Handle(IGameClient? client) => client == null ? null : new DClientConnection(client);
}
