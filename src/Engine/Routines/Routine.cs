using System.Collections;

namespace Engine;

/// <summary>Steps that wait. The first runs inside `Start`; it ends with its host, not when that is hidden.</summary>
public sealed class Routine : IWait
{
    public bool Done { get; private set; }
    public static Routine Start(EngineObject? host, IEnumerator steps) => throw new NotImplementedException();
    public void Stop() { }
    internal static void HostDied(EngineObject host) { }
}
