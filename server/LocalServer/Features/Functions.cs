using LocalServer.Network;

namespace LocalServer.Features;

/// <summary>Which functions of the game are open.</summary>
static class Functions
{
    static readonly uint[] s_open = [1, 3, 6, 301];

    public static void Register(Router router)
        => router.On<CSGuideFuncOpenedReq, CSGuideFuncOpenedRes>((_, _) => new() { FuncOpenedCnt = s_open.Length, FuncOpenedList = [.. s_open] });
}
