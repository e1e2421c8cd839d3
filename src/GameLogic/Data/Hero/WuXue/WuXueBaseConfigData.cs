namespace GameLogic;

/// <summary>What the table says of a martial art; without a row it is an unknown inner art.</summary>
public sealed class WuXueBaseConfigData(uint id)
{
    public WuXueBaseConfig? WuXueBaseConfig => WuXueConfigMgr.Instance.GetWuXueConfigByWuXueID(id);

    public string WuXueName => WuXueBaseConfig?.Name ?? "";
    public string WuXueIcon => WuXueBaseConfig?.Icon ?? "";
    public string Desc => WuXueBaseConfig?.Desc ?? "";
    public uint Quality => WuXueBaseConfig?.Quality ?? 0;
    public WuXueConfigType WuXueType => (WuXueConfigType?)WuXueBaseConfig?.WuXueType ?? WuXueConfigType.GongFa;
    public WuXueActiveType ActiveType => (WuXueActiveType?)WuXueBaseConfig?.ActiveType ?? WuXueActiveType.MenPaiActive;
    public WuXueAttrType AttrType => (WuXueAttrType?)WuXueBaseConfig?.AttrType ?? WuXueAttrType.WuXueAttrType_Lan;
    public int ActiveCostItemID => WuXueBaseConfig?.ActiveCostItemID ?? 0;
    public int ActiveCostItemNum => WuXueBaseConfig?.ActiveCostItemNum ?? 0;
    public int ActiveCurrencyType => WuXueBaseConfig?.ActiveCurrencyType ?? 0;
    public uint ChapterID => WuXueBaseConfig?.ChapterID ?? 0;
    public int UnlockChapterID => WuXueBaseConfig?.Chapter ?? 0;
    public int UnlockChapterStage => WuXueBaseConfig?.Stage ?? 0;
    public string ChapterName =>
        ChapterID == 0 ? "" : LevelCfgMgr.Instance.GetChapterCfg((int)ChapterID, LevelDifficultType.DifficultNormal)?.Name ?? "";

    /// <summary>Arts that must be learned for this one.</summary>
    public List<int> CollectSkillList => [.. (WuXueBaseConfig?.CollectWuXue ?? []).Where(art => art > 0)];
}
