namespace GameLogic;

/// <summary>Hero cards, their chapters and the bonds between them.</summary>
public sealed class CardConfigMgr : Singleton<CardConfigMgr>
{
    readonly ResDictionary<uint, CardYuanfenConfig> m_cardYuanfenCfgDic = new(row => row.YuanfenID);
    readonly ResDictionaryList<uint, CardYuanfenConfig> m_YuanfenCfgsOfChapter = new(row => row.ChapterID);
    readonly ResDictionary<uint, TakeCardConfig> m_tackCardCfgDic = new(row => row.TakeCardType);

    public readonly ResDictionary<uint, CardConfig> m_cardCfgDic = new(row => row.CardId);
    public readonly ResDictionary<uint, CardChapterConfig> m_cardChapterCfgDic = new(row => row.ChapterId);

    public CardConfig? GetCardCfgById(uint id) => m_cardCfgDic[id];

    public CardYuanfenConfig? GetYuanFenCfgById(uint id) => m_cardYuanfenCfgDic[id];

    public List<CardYuanfenConfig>? GetYuanFenCfgListByChapterId(uint id) => m_YuanfenCfgsOfChapter.Data.GetValueOrDefault(id);

    public TakeCardConfig? GetTakeCardCfgById(TakeCardType id) => m_tackCardCfgDic[(uint)id];
}
