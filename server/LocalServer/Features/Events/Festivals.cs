namespace LocalServer.Features;

/// <summary>The look of the present festival: its name, and the picture behind it. What it gives follows the rules of all events.</summary>
static class Festivals
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_HOLIDAY_ACT);
        game.Entered += player => player.Push(player.Server.Authored.List<CSNotifyFestActCfg>("Festivals")[0]);
    }
}
