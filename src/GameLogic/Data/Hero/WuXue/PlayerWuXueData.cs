namespace GameLogic;

/// <summary>A role's martial arts: the learned ones, and all others that the tables have.</summary>
public sealed partial class PlayerWuXueData
{
    readonly OrderedDictionary<uint, WuXueInfo> m_dictWuXueInfoMaps = [];

    /// <summary>Kinds whose hint to raise an art has been looked at.</summary>
    readonly HashSet<WuXueConfigType> m_seen = [];

    public IReadOnlyDictionary<uint, WuXueInfo> DictWuXueInfoMaps => m_dictWuXueInfoMaps;

    public void UpdateWuXueData(CSNotifyWuXueData data)
    {
        foreach (var entry in data.WuXueList.Take((int)data.WuXueCnt))
        {
            var art = Known(entry.WuXueID);
            if (!art.IsActive)
            {
                m_seen.Remove(art.WuXueBaseConfigData.WuXueType);
                m_seen.Remove(WuXueConfigType.WuXueNone);
            }
            art.Learn(entry.WuXueLevel);
        }
        if (data.HaveInstallData != 0)
        {
            foreach (var art in m_dictWuXueInfoMaps.Values)
                art.UpdatePos(WuXueInstallPos.WUXUE_INSTALL_POS_NONE);
            foreach (var place in data.WuXuePosData.WuXuePosList.Take((int)data.WuXuePosData.WuXueInstallCnt))
                GetWuXueInfoByWuXueID(place.WuXueID)?.UpdatePos((WuXueInstallPos)place.Pos);
        }
        // what is of no kind everybody can do: there is nothing to learn
        foreach (var row in WuXueConfigMgr.Instance.GetWuXueBaseCfg().RawList)
            if (row.WuXueType != (int)WuXueConfigType.WuXueNone)
                Known((uint)row.WuXueID);
    }

    WuXueInfo Known(uint id)
    {
        if (!m_dictWuXueInfoMaps.TryGetValue(id, out var art))
            m_dictWuXueInfoMaps[id] = art = new(id);
        return art;
    }

    // ---- questions

    public WuXueInfo? GetWuXueInfoByWuXueID(uint id) => m_dictWuXueInfoMaps.GetValueOrDefault(id);

    public bool CheckIsActive(uint id) => GetWuXueInfoByWuXueID(id) is { IsActive: true };

    public bool CheckHasSameInfo(List<WuXueInfo> list, WuXueInfo info) => list.Exists(other => other.WuXueID == info.WuXueID);

    /// <summary>null in the place NONE.</summary>
    public WuXueInfo? GetCurEquipZhaoShiWuXueInfo(WuXueInstallPos pos) =>
        pos == WuXueInstallPos.WUXUE_INSTALL_POS_NONE ? null : m_dictWuXueInfoMaps.Values.FirstOrDefault(art => art.WuXueInstallPos == pos);

    IEnumerable<WuXueInfo> OfType(WuXueConfigType type) =>
        m_dictWuXueInfoMaps.Values.Where(art => art.WuXueBaseConfigData.WuXueType == type);

    /// <summary>Not learned, yet close enough to be shown: fragments are there, or it belongs to the collection.</summary>
    static bool IsWithinSight(WuXueInfo art)
    {
        var row = art.WuXueBaseConfigData;
        return row.ActiveType == WuXueActiveType.DianCangActive
            || row.ActiveType == WuXueActiveType.SuiPianActive && ActorHelper.GetItemNum((uint)row.ActiveCostItemID) > 0;
    }

    /// <summary>null: there is no art of this kind.</summary>
    public List<WuXueInfo>? GetWuXueInfosByWuXueType(WuXueConfigType type, bool includeNotActive) =>
        OfType(type).Any() ? [.. OfType(type).Where(art => art.IsActive || includeNotActive && IsWithinSight(art))] : null;

    /// <summary>With those that the next chapter can bring.</summary>
    public List<WuXueInfo> GetWuXueInfosByType(WuXueConfigType type)
    {
        int reach = ActorHelper.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL) + 1;
        return
        [
            .. OfType(type)
                .Where(art =>
                    art.IsActive
                    || IsWithinSight(art)
                    || art.WuXueBaseConfigData.ChapterID != 0 && art.WuXueBaseConfigData.ChapterID <= reach
                ),
        ];
    }

    public string GetWuXueTapName(WuXueConfigType type) =>
        Ui.GetText(
            type switch
            {
                WuXueConfigType.ZhaoShi => ID_LABEL_WUXUE_ZHAOSHI,
                WuXueConfigType.JueXue => ID_LABEL_WUXUE_JUEXUE,
                WuXueConfigType.DianCang => ID_LABEL_WUXUE_DIANCANG,
                _ => ID_LABEL_WUXUE_GONGFA,
            }
        );

    public ActorAttrImpactMgr GetAllGongFaAttrs()
    {
        var sum = new ActorAttrImpactMgr(nameof(PlayerWuXueData));
        foreach (var art in OfType(WuXueConfigType.GongFa))
            if (art is { IsActive: true, WuXueLevelUpConfigData.ImpactData: { } impacts })
                sum.AddAttrImpact(impacts);
        return sum;
    }
}
