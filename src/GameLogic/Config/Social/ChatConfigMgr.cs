namespace GameLogic;

/// <summary>Names of the chat's channels, and feelings that players show in battles.</summary>
public sealed class ChatConfigMgr : Singleton<ChatConfigMgr>
{
    readonly ResDictionaryList<string, ChatExpressionConfig> m_faces = new(row => row.FormatStr);
    readonly ResDictionary<uint, ReportReasonConfig> m_reasons = new(row => row.Bit);
    readonly ResDictionaryList<int, MultiplayerExpressionConfig> m_battleEmojis = new(row => row.GifID);

    /// <summary>Their pictures take turns wherever a text names one.</summary>
    public ChatConfigMgr()
    {
        foreach (var row in m_faces.RawList)
            RichTextCfgHelper.AddExpressData(row.FormatStr, row.IconName, row.FrameNo);
        foreach (var row in m_battleEmojis.RawList)
            RichTextCfgHelper.AddExpressData(row.FormatStr, row.IconName, row.FrameNo);
    }

    /// <summary>Faces to type with, each by its first picture.</summary>
    public IEnumerable<ChatExpressionConfig> Faces => m_faces.RawList.Where(row => row.FrameNo == 1);

    public bool IsFace(string token) => m_faces[token] is { Count: > 0 };

    public List<ReportReasonConfig> ReportReasons => m_reasons.RawList;

    public MultiplayerExpressionConfig? GetBattleEmoji(int gifId) => m_battleEmojis[gifId]?.FirstOrDefault();

    /// <summary>Each by its first picture.</summary>
    public IEnumerable<MultiplayerExpressionConfig> GetBattleEmojiList() => m_battleEmojis.RawList.Where(row => row.FrameNo == 1);

    /// <summary>As it stands before a message.</summary>
    public string GetChannelName(CS_CHAT_TYPE channel) =>
        channel switch
        {
            CS_CHAT_TYPE.CS_CHAT_SYSTEM => $"【{Ui.GetText(ID_LABEL_CHAT_CHANNEL_SYSTEM)}】",
            CS_CHAT_TYPE.CS_CHAT_WORLD => Ui.GetText(ID_LABLE_CHAT_CHANNAL_NAME_WORLD),
            CS_CHAT_TYPE.CS_CHAT_PRIATE => Ui.GetText(ID_LABLE_CHAT_CHANNAL_NAME_PRIATE),
            CS_CHAT_TYPE.CS_CHAT_GLOBAL => $"【{Ui.GetText(ID_LABLE_CHAT_CHANNAL_NAME_GLOBAL)}】",
            CS_CHAT_TYPE.CS_CHAT_GLOBAL_PRIVATE => Ui.GetText(ID_LABLE_CHAT_CHANNAL_NAME_GLOBAL_PRIATE),
            CS_CHAT_TYPE.CS_CHAT_LEAGUE => $"【{Ui.GetText(ID_LABLE_CHAT_CHANNAL_LEAGUE_SIMPLE)}】",
            _ => "",
        };
}
