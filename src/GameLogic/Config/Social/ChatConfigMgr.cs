namespace GameLogic;

/// <summary>Feelings that players show in battles.</summary>
public sealed class ChatConfigMgr : Singleton<ChatConfigMgr>
{
    readonly ResDictionaryList<int, MultiplayerExpressionConfig> m_battleEmojis = new(row => row.GifID);

    /// <summary>Their pictures take turns wherever a text names one.</summary>
    public ChatConfigMgr()
    {
        foreach (var row in m_battleEmojis.RawList) RichTextCfgHelper.AddExpressData(row.FormatStr, row.IconName, row.FrameNo);
    }

    public MultiplayerExpressionConfig? GetBattleEmoji(int gifId) => m_battleEmojis[gifId]?.FirstOrDefault();

    /// <summary>Each by its first picture.</summary>
    public IEnumerable<MultiplayerExpressionConfig> GetBattleEmojiList() => m_battleEmojis.RawList.Where(row => row.FrameNo == 1);
}
