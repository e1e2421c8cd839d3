namespace LocalServer.Players;

/// <summary>The world stays shut, and nothing of it has been touched. The message is for the player.</summary>
sealed class ShutException(string zh, string en, string detail = "") : Exception($"{en} {detail}".Trim())
{
    public string Words(bool english) => english ? Message : $"{zh} {detail}".Trim();
}
