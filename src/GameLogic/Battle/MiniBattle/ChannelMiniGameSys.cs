namespace GameLogic;

public sealed class ChannelMiniGameSys : Singleton<ChannelMiniGameSys>
{
    public void GoToGuideGame(int miniGameType) { }
}
