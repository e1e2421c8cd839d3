namespace GameLogic;

/// <summary>Feelings that players show in battles.</summary>
public sealed class ChatConfigMgr : Singleton<ChatConfigMgr>
{
    readonly ResDictionaryList<int, MultiplayerExpressionConfig> m_battleEmojis = new(row => row.GifID);

    public MultiplayerExpressionConfig? GetBattleEmoji(int gifId) => m_battleEmojis[gifId]?.FirstOrDefault();
}
