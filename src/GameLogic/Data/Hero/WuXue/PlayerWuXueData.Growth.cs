namespace GameLogic;

// What can be learned, raised and equipped, and the order that follows from it.
public sealed partial class PlayerWuXueData
{
    static uint RoleLevel => Game.Me?.Level ?? 1;

    public bool CheckCanActive(WuXueInfo? info)
    {
        if (info is not { IsActive: false, WuXueBaseConfigData: var row } || row.ActiveType == WuXueActiveType.MenPaiActive)
            return false;
        return WuXueConfigMgr.Instance.GetWuXueLevelUpConfigByIdAndLv(info.WuXueID, 1) is { } first
            && RoleLevel >= first.NeedRoleLevel
            && MenPaiDataMgr.Instance.MayLearn(info.WuXueID)
            && Game.Have((uint)row.ActiveCostItemID) >= row.ActiveCostItemNum;
    }

    public bool CheckDianCangCanActive(WuXueInfo? info) =>
        info is { IsActive: false, WuXueBaseConfigData: { WuXueType: WuXueConfigType.DianCang } row }
        && row.CollectSkillList.TrueForAll(art => CheckIsActive((uint)art));

    /// <param name="showNotEnough">Asks the reverse: everything is there but the cost.</param>
    public bool CheckCanLevelUp(WuXueInfo? info, bool showNotEnough)
    {
        if (info is not { IsActive: true, WuXueLevelUpConfigData: var row } || row.NeedRoleLevel < 0 || RoleLevel < row.NeedRoleLevel)
            return false;
        bool covered =
            row.LevelUpType == WuXueLevelUpType.ItemLevelUp
                ? Game.Have((uint)row.CostItemID) >= row.CostItemNum
                : (Game.Me?.GetMoney(CurrencyType.CURRENCY_GOLD) ?? 0) >= row.NeedGoldNum;
        return covered != showNotEnough;
    }

    public bool CheckIsNotMaxLv(WuXueInfo info) => !info.IsActive || info.WuXueLevelUpConfigData.NeedRoleLevel != -1;

    /// <summary>A place is empty, and there are moves enough to fill it.</summary>
    public bool CheckCanEquipSkill(WuXueConfigType type, int count)
    {
        if (type != WuXueConfigType.ZhaoShi || count < 1)
            return false;
        bool left = GetCurEquipZhaoShiWuXueInfo(WuXueInstallPos.WUXUE_INSTALL_POS_LEFT) == null,
            right = GetCurEquipZhaoShiWuXueInfo(WuXueInstallPos.WUXUE_INSTALL_POS_RIGHT) == null;
        return count == 1 ? left && right : left || right;
    }

    // ---- red points

    public void SetCheckLevelUpRed(WuXueConfigType type, bool isNew)
    {
        if (isNew)
            m_seen.Remove(type);
        else
            m_seen.Add(type);
    }

    public bool GetCheckLevelUpRed(WuXueConfigType type) => !m_seen.Contains(type);

    bool CanLearn(WuXueInfo art) =>
        art.WuXueBaseConfigData.WuXueType == WuXueConfigType.DianCang ? CheckDianCangCanActive(art) : CheckCanActive(art);

    public bool CheckCanOperateByWuXueType(WuXueConfigType type)
    {
        if (GetWuXueInfosByWuXueType(type, true) is not { Count: > 0 } list)
            return false;
        return CheckCanEquipSkill(type, list.Count(art => art.IsActive))
            || list.Exists(art =>
                CanLearn(art) || type != WuXueConfigType.DianCang && GetCheckLevelUpRed(type) && CheckCanLevelUp(art, false)
            );
    }

    public bool CheckAllCanOperate()
    {
        bool collects = Game.IsOpen(FuncType.FUNC_TYPE_DIANCANG),
            isNew = GetCheckLevelUpRed(WuXueConfigType.WuXueNone);
        bool any = false;
        foreach (var art in m_dictWuXueInfoMaps.Values)
        {
            if (!collects && art.WuXueBaseConfigData.WuXueType == WuXueConfigType.DianCang)
                continue;
            if (CanLearn(art) || isNew && CheckCanLevelUp(art, false))
                return true;
            any = true;
        }
        return any && CheckCanOperateByWuXueType(WuXueConfigType.ZhaoShi);
    }

    // ---- order

    /// <summary>What can be done now comes first, what is complete last.</summary>
    public int GetPriority(WuXueInfo info)
    {
        var row = info.WuXueBaseConfigData;
        if (info.IsActive)
        {
            if (!CheckIsNotMaxLv(info))
                return 10;
            if (CheckCanLevelUp(info, false))
                return 80;
            return RoleLevel < info.WuXueLevelUpConfigData.NeedRoleLevel ? 20 : 30;
        }
        bool costs = row.ActiveCostItemNum >= 1;
        if (CanLearn(info))
            return costs ? 90 : 60 - row.ActiveCurrencyType;
        bool waits =
            row.ActiveType is WuXueActiveType.LevelActiveOM or WuXueActiveType.LevelItemActiveOM
            && Game.Me?.CheckUnlockByChapterAndSection(row.UnlockChapterID, row.UnlockChapterStage, LevelDifficultType.DifficultNormal)
                != true;
        if (waits)
            return 40;
        if (costs)
            return 70;
        return 50;
    }

    public void SortWuxueListNew(List<WuXueInfo> list, WuXueConfigType type) =>
        list.SortBy(art =>
        {
            var row = art.WuXueBaseConfigData;
            return (-GetPriority(art), -(long)row.Quality, row.ActiveType, row.UnlockChapterID, row.UnlockChapterStage, -(long)art.WuXueID);
        });

    /// <summary>Equipped ones first, then the collection.</summary>
    public void SortZhaoShiUseList(List<WuXueInfo> list) =>
        list.SortBy(art =>
            (
                art.WuXueInstallPos == WuXueInstallPos.WUXUE_INSTALL_POS_NONE,
                art.WuXueBaseConfigData.WuXueType != WuXueConfigType.DianCang,
                art.WuXueID
            )
        );
}
