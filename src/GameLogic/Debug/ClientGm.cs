namespace GameLogic;

/// <summary>The developers' console.</summary>
public sealed class ClientGm : Singleton<ClientGm>
{
    public bool debugNotchScreen, debugWXScreen;
    public void Init() { }
}
